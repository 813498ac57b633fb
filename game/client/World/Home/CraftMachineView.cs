using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core.Craft;

/// <summary>A bench, a stove: the player works at it, and it goes on by itself.</summary>
public sealed class CraftMachineView : BaseInteractiveObject, IUpgradableView
{
    private static readonly ILog m_log = new Log<CraftMachineView>();

    public event Action? Initialized;

    public override InteractionType interactionType => InteractionType.CRAFT_ITEM;

    public IReadOnlyCraftMachine? craftMachine { get; private set; }

    public IReadOnlyUpgradableEntity? state => craftMachine;

    public bool isInitialized { get; private set; }

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ICraftMachineRegistry craftMachineRegistry { get; set; } = null!;

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetCraftMachine(serverId, out var machine))
        {
            m_log.Error($"Can't find craft machine #{serverId}", this);
            return;
        }
        craftMachine = machine;
        craftMachineRegistry.RegisterView(this);
        Initialized?.Invoke();
        isInitialized = true;
    }

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnDestroy()
    {
        if (isInitialized) craftMachineRegistry.UnregisterView(this);
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        if (craftMachine != null) windowManager.FindWindow<EnvironmentPanel>()?.Open(craftMachine);
    }
}
