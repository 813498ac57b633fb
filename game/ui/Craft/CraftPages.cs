/*
 * Drives three views of crafting: starting a recipe, choosing how many to make, and taking the
 * finished result. The first two read the count from a CraftItemInfo and pass it to ICraftStarter,
 * which checks the ingredients. The count panel is opened from the starting page and sets its item
 * info back to one when it is disabled. A refused start or take ends in a toast on the two pages,
 * while the count panel just stays open.
 */
using System.Globalization;
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Starts the chosen craft, or says why that can't be.</summary>
public sealed class CraftStartingPage : KeelBehaviour
{
    private static readonly ILog m_log = new Log<CraftStartingPage>();

    [Authored] private CraftItemInfo? m_itemInfo;
    [Authored] private Button? m_startButton;
    [Authored] private Button? m_multipleCraftButton;
    [Authored] private SceneObject? m_multipleCraftPanel;
    [Authored] private SceneObject? m_upgradeRequiredBox;
    [Authored] private SceneObject? m_busyBox;

    [Dependency] private ICraftStarter craftStarter { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_startButton);
        // Kept until destruction, so a recipe chosen while the page is disabled is still taken
        // over. The machine's state is followed only while the page is enabled, which is why
        // OnEnable reads it afresh.
        activeCraftMachineProvider.RecipeSelected += SetRecipe;
        m_startButton?.Clicked.Add(StartCraft);
        m_multipleCraftButton?.Clicked.Add(() => m_multipleCraftPanel?.SetActive(true));
        // The event reports only later choices, so the recipe selected by now is applied by hand.
        SetRecipe(activeCraftMachineProvider.selectedRecipe);
    }

    protected override void OnEnable()
    {
        RefreshStatus();
        activeCraftMachineProvider.CraftMachineStateUpdated += RefreshStatus;
    }

    protected override void OnDisable() => activeCraftMachineProvider.CraftMachineStateUpdated -= RefreshStatus;

    protected override void OnDestroy() => activeCraftMachineProvider.RecipeSelected -= SetRecipe;

    private void SetRecipe(CraftRecipeConfig? recipe)
    {
        if (recipe == null || m_itemInfo == null) return;
        m_itemInfo.SetCount(1);
        // maxItemsCount is int.MaxValue for a recipe without ingredients, so there stacking alone
        // decides whether several can be made.
        m_multipleCraftButton?.Object.SetActive(m_itemInfo.maxItemsCount > 1 && recipe.result.IsStackable());
        RefreshStatus();
    }

    private void RefreshStatus()
    {
        if (activeCraftMachineProvider is not { activeCraftMachine: { } machine, selectedRecipe: { } recipe }) return;
        var isAvailable = machine.availableRecipes.Contains(recipe);
        // A machine already working on the selected recipe doesn't count as busy; only another
        // recipe blocks the start.
        var isBusy = machine.isStarted && machine.recipe != recipe;
        m_upgradeRequiredBox?.SetActive(!isAvailable);
        m_busyBox?.SetActive(isBusy);
        // Without an item info this compares null with 0, which gives false, so the buttons stay
        // off.
        var canStart = isAvailable && !isBusy && m_itemInfo?.maxItemsCount > 0;
        m_startButton?.Interactable = canStart;
        m_multipleCraftButton?.Interactable = canStart;
    }

    private void StartCraft()
    {
        if (activeCraftMachineProvider.selectedRecipe == null) m_log.Info("Recipe is not selected");
        else if (!craftStarter.TryStart(m_itemInfo!.itemsCount)) windowManager.FindWindow<ToastPanel>()?.ShowNotEnoughtIngredients();
    }
}

/// <summary>Chooses how many to make at once.</summary>
public sealed class MultipleCraftPanel : KeelBehaviour
{
    [Authored] private CraftItemInfo? m_itemInfo;
    [Authored] private AsyncImage? m_itemIcon;
    [Authored] private Label? m_minCount;
    [Authored] private Label? m_currentCount;
    [Authored] private Label? m_maxCount;
    [Authored] private Slider? m_slider;
    [Authored] private Button? m_minusButton;
    [Authored] private Button? m_plusButton;
    [Authored] private Button? m_cancelButton;
    [Authored] private Button? m_craftButton;

