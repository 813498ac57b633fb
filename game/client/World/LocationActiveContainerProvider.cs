using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Chests;

/// <summary>All there is to search in this place.</summary>
public interface ILocationActiveContainerProvider
{
    event Action? BeforeActiveContainersRemoved;
    event Action? ActiveContainersFilled;

    IReadOnlyList<IReadOnlyLocationContainer> activeLocationContainers { get; }
}

public sealed class LocationActiveContainerProvider : ILocationActiveContainerProvider, IInitializable, IDisposable
{
    private readonly List<IReadOnlyLocationContainer> m_activeLocationContainers = [];

    public event Action? BeforeActiveContainersRemoved;
    public event Action? ActiveContainersFilled;

    public IReadOnlyList<IReadOnlyLocationContainer> activeLocationContainers => m_activeLocationContainers;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize()
    {
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    private void OnLocationInitialized()
    {
        // A chest that the layout doesn't know has reported that itself.
        m_activeLocationContainers.AddRange(Scenes.FindAll<LocationChestView>().Select(c => c.readOnlyContainer)
            .OfType<IReadOnlyLocationContainer>());
        ActiveContainersFilled?.Invoke();
    }

    private void OnBeforeLocationUnload()
    {
        BeforeActiveContainersRemoved?.Invoke();
        m_activeLocationContainers.Clear();
    }
}
