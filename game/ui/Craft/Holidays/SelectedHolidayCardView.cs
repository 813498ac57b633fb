using AV.Q4.Client.Core.Craft;
using AV.Q4.Shared.Configs.Holidays;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Everything about one holiday, and the button that begins it.</summary>
public sealed class SelectedHolidayCardView : KeelBehaviour
{
    [Authored] private Label? m_title;
    [Authored] private Label? m_description;
    [Authored] private Label? m_bonus;
    [Authored] private Label? m_duration;
    [Authored] private SceneObject? m_cooldownContainer;
    [Authored] private Label? m_cooldown;
    [Authored] private Button? m_activateButton;
    [Authored] private Label? m_activateButtonText;
    [Authored(Meaning = "Seconds")] private float m_updateThreshold = 1;
    [Authored(Meaning = "What it uses up")] private List<RewardItemView> m_requiredItems = [];

    private float m_updateEstimatedTime;
    private HolidayConfig? m_selectedConfig;

    [Dependency] private ICraftBonusesProvider craftBonusesProvider { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    private string waitingTime => (gameState.readOnlyCraftBonuses.nextAvailableHolidayActivationTime - timeProvider.utcTime).FormatTimeLong();

    public void Show(HolidayConfig config)
    {
        m_selectedConfig = config;
        Object.SetActive(true);
        m_activateButton?.Object.SetActive(true);
        m_title?.Text = config.title;
        m_description?.Text = config.description;
        m_bonus?.Text = HolidayPanel.BonusText(config);
        m_duration?.Text = TimeSpan.FromHours(config.duration).FormatTimeLong();
        UpdateActivateButton();
        ShowRequiredItems(config).Forget(this);
    }

    public void Clear()
    {
        m_selectedConfig = null;
        m_title?.Text = "";
        m_description?.Text = "";
        m_activateButton?.Object.SetActive(false);
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_title);
        this.CheckNotNull(m_description);
        this.CheckNotNull(m_activateButton);
        m_activateButton?.Clicked.Add(Activate);
        if (m_selectedConfig == null) Clear();
    }

    protected override void OnUpdate()
    {
        m_updateEstimatedTime -= Time.UnscaledDelta;
        if (m_updateEstimatedTime > 0) return;
        m_cooldownContainer?.SetActive(!gameState.readOnlyCraftBonuses.canActivateNextHoliday);
        m_cooldown?.Text = "Cooldown " + waitingTime;
        UpdateActivateButton();
    }

    private void Activate()
    {
        if (m_selectedConfig == null) return;
        serverApi.ActivateHoliday(m_selectedConfig.serverId);
        Show(m_selectedConfig);
    }

    private void UpdateActivateButton()
    {
        var canActivate = gameState.readOnlyCraftBonuses.canActivateNextHoliday;
        m_activateButton?.Interactable = canActivate && m_selectedConfig != null && craftBonusesProvider.HasAnyMainResource()
            && m_selectedConfig.specialResources.All(r => craftBonusesProvider.HasSpecialResource(r, 1));
        m_activateButtonText?.Text = canActivate ? "Activate" : waitingTime;
        // While it waits, the time on the button runs with every frame.
        if (canActivate) m_updateEstimatedTime = m_updateThreshold;
    }

    private async Task ShowRequiredItems(HolidayConfig config)
    {
        for (var i = 0; i < m_requiredItems.Count; i++)
        {
            var item = i < config.specialResources.Count ? itemConfigs.GetConfig(config.specialResources[i]) : null;
            await m_requiredItems[i].SetItem(item, "", showEmpty: true);
            // Another card was chosen meanwhile and fills the cells now.
            if (m_selectedConfig != config) return;
        }
    }
}
