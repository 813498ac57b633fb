using AV.Q4.Client.Core.Containers;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Put the shotgun into the hands.</summary>
public sealed class EquipShotGunStep : HighlightedStep
{
    private const string SHOTGUN = "Shotgun";

    private InventoryCellViewContainer? m_shotgunInventory;
    private DragDropController? m_dragDropController;
    private RectTransform? m_weaponCell;

    public override TutorialStepType type => TutorialStepType.EQUIP_SHOTGUN;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        // Without the shotgun in the bag, or with it in the hand, there is nothing to teach.
        if (gameState.readOnlyEquipment.primary?.id == SHOTGUN || !gameState.readOnlyInventory.HasItem(SHOTGUN))
        {
            CompleteStep();
            return;
        }
        var panel = windowManager.FindWindow<EquipmentPanel>()?.Object;
        m_shotgunInventory = panel?.GetComponentInChildren<InventoryCellViewContainer>(includeInactive: true);
        m_dragDropController = panel?.GetComponentInChildren<DragDropController>(includeInactive: true);
        m_weaponCell = panel?.GetComponentsInChildren<WeaponEquipmentCellView>(includeInactive: true).FirstOrDefault(c => !c.isReadOnly)?.Transform as RectTransform;
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnWeaponChanged;
        ShowHint();
    }

    public override void Update()
    {
        if (m_dragDropController is { IsDragInProgress: true } && m_weaponCell != null)
        {
            visuals.SetMask(false, null);
            visuals.highlight.Follow(m_highlightSettings, m_weaponCell);
        }
        // The cells are filled anew at every change.
        else if (m_shotgunInventory?.GetCell(SHOTGUN)?.Transform is RectTransform { Object.ActiveInHierarchy: true } cell)
        {
            visuals.SetMask(true, cell);
            visuals.highlight.Follow(m_highlightSettings, cell);
        }
    }

    public override void Exit()
    {
        gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnWeaponChanged;
        visuals.highlight.Hide();
        visuals.SetMask(false, null);
        HideHint();
    }

    private void OnWeaponChanged()
    {
        if (gameState.readOnlyEquipment.primary?.id == SHOTGUN) CompleteStep();
    }
}
