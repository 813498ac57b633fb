using AV.Q4.Client.Content;
using AV.Q4.Client.Signals;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

public enum LocationContextType
{
    HOME,
    COMBAT,
    TUTORIAL_COMBAT,
    TUTORIAL_HOME,
}

/// <summary>The interface that one kind of place needs in addition.</summary>
public interface ILocationContext
{
    Task Enter();

    void Exit();
}

public abstract class BaseLocationContext : ILocationContext
{
    private readonly List<SceneObject> m_loadedResources = [];
    private bool m_isLeft;

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    protected abstract string[] GetResourceAddresses();

    public Task Enter()
    {
        m_isLeft = false;
        return Task.WhenAll(GetResourceAddresses().Select(InstantiateResource));
    }

    public void Exit()
    {
        m_isLeft = true;
        foreach (var resource in m_loadedResources) resource.Destroy();
        m_loadedResources.Clear();
    }

    private async Task InstantiateResource(string address)
    {
        if (await resourceManager.InstantiateAsync(address) is not { } made) return;
        if (m_isLeft) made.Destroy();
        else m_loadedResources.Add(made);
    }
}

public sealed class HomeLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => [];
}

public sealed class GameplayLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => ["GameplayUI"];
}

public sealed class TutorialHomeLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => [];
}

public sealed class TutorialGameplayLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => ["GameplayUI"];
}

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

public static class LocationContextExtensions
{
    public static LocationContextType GetLocationContextType(this LocationConfig _location) => _location.locationType switch
    {
        LocationType.HOME => LocationContextType.HOME,
        LocationType.RESOURCES or LocationType.BIKE or LocationType.BOAT or LocationType.BOSS => LocationContextType.COMBAT,
        _ => throw new ArgumentOutOfRangeException(
            nameof(_location), _location, $"Not found {nameof(LocationContextType)} for {nameof(LocationType)} '{_location.locationType}'"),
    };
}
