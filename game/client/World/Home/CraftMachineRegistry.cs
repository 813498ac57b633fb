using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Craft;

public interface ICraftMachineRegistry
{
    IReadOnlyDictionary<CraftMachineView, CraftIndicator> views { get; }

    void RegisterView(CraftMachineView view);

    void UnregisterView(CraftMachineView view);
}

public sealed class CraftMachineRegistry : KeelBehaviour, ICraftMachineRegistry
{
    [Authored(Meaning = "Where the signs are placed")] private Transform m_canvasObjects = null!;

    private readonly Dictionary<CraftMachineView, CraftIndicator> m_viewsWithIndicators = [];

    public IReadOnlyDictionary<CraftMachineView, CraftIndicator> views => m_viewsWithIndicators;

    [Dependency] private IUniversalPool<CraftIndicator> pool { get; set; } = null!;

    public void RegisterView(CraftMachineView view)
    {
        if (pool.GetObject() is not { } indicator) return;
        m_viewsWithIndicators.Add(view, indicator);
        indicator.SetCraftMachine(view);
        indicator.ShowBelow(m_canvasObjects);
    }

    public void UnregisterView(CraftMachineView view)
    {
        if (!m_viewsWithIndicators.Remove(view, out var indicator)) return;
        indicator.UnlinkCraftMachine();
        pool.Release(indicator);
    }

    protected override void OnCreated() => this.CheckNotNull(m_canvasObjects);
}
