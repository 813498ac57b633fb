/*
 * Shows what the active machine has made and hands it over at a click. ShowItem redraws name,
 * stats and icon when the page is enabled and at each change of the machine while it stays so.
 * TakeResult looks at the result first, then asks the server API to take it, and reports the item
 * to analytics only if that succeeded.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Hands out what is ready.</summary>
public sealed class CraftTakeItemsPage : KeelBehaviour
{
    private static readonly ILog m_log = new Log<CraftTakeItemsPage>();

    [Authored] private RichTextLocalization? m_itemName;
    [Authored] private CraftItemStatsPanel? m_statsPanel;
    [Authored] private AsyncImage? m_itemIcon;
    [Authored] private Button m_resultButton = null!;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_resultButton.Clicked.Add(TakeResult);
    }

    protected override void OnEnable()
    {
        ShowItem();
        // The page may still be open from the last machine when the window shows another one.
        activeCraftMachineProvider.CraftMachineStateUpdated += ShowItem;
    }

    protected override void OnDisable() => activeCraftMachineProvider.CraftMachineStateUpdated -= ShowItem;

    private void ShowItem()
    {
        // A machine without a recipe leaves the last item on show.
        if (activeCraftMachineProvider.activeCraftMachine is not { recipe: { } recipe } machine) return;
        var name = recipe.result.GetLocalizedTitle();
        // What he gets, not how often it was made: one piece of work can bring several things.
        var count = recipe.resultAmount * machine.totalCount;
        // A recipe that gives 5, made 3 times, is announced as 15 pieces; a single piece gets the
        // bare name with no number.
        m_itemName?.StringReference = count > 1 ? new LocalizedString(LocalizationExtensions.UI_TABLE, "craft_several", name, count) : name;
        m_statsPanel?.Show(recipe.result);
        m_itemIcon?.SetSpriteAsync(recipe.result.icon).Forget(this);
    }

    private void TakeResult()
    {
        m_log.Info("Get result");
        // The peek comes before the take because the item's id is needed afterwards for the
        // analytic event.
        if (activeCraftMachineProvider.activeCraftMachine is not { } machine || !machine.TryPeekResults(out var item, out _))
        {
            m_log.Error("Looks like craft machine in a wrong state");
            return;
        }
        // A refused take is shown to the player as a lack of room in the bag, and no event is
        // sent.
        if (serverApi.TryToTakeCraftResult(machine)) analyticEventSender.ItemReceived(item!.id, "craft");
        else windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
    }
}
