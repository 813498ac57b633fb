/*
 * Shows the chosen holiday's texts, cost and wait, and sends its activation to the server API.
 * Show stores the config, fills the texts at once, has UpdateActivateButton set the button, and
 * leaves ShowRequiredItems to load the icons in its own time. That task compares its config with
 * m_selectedConfig after loading each ingredient, to notice that it has been overtaken. While no
 * holiday can begin, a countdown driven by OnUpdate writes the time left.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Everything about one holiday, and the button that begins it.</summary>
public sealed class SelectedHolidayCardView : KeelBehaviour
{
    [Authored] private Label m_title = null!;
    [Authored] private Label m_description = null!;
    [Authored] private Label? m_bonus;
    [Authored] private Label? m_duration;
    [Authored(Meaning = "How long no other can begin")] private Label? m_untilNext;
    [Authored] private SceneObject? m_cooldownContainer;
    [Authored] private Label? m_cooldown;
    [Authored] private Button m_activateButton = null!;
    [Authored] private Label? m_activateButtonText;
    [Authored(Meaning = "Every holiday uses up one thing that speeds up work")] private RewardItemView? m_mainResource;
    [Authored(Meaning = "What else it uses up")] private List<RewardItemView> m_requiredItems = [];

    private Countdown? m_cooldownWait;
    /// <summary>
    /// Null when nothing is chosen. Clear and a Show for another holiday change it, which is also
    /// how an icon task still running learns to stop.
    /// </summary>
    private HolidayConfig? m_selectedConfig;

    [Dependency] private ICraftBonusesProvider craftBonusesProvider { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void Show(HolidayConfig config)
    {
        m_selectedConfig = config;
        Object.SetActive(true);
        // Clear switches the button off, so each Show has to bring it back.
        m_activateButton.Object.SetActive(true);
        m_title.Words = config.GetLocalizedTitle();
        m_description.Words = config.GetLocalizedDescription();
        m_bonus?.Text = HolidayPanel.BonusText(config);
        m_duration?.Text = TimeSpan.FromHours(config.duration).FormatTimeLong();
        // Both are in hours and the wait counts from the start: a duration of 24 with a cooldown
        // of 48 gives 72 hours.
        m_untilNext?.Text = TimeSpan.FromHours(config.duration + config.cooldown).FormatTimeLong();
        UpdateActivateButton();
        ShowRequiredItems(config).Forget(this);
    }

    public void Clear()
    {
        m_selectedConfig = null;
        m_title.Text = "";
        m_description.Text = "";
        m_activateButton.Object.SetActive(false);
    }

    protected override void OnCreated()
    {
        m_activateButton.Clicked.Add(Activate);
        // Show may have come before creation, and what it has filled in must not be wiped.
        if (m_selectedConfig == null) Clear();
    }

    protected override void OnUpdate() => m_cooldownWait?.Update();

    private void Activate()
    {
        if (m_selectedConfig == null) return;
        serverApi.ActivateHoliday(m_selectedConfig.serverId);
        // Showing the same holiday again reads the button, the wait and the ingredients anew after
        // the call.
        Show(m_selectedConfig);
    }

    private void UpdateActivateButton()
    {
        var canActivate = gameState.readOnlyCraftBonuses.canActivateNextHoliday;
        // A holiday that lists no special resources passes the last test, as All is true for an
        // empty list; it then needs only a main resource.
        m_activateButton.Interactable = canActivate && m_selectedConfig != null && craftBonusesProvider.HasAnyMainResource()
            && m_selectedConfig.specialResources.All(r => craftBonusesProvider.HasSpecialResource(r, 1));
        m_cooldownContainer?.SetActive(!canActivate);
        // Made once and used again. It gets this method as a callback, so the button can be worked
        // out anew without a new Show.
        m_cooldownWait ??= new Countdown(timeProvider, ShowWait, UpdateActivateButton);
        if (!canActivate)
        {
            m_cooldownWait.Start(gameState.readOnlyCraftBonuses.nextAvailableHolidayActivationTime);
            return;
        }
        m_cooldownWait.Stop();
        // ShowWait writes the time left into this same label, so the words for starting must be
        // put back.
        m_activateButtonText?.Words = LocalizationExtensions.CreateStringUI("holiday_start");
    }

    private void ShowWait(TimeSpan left)
    {
        m_cooldown?.Words = LocalizationExtensions.CreateStringUI("holiday_rest_left", left.FormatTimeLong());
        m_activateButtonText?.Text = left.FormatTimeLong();
    }

    private async Task ShowRequiredItems(HolidayConfig config)
    {
        // Where several kinds of an ingredient will do, the one that the player has is shown.
        var main = craftBonusesProvider.GetMainResources().OrderByDescending(r => r.Value).Select(r => itemConfigs.GetConfig(r.Key)).FirstOrDefault();
        // The resource with the highest value comes first: of 2 and 5, the one with 5 is shown.
        // With none at all, main is null and the cell is drawn empty.
        if (m_mainResource != null) await m_mainResource.SetItem(main, "", showEmpty: true);
        if (!craftBonusesProvider.HasAnyMainResource()) m_mainResource?.Dim();
        for (var i = 0; i < m_requiredItems.Count; i++)
        {
            // Cells beyond the list get no item: with three cells and one special resource, the
            // second and third are drawn empty.
            var item = i < config.specialResources.Count ? itemConfigs.GetConfig(config.specialResources[i]) : null;
            await m_requiredItems[i].SetItem(item, "", showEmpty: true);
            // While the icons were loading, the player has chosen another card, which fills the cells now.
            if (m_selectedConfig != config) return;
            if (item != null && !craftBonusesProvider.HasSpecialResource(item.id, 1)) m_requiredItems[i].Dim();
        }
    }
}