    [Dependency] private ICraftStarter craftStarter { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void SetCount(int count)
    {
        // The inner Max keeps the upper bound at 1 or more, since Math.Clamp throws when it lies
        // below the lower one. A maximum of 0 thus gives 1, and 7 with a maximum of 5 gives 5.
        count = Math.Clamp(count, 1, Math.Max(1, m_itemInfo!.maxItemsCount));
        m_slider?.SetSilently(count);
        // Called directly, so that the item info and the label follow without relying on the
        // slider to report the change.
        OnCountChanged(count);
    }

    protected override void OnCreated()
    {
        m_minusButton?.Clicked.Add(() => SetCount(m_itemInfo!.itemsCount - 1));
        m_plusButton?.Clicked.Add(() => SetCount(m_itemInfo!.itemsCount + 1));
        m_cancelButton?.Clicked.Add(Close);
        m_craftButton?.Clicked.Add(StartCraft);
        m_slider?.Changed += OnCountChanged;
    }

    protected override void OnEnable()
    {
        if (activeCraftMachineProvider.selectedRecipe is not { } recipe || m_itemInfo == null) return;
        m_minCount?.Text = "1";
        m_maxCount?.Text = Text(m_itemInfo.maxItemsCount);
        // The range is set before SetCount writes the slider, so that the value lands in the range
        // of the current recipe.
        m_slider?.Minimum = 1;
        m_slider?.Maximum = m_itemInfo.maxItemsCount;
        SetCount(1);
        m_itemIcon?.SetSpriteAsync(recipe.result.icon).Forget(this);
    }

    /// <summary>What follows is about one again.</summary>
    protected override void OnDisable() => m_itemInfo?.SetCount(1);

    private static string Text(float count) => count.ToString(CultureInfo.InvariantCulture);

    private void OnCountChanged(float count)
    {
        // The slider deals in floats; the cast cuts 2.9 down to 2.
        m_itemInfo?.SetCount((int)count);
        m_currentCount?.Text = Text(count);
    }

    private void StartCraft()
    {
        // TryStart gets the count before Close, because closing disables the panel and OnDisable
        // sets the count back to 1. When the start is refused, the panel stays open with the count
        // kept.
        if (craftStarter.TryStart(m_itemInfo!.itemsCount)) Close();
    }

    private void Close() => Object.SetActive(false);
}

/// <summary>Hands out what is ready.</summary>
public sealed class CraftTakeItemsPage : KeelBehaviour
{
    private static readonly ILog m_log = new Log<CraftTakeItemsPage>();

    [Authored] private RichTextLocalization? m_itemName;
    [Authored] private CraftItemStatsPanel? m_statsPanel;
    [Authored] private AsyncImage? m_itemIcon;
    [Authored] private Button? m_resultButton;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_resultButton);
        m_resultButton?.Clicked.Add(TakeResult);
    }

    protected override void OnEnable()
    {
        // With no recipe on the machine the page keeps what it showed before.
        if (activeCraftMachineProvider.activeCraftMachine is not { recipe: { } recipe } machine) return;
        var name = recipe.result.GetLocalizedTitle();
        // A batch of 3 gets "(x3)" after its name as plain text; a single one keeps the localized
        // string itself.
        if (machine.totalCount > 1) m_itemName?.SetManualText($"{name} (x{machine.totalCount})");
        else m_itemName?.StringReference = name;
        m_statsPanel?.Show(recipe.result);
        m_itemIcon?.SetSpriteAsync(recipe.result.icon).Forget(this);
    }

    private void TakeResult()
    {
        m_log.Info("Get result");
        // The item is looked up before the take, so its id is at hand for the analytic event,
        // which is sent only once the take has succeeded.
        if (activeCraftMachineProvider.activeCraftMachine is not { } machine || !machine.TryPeekResults(out var item, out _))
        {
            m_log.Error("Looks like craft machine in a wrong state");
            return;
        }
        if (serverApi.TryToTakeCraftResult(machine)) analyticEventSender.ItemReceived(item!.id, "craft");
        else windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
    }
}
