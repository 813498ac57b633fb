using System.Numerics;
using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.UI.GlobalMap;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Press a button in a window.</summary>
public class PressButtonStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Name of the window's object")] private string m_window = "";
    [Authored(Meaning = "Name of the button within it")] private string m_button = "";
    [Authored(Meaning = "Nothing else can be touched meanwhile")] private bool m_requiredMaskInteraction = true;

    private Button? m_found;

    public override TutorialStepType type => m_stepType;

    [Dependency] protected IWindowManager windowManager { get; private set; } = null!;

    public override void Enter()
    {
        base.Enter();
        ShowHint();
    }

    public override void Update()
    {
        // The window may open later, and tabs make their buttons when they are shown.
        var button = FindButton();
        if (button is { IsActiveAndEnabled: false }) button = null;
        if (button != m_found)
        {
            Release();
            m_found = button;
            if (button == null) return;
            button.Clicked.Add(OnPressButton);
            visuals.highlight.Show(button.Rect, Vector3.Zero);
        }
        // Who lacks something for it must be able to go and get it.
        if (button != null && m_requiredMaskInteraction) visuals.SetMask(button.IsInteractable, button.Rect);
    }

    public override void Exit()
    {
        Release();
        HideHint();
    }

    protected IWindow? window => windowManager.FindWindowByName(m_window);

    protected virtual Button? FindButton() => (window as Component)?.Object.FindDescendant(m_button)?.GetComponent<Button>();

    protected virtual void OnPressButton()
    {
        visuals.highlight.Hide();
        HideHint();
        CompleteStep();
    }

    private void Release()
    {
        if (m_found.IsAlive()) m_found.Clicked.Remove(OnPressButton);
        m_found = null;
        visuals.highlight.Hide();
        visuals.SetMask(false, null);
    }
}

/// <summary>Close a window. After a restart it is closed already.</summary>
public sealed class CloseWindowStep : PressButtonStep
{
    public override void Update()
    {
        base.Update();
        if (window?.IsOpened() != true) CompleteStep();
    }
}

/// <summary>A button in the window of a thing that is being built.</summary>
public sealed class UpgradePressButtonStep : PressButtonStep
{
    [Authored(Meaning = "The lesson that opened the window")] private TutorialStepType m_openStep;
    [Authored] private AuthoredEvents m_onStepCompleted = new();

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_onStepCompleted.Invoke();
    }

    public override void RestoreState(IReadOnlyList<BaseStep> steps) => TutorialRestoreHelper.OpenUpgradableWindow(windowManager, steps, m_openStep);
}

/// <summary>A button in the window of a machine.</summary>
public sealed class CraftPressButtonStep : PressButtonStep
{
    [Authored] private SceneObject? m_craftMachine;
    [Authored] private EnvironmentCategoryType m_category;
    [Authored(Meaning = "Press this recipe, or have it chosen already after a restart")] private string m_recipe = "";
    [Authored(Meaning = "The button is the recipe's own")] private bool m_choosesRecipe;

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        TutorialRestoreHelper.OpenCraftWindow(windowManager, m_craftMachine)?.SelectCategory(m_category);
        if (!m_choosesRecipe) FindRecipe()?.SelectRecipe();
    }

    protected override Button? FindButton() => m_choosesRecipe ? FindRecipe()?.GetComponent<Button>() : base.FindButton();

    private RecipeButton? FindRecipe() =>
        m_recipe.Length == 0 ? null : windowManager.FindWindow<EnvironmentPanel>()?.Object.GetComponentsInChildren<RecipeButton>(includeInactive: true).FirstOrDefault(b => b.recipeId == m_recipe);
}

/// <summary>Wait until the machine is done.</summary>
public sealed class CraftItemAwaitStep : BaseStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private SceneObject? m_craftMachine;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ITutorialVisuals visuals { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        visuals.SetMask(true, null);
    }

    public override void Exit() => visuals.SetMask(false, null);

    public override void Update()
    {
        if (m_craftMachine?.GetComponentInChildren<CraftMachineView>()?.craftMachine is not { isStarted: true, isFinished: false }) CompleteStep();
    }

    public override void RestoreState(IReadOnlyList<BaseStep> steps) =>
        TutorialRestoreHelper.OpenCraftWindow(windowManager, m_craftMachine)?.SelectCategory(EnvironmentCategoryType.CRAFT);
}

/// <summary>Choose a place on the map.</summary>
public sealed class LocationMapHighlightStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Server id of the place")] private int m_locationId;

    private MapMarker? m_mapMarker;

    public int locationId => m_locationId;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        TutorialRestoreHelper.OpenGlobalMap(windowManager);
        m_mapMarker = TutorialRestoreHelper.FindMarker(m_locationId);
        m_mapMarker?.button?.Clicked.Add(OnPressButton);
        if (m_mapMarker?.Transform is RectTransform place)
        {
            visuals.highlight.Show(place, Vector3.Zero);
            visuals.SetMask(true, place);
        }
        ShowHint();
    }

    public override void Exit()
    {
        m_mapMarker?.button?.Clicked.Remove(OnPressButton);
        visuals.highlight.Hide();
        visuals.SetMask(false, null);
        HideHint();
    }

    private void OnPressButton() => CompleteStep();
}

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
        // Whoever has none can't be taught to take it.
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
            visuals.highlight.Follow(m_weaponCell);
        }
        // The cells are filled anew at every change.
        else if (m_shotgunInventory?.GetCell(SHOTGUN)?.Transform is RectTransform { Object.ActiveInHierarchy: true } cell)
        {
            visuals.SetMask(true, cell);
            visuals.highlight.Follow(cell);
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

/// <summary>Look at something for a while, or just read.</summary>
public sealed class HighlightLimitedTimeUIStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Seconds of the game")] private float m_duration;

    private float m_timeRemaining;

    public override TutorialStepType type => m_stepType;

    public override void Enter()
    {
        base.Enter();
        m_timeRemaining = m_duration;
        ShowHint();
    }

    public override void Update()
    {
        m_timeRemaining -= Time.Delta;
        if (m_timeRemaining <= 0) CompleteStep();
    }

    public override void Exit() => HideHint();
}

/// <summary>Come back from a place alive.</summary>
public sealed class PassLocationStep : BaseStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private int m_regionId;
    [Authored] private int m_locationId;
    [Authored] private LocationDifficultType m_passedDifficult;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        if (gameState.readOnlyLocationsPassing.GetLevelPassing(m_regionId, m_locationId) >= m_passedDifficult) CompleteStep();
    }
}
