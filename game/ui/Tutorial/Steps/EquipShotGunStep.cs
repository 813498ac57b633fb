/*
 * Teaches dragging the shotgun from the bag into the weapon cell of the equipment window. Nothing
 * here calls CompleteStep: the lesson is over when isDone sees the shotgun as the primary weapon,
 * or no longer in the bag. Enter looks up the parts of the window, and Update moves frame and mask
 * between the two ends of the drag.
 */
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

    /// <summary>Without the shotgun in the bag, or with it in the hand, there is nothing to teach.</summary>
    public override bool isDone => base.isDone || gameState.readOnlyEquipment.primary?.id == SHOTGUN || !gameState.readOnlyInventory.HasItem(SHOTGUN);

    /// <summary>
    /// Null while the equipment window is open; a closed or missing window sends the player back to
    /// the lesson that opens it.
    /// </summary>
    public override TutorialStepType? wayBack => panel?.IsOpened() == true ? null : TutorialStepType.FIRST_START_LOCATION;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    private EquipmentPanel? panel => windowManager.FindWindow<EquipmentPanel>();

    public override void Enter()
    {
        base.Enter();
        var content = panel?.Object;
        m_shotgunInventory = content?.GetComponentInChildren<InventoryCellViewContainer>(includeInactive: true);
        m_dragDropController = content?.GetComponentInChildren<DragDropController>(includeInactive: true);
        // Read-only weapon cells are passed over, and the first of the others becomes the target
        // of the drag.
        m_weaponCell = content?.GetComponentsInChildren<WeaponEquipmentCellView>(includeInactive: true)
            .FirstOrDefault(c => !c.isReadOnly)?.Transform as RectTransform;
        ShowHint();
    }

    public override void Update()
    {
        if (m_dragDropController is { IsDragInProgress: true } && m_weaponCell != null)
        {
            // The mask is lifted during the drag, as it leaves just the shotgun's cell and the
            // close button free, and the weapon cell has to be reached. If the drag is broken off,
            // the other branch sets it again.
            visuals.SetMask(false, null);
            visuals.highlight.Follow(m_highlightSettings, m_weaponCell);
        }
        // The cells are filled anew at every change.
        else if (m_shotgunInventory?.GetCell(SHOTGUN)?.Transform is RectTransform { Object.ActiveInHierarchy: true } cell)
        {
            visuals.SetMask(true, cell, FindCloseButton(panel));
            visuals.highlight.Follow(m_highlightSettings, cell);
        }
    }

    public override void Exit()
    {
        visuals.highlight.Hide();
        // A mask left on would go on blocking touches after the lesson.
        visuals.SetMask(false, null);
        HideHint();
    }
}
