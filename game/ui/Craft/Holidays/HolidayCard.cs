/*
 * A card whose fixed part, icon, title and bonus, is filled once by Init, while its status is
 * worked out by UpdateStatus. That runs after Init, on enabling, when either source of bonuses
 * reports a change, and as a callback of the countdown. It picks one of three states, running,
 * waiting or ready, and the first two start a countdown that OnUpdate drives.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One holiday among the others: what it saves, and whether it runs, waits or could begin.</summary>
public sealed class HolidayCard : KeelBehaviour
{
    [Authored] private Button m_button = null!;
    [Authored] private AsyncImage m_icon = null!;
    [Authored] private Image m_cardBackground = null!;
    [Authored] private SceneObject m_selectionFrame = null!;
    [Authored] private Label m_title = null!;
    [Authored] private Label m_value = null!;
    [Authored] private Label m_statusTitle = null!;
    [Authored] private Label m_statusValue = null!;
    [Authored] private Image m_statusIcon = null!;
    [Authored] private Color m_activeCardColor = Color.White;
    [Authored] private Color m_inactiveCardColor = Color.White;
    [Authored] private Color m_activeContentColor = Color.White;
    [Authored] private Color m_cooldownContentColor = Color.White;
    [Authored] private Color m_inactiveContentColor = Color.White;

    private Countdown? m_countdown;

    /// <summary>
    /// Null until Init has run, whatever its type says.
    /// </summary>
    public HolidayConfig config { get; private set; } = null!;

    [Dependency] private ICraftBonusesProvider craftBonusesProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    /// <summary>
    /// Meant to be called once for a card, since each call adds another click handler.
    /// </summary>
    public void Init(HolidayConfig holiday, Action clicked)
    {
        config = holiday;
        m_icon.SetSpriteAsync(holiday.icon).Forget(this);
        m_title.Words = holiday.GetLocalizedTitle();
        m_value.Text = HolidayPanel.BonusText(holiday);
        m_button.Clicked.Add(clicked);
        UpdateStatus();
    }

    public void Select() => m_selectionFrame.SetActive(true);

    public void Deselect() => m_selectionFrame.SetActive(false);

    protected override void OnEnable()
    {
        gameState.readOnlyCraftBonuses.StateUpdated += UpdateStatus;
        craftBonusesProvider.StateUpdated += UpdateStatus;
        UpdateStatus();
    }

    protected override void OnDisable()
    {
        gameState.readOnlyCraftBonuses.StateUpdated -= UpdateStatus;
        craftBonusesProvider.StateUpdated -= UpdateStatus;
    }

    protected override void OnUpdate() => m_countdown?.Update();

    private void UpdateStatus()
    {
        // HolidayPanel switches a card on before it calls Init, so this can run from OnEnable
        // without a config; Init then calls it again.
        if (config == null) return;
        m_countdown ??= new Countdown(timeProvider, ShowTime, UpdateStatus);
        // Stopped before the state is chosen, or the countdown of the last state could write over
        // the fixed duration of a ready card.
        m_countdown.Stop();
        var state = gameState.readOnlyCraftBonuses;
        state.GetHolidayActivationTime(config.serverId, out var isActivated);
        // Both are asked for, since isActivated concerns this card's holiday and isActiveHoliday
        // says that one is running at all.
        if (isActivated && state.isActiveHoliday)
        {
            Show(m_activeCardColor, "holiday_active", m_activeContentColor);
            m_countdown.Start(state.activeHolidayFinishTime);
        }
        else if (!state.canActivateNextHoliday)
        {
            // The wait is shared: each card that isn't running shows the same time here, as the
            // state holds one next activation time for all holidays.
            Show(m_inactiveCardColor, "holiday_rest", m_cooldownContentColor);
            m_countdown.Start(state.nextAvailableHolidayActivationTime);
        }
        else
        {
            Show(m_inactiveCardColor, null, m_inactiveContentColor);
            // A ready card shows how long its holiday would last, standing still: a duration of 2
            // appears as two hours.
            ShowTime(TimeSpan.FromHours(config.duration));
        }
    }

    private void Show(Color background, string? title, Color content)
    {
        m_cardBackground.Color = background;
        // A null title means a state without words, so the label is switched off as well as
        // emptied.
        m_statusTitle.Object.SetActive(title != null);
        m_statusTitle.Words = title == null ? null : LocalizationExtensions.CreateStringUI(title);
        m_statusTitle.Color = m_statusValue.Color = m_statusIcon.Color = content;
    }

    private void ShowTime(TimeSpan time) => m_statusValue.Text = time.FormatTimeShort();
}
