using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Which chests the player can pay for at this moment.</summary>
internal static class OpenableGacha
{
    /// <summary>In the order in which they are offered.</summary>
    private static readonly GachaType[] s_choices =
        [GachaType.FREE, GachaType.ADV, GachaType.REGULAR, GachaType.AVATAR_REGULAR, GachaType.RARE, GachaType.EPIC];

    private static GachaViewModel m_gachas => ServiceLocator.Get<GachaViewModel>();

    /// <summary>
    /// The key of a chest to open instead of the current one; null if that can be opened, or none can. The one that is paid for by
    /// watching a film has a button of its own for that.
    /// </summary>
    public static string? FindOther() =>
        m_gachas.currentGacha.CurrentValue is { } current && current.m_key.GetGachaType() != GachaType.ADV && !CanOpen(current.m_key)
            ? s_choices.Select(type => type.GetGachaKey()).FirstOrDefault(CanOpen) : null;

    /// <summary>For whoever was sent to open chests: he finds one that he can open.</summary>
    public static void ChooseIfNeeded()
    {
        if (FindOther() is { } key) m_gachas.changeGacha.Execute(key);
    }

    private static bool CanOpen(string key)
    {
        var configs = ServiceLocator.Get<IConfigService>();
        var id = configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.gachas.GetValueOrDefault(key);
        if (configs.FindGacha(id)?.opening is not { } price) return false;
        var money = ServiceLocator.Get<CurrenciesViewModel>().GetCurrencyAmountById(price.currencyId);
        return money >= price.amount * key.GetGachaType().GetChestsAtOnce();
    }
}
