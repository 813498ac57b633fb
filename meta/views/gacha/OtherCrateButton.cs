using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Leads from a chest that the player can't pay for to one that he can open, free ones first.</summary>
public sealed class OtherCrateButton : Component
{
    [Authored(Meaning = "Shown while it leads somewhere")] private Button m_button = null!;

    private static GachaViewModel m_gachas => ServiceLocator.Get<GachaViewModel>();
    private static CurrenciesViewModel m_currencies => ServiceLocator.Get<CurrenciesViewModel>();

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
        var isTaught = ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.GACHA_TUTORIAL_ID);
        m_target = isTaught ? OpenableGacha.FindOther() : null;
        m_button.Object.SetActive(m_target != null);
    }
}
