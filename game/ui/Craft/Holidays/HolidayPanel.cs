/*
 * Builds one card for each holiday config by cloning a template at creation, and shows the chosen
 * one in full in the SelectedHolidayCardView. A click on a card and the opening of the window both
 * go through ShowCard, which keeps the frame and the full view on the same holiday. Closing clears
 * the full view.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The evenings on which the valley works together: all of them as cards, one of them in full.</summary>
public sealed class HolidayPanel : TweenedWindow
{
    [Authored] private Button m_closeButton = null!;
    [Authored] private HolidayCard? m_holidayCardTemplate;
    [Authored] private SelectedHolidayCardView? m_selectedHolidayCardView;

    private readonly List<HolidayCard> m_cards = [];

    [Dependency] private IConfigStorage<HolidayConfig> holidayConfigs { get; set; } = null!;

    /// <summary>0.125 is "12.5%".</summary>
    public static string BonusText(HolidayConfig config) => ((decimal)config.bonus * 100).ToString("0.####", CultureInfo.InvariantCulture) + "%";

    protected override void OnOpening()
    {
        // Each opening starts from the first card, whatever was chosen before; without configs
        // there is nothing to show.
        if (m_cards.FirstOrDefault() is { } first) ShowCard(first);
    }

    protected override void OnClosed() => m_selectedHolidayCardView?.Clear();

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_holidayCardTemplate);
        m_closeButton.Clicked.Add(CloseNow);
        if (m_holidayCardTemplate == null) return;
        // Only the clones are to be seen, so the template is switched off and each clone is
        // switched on after copying.
        m_holidayCardTemplate.Object.SetActive(false);
        foreach (var config in holidayConfigs.GetConfigs())
        {
            var card = m_holidayCardTemplate.Object.Clone(m_holidayCardTemplate.Transform.Parent).GetComponent<HolidayCard>()!;
            card.Object.SetActive(true);
            card.Init(config, () => ShowCard(card));
            m_cards.Add(card);
        }
    }

    private void ShowCard(HolidayCard card)
    {
        // All frames go off first, so just one is left on without having to remember the last
        // card.
        foreach (var other in m_cards) other.Deselect();
        m_selectedHolidayCardView?.Show(card.config);
        card.Select();
    }
}
