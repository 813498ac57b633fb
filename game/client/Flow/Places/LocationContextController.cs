using AV.Q4.Client.Signals;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

public interface ILocationContextController
{
    event Action<LocationContextType>? ContextChanged;
}

public sealed class LocationContextController : ILocationContextController, IInitializable, IDisposable
{
    private ILocationContext? m_locationContext;

    public event Action<LocationContextType>? ContextChanged;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IResolver<ILocationContext> locationContextResolver { get; set; } = null!;
    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;

    public void Initialize()
    {
        signalBus.Subscribe<BeforeLocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<LateBeforeLocationUnload>(OnLocationUnload);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<BeforeLocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<LateBeforeLocationUnload>(OnLocationUnload);
    }

    /// <summary>Home and the first place are special until the tutorial is over.</summary>
    public LocationContextType GetLocationContext(LocationConfig location)
    {
        if (tutorialStateProvider.currentTutorialStep != TutorialStepType.COMPLETE)
        {
            if (location.serverId == LocationUtils.HOME_LOCATION_ID) return LocationContextType.TUTORIAL_HOME;
            if (location.serverId == LocationUtils.TUTORIAL_LOCATION_ID) return LocationContextType.TUTORIAL_COMBAT;
        }
        return location.GetLocationContextType();
    }

    private void OnLocationInitialized(BeforeLocationInitialized signal) => Enter(signal.locationConfig).Forget(this);

    private async Task Enter(LocationConfig location)
    {
        var type = GetLocationContext(location);
        m_locationContext = locationContextResolver.ResolveByName(type.ToString());
        await m_locationContext.Enter();
        ContextChanged?.Invoke(type);
    }

    private void OnLocationUnload()
    {
        m_locationContext?.Exit();
        m_locationContext = null;
    }
}
