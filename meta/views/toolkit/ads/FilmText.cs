using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>On the text of a button for films: while there is none, the button says why it can't be pressed.</summary>
public sealed class FilmText : Component
{
    private const string LOADING = "ui_common_loadingLabel";
    private const string NONE = "ui_film_none";

    private bool m_isFilmOffered = true;

    /// <summary>Set this to false while the button offers no film at all. Then it keeps its own text.</summary>
    public bool isFilmOffered
    {
        get => m_isFilmOffered;
        set
        {
            m_isFilmOffered = value;
            Show();
        }
    }

    private static AdViewModel m_ads => ServiceLocator.Get<AdViewModel>();

    protected override void OnWake()
    {
        Hold(m_ads.isRewardedAdLoaded.Subscribe(_ => Show()));
        Hold(m_ads.isNoneToBeHad.Subscribe(_ => Show()));
    }

    private void Show() => GetComponent<AVLocalisedRichText>()!.SetStandIn(
        !isFilmOffered || m_ads.isRewardedAdLoaded.CurrentValue ? null : m_ads.isNoneToBeHad.CurrentValue ? NONE : LOADING);
}
