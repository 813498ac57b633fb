using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Leads from a chest that the player can't pay for to one that he can open, free ones first.</summary>
public sealed class OtherCrateButton : Component
{
    private static readonly GachaType[] s_choices = [GachaType.FREE, GachaType.ADV, GachaType.REGULAR, GachaType.AVATAR_REGULAR, GachaType.RARE, GachaType.EPIC];

    [Authored(Meaning = "Shown while it leads somewhere")] private Button m_button = null!;

    private static GachaViewModel m_gachas => ServiceLocator.Get<GachaViewModel>();
    private static CurrenciesViewModel m_currencies => ServiceLocator.Get<CurrenciesViewModel>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    private string? m_target;

    protected override void OnWake()
    {
        m_button.Clicked.Add(() => m_gachas.changeGacha.Execute(m_target!));
        Hold(m_gachas.currentGacha.Subscribe(_ => Redraw()));
        Hold(ServiceLocator.Get<TutorialViewModel>().ObserveFinished(TutorialConstants.GACHA_TUTORIAL_ID).Subscribe(_ => Redraw()));
        foreach (var currency in m_currencies.currencies.Values) Hold(currency.Skip(1).Subscribe(_ => Redraw()));
    }

    private void Redraw()
    {
        m_target = null;
        var isTaught = ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.GACHA_TUTORIAL_ID);
        // Not for the crate that is paid for by watching a film, which has a button of its own for that.
        if (isTaught && m_gachas.currentGacha.CurrentValue is { } current && current.m_key.GetGachaType() != GachaType.ADV && !CanOpen(current.m_key))
            m_target = s_choices.Select(type => type.GetGachaKey()).FirstOrDefault(CanOpen);
        m_button.Object.SetActive(m_target != null);
    }

    private static bool CanOpen(string key)
    {
        var id = m_configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.gachas.GetValueOrDefault(key);
        return m_configs.FindGacha(id)?.opening is { } price
            && m_currencies.GetCurrencyAmountById(price.currencyId) >= price.amount * key.GetGachaType().GetChestsAtOnce();
    }
}
