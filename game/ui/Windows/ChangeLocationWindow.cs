/*
 * Base for windows that list destinations. A derived window passes places with their start markers
 * to ShowPlaces, which makes one button for each by copying a hidden template row. A click runs
 * Travel, which first asks the payout rules and then the travel mediator, and closes the window
 * only after a successful trip. The buttons are kept with their places, so that they can be named
 * again when the language changes.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.UI;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Offers places as buttons, travels to the chosen one, and stays open when the trip is refused.</summary>
public abstract class ChangeLocationWindow : TweenedWindow, IBackButtonHandler
{
    [Authored] private Button m_closeButton = null!;
    [Authored(Meaning = "One of the buttons, copied for every place")] private TestLocationButton m_row = null!;

    private readonly List<(TestLocationButton Button, LocationConfig Place)> m_buttons = [];

    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] protected LocationPayout payout { get; private set; } = null!;
    [Dependency] protected IWindowManager windowManager { get; private set; } = null!;
    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;

    public void BackButtonPressed() => CloseAsync().Forget(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_closeButton.Clicked.Add(BackButtonPressed);
        // The template is hidden and never used as a button itself; its copies are switched on one
        // by one in ShowPlaces.
        m_row.Object.SetActive(false);
    }

    protected override void OnEnable() => Localization.LanguageChanged += NameButtons;

    protected override void OnDisable() => Localization.LanguageChanged -= NameButtons;

    /// <summary>
    /// Can be called again: the old buttons are destroyed and forgotten first, so places don't pile
    /// up and NameButtons doesn't touch dead ones.
    /// </summary>
    protected void ShowPlaces(IEnumerable<(LocationConfig Location, StartPosMarker Start)> places)
    {
        foreach (var (button, _) in m_buttons) button.Object.Destroy();
        m_buttons.Clear();
        foreach (var (location, start) in places)
        {
            var row = m_row.Object.Clone(m_row.Transform.Parent).GetComponent<TestLocationButton>()!;
            // A place that isn't available stays in the list, but its button can't be pressed.
            row.button.Interactable = serverApi.IsAvailableLocation(location.serverId);
            // Each handler holds the location and marker of its own turn of the loop.
            row.button.Clicked.Add(() => Travel(location, start).Forget(this));
            row.Object.SetActive(true);
            m_buttons.Add((row, location));
        }
        NameButtons();
    }

    private void NameButtons()
    {
        foreach (var (button, place) in m_buttons) button.SetLocationName(Describe(place).ToString());
    }

    /// <summary>With what the trip costs and how hard the place is, since these buttons lead there at once.</summary>
    private LocalizedString Describe(LocationConfig place)
    {
        // The price depends on the difficulty selected for this place. If the place lists no price
        // for it, the cost is 0 and the button shows the bare title without the difficulty.
        var difficult = gameState.readOnlyLocationsPassing.GetDifficultSelection(place.serverId);
        var cost = place.energyConsumption.GetValueOrDefault(difficult);
        return cost == 0 ? place.GetLocalizedTitle()
            : new(LocalizationExtensions.UI_TABLE, "where_to_place", place.GetLocalizedTitle(), difficult.GetLocalizedTitle(), cost);
    }

    private async Task Travel(LocationConfig location, StartPosMarker start)
    {
        // A refusal that comes with a word is told in a toast, and the trip isn't tried. Otherwise
        // the mediator has the last say, and if it answers false the window stays open.
        if (payout.Decide(WayOut.ROAD) is { isRefused: true, word: { } word })
        {
            windowManager.FindWindow<ToastPanel>()?.ShowTextWithDelay(LocalizationExtensions.CreateStringUI(word).ToString()).Forget(this);
        }
        else if (await travelMediator.TryTravelToLocationAsync(location.id, start, WayOut.ROAD)) await CloseAsync();
    }
}
