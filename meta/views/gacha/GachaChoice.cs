using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>
/// Which chest the player finds when he comes: that of an event, else a free one, else the usual one. If he can't open that, he finds one
/// that he can.
/// </summary>
public sealed class GachaChoice(
    IConfigService configs, GachaViewModel gachas, EventViewModel events, TutorialViewModel tutorials,
        CurrenciesViewModel currencies, string tutorialId)
{
    private static readonly string s_regular = GachaType.REGULAR.GetGachaKey();
    private static readonly string s_free = GachaType.FREE.GetGachaKey();

    private string? freeGachaId => FindFreeGacha(configs);

    /// <param name="isBrowsing">Off: the player comes back from a reveal and finds the chest that he opened.</param>
    public void Choose(bool isBrowsing)
    {
        if (isBrowsing && FindEventKey() is { } key)
        {
            ChangeTo(key);
        }
        else if (isBrowsing || gachas.currentGacha.CurrentValue?.m_id == freeGachaId)
        {
            ChangeTo(tutorials.IsFinished(tutorialId) ? PreferFree(s_regular) : s_regular);
        }
        if (isBrowsing && tutorials.IsFinished(tutorialId)) OpenableGacha.ChooseIfNeeded();
    }

    /// <summary>Chooses the chest at which the player stopped scrolling.</summary>
    public void Browse(string key) => ChangeTo(PreferFree(key));

    private void ChangeTo(string key)
    {
        if (gachas.currentGacha.CurrentValue?.m_key != key) gachas.changeGacha.Execute(key);
    }

    private string PreferFree(string key) => PreferFree(key, configs, currencies);

    /// <summary>The free chest shares the place of the regular one, and goes first.</summary>
    public static string PreferFree(string key, IConfigService configs, CurrenciesViewModel currencies) =>
        key == s_regular && FindFreeGacha(configs) != null && currencies.freeGachaCurrency.CurrentValue?.amount > 0 ? s_free : key;

    private static string? FindFreeGacha(IConfigService configs) =>
        configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.gachas.GetValueOrDefault(s_free);

    private string? FindEventKey()
    {
        if (!tutorials.IsFinished(tutorialId)) return null;
        if (events.currentEvents.FirstOrDefault(events.readyEvents.Contains) is not { id: not "", gachaId: not "" } config) return null;
        return events.eventsData.GetValueOrDefault(config.id)?.eventState is null or EventState.NON_ACTIVE
            ? null
            : GachaType.EVENT.GetGachaKey() + config.id;
    }
}
