using System.Collections;
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>
/// Tells the player in the host game what waits for him in the hub, one thing after the other, and takes him there. It is
/// there before the hub is.
/// </summary>
public sealed class MetaBannerView : Component
{
    private const float FULL_FADE_TIME = 0.5f;
    private static readonly TimeSpan s_changeBannerTimeInterval = TimeSpan.FromSeconds(8.5);

    [Authored(Meaning = "One for each thing that it can say")] private List<MetaBannerContent> m_bannersPull = [];

    private readonly CompositeDisposable m_disposable = [];
    private List<MetaBannerType> m_currentBanners = [];
    private MetaBannerType m_currentType = MetaBannerType.WAITING_FOR_INIT;
    private MetaBannerOffers? m_offers;
    private AVMetaErrorType? m_currentErrorType;
    private bool m_isFading;

    protected override void OnEnable()
    {
        m_isFading = false;
        foreach (var content in m_bannersPull)
        {
            content.Object.SetActive(content.metaBannerType == m_currentType);
            content.canvasGroup.Alpha = 1;
        }
        m_currentBanners = [m_currentType];
        // Both stay subscribed, since after an error the start is repeated and may succeed.
        SdkViewModel.onInitialisationError += OnInitialisedError;
        SdkViewModel.onInitialisationSuccess += OnSuccessInitialised;
        if (LodestarAPI.isInitializedSuccess) OnSuccessInitialised();
        else if (LodestarAPI.initializedError is { } error) OnInitialisedError(error.errorType);
        m_disposable.Add(Observable.Interval(s_changeBannerTimeInterval).Subscribe(_ => ChangeBanner()));
    }

    protected override void OnDisable()
    {
        SdkViewModel.onInitialisationError -= OnInitialisedError;
        SdkViewModel.onInitialisationSuccess -= OnSuccessInitialised;
        m_disposable.Clear();
    }

    private void OnInitialisedError(AVMetaErrorType error)
    {
        m_currentErrorType = error;
        RecalculateBanners();
    }

    private void OnSuccessInitialised()
    {
        m_currentErrorType = null;
        m_offers ??= new MetaBannerOffers();
        m_disposable.Add(m_offers.ObserveChanges().Subscribe(_ => RecalculateBanners()));
        RecalculateBanners();
    }

    private void RecalculateBanners()
    {
        m_currentBanners = m_currentErrorType switch
        {
            null => m_offers!.Find(),
            AVMetaErrorType.VERSION_MISMATCH => [MetaBannerType.VERSION_ERROR],
            AVMetaErrorType.MAINTENANCE => [MetaBannerType.MAINTENANCE_ERROR],
            _ => [MetaBannerType.INIT_ERROR],
        };
        // The banner "please wait" is replaced at once, not only at the next change of banners.
        if (m_currentType == MetaBannerType.WAITING_FOR_INIT) ChangeBanner();
    }

    private void ChangeBanner()
    {
        if (m_isFading || !IsActiveAndEnabled || m_currentBanners.Count == 0) return;
        // A new list begins with its second: what mostly comes first, a quest's reward, has a notice of its own.
        var shown = Math.Max(0, m_currentBanners.IndexOf(m_currentType));
        var next = m_currentBanners[(shown + 1) % m_currentBanners.Count];
        if (next != m_currentType) this.StartRoutine(ChangeBannerProcess(next));
    }

    private IEnumerator ChangeBannerProcess(MetaBannerType newType)
    {
        var (current, next) = (m_bannersPull.Find(b => b.metaBannerType == m_currentType), m_bannersPull.Find(b => b.metaBannerType == newType));
        if (current == null || next == null) yield break;
        m_isFading = true;
        m_currentType = newType;
        for (var time = 0f; time < FULL_FADE_TIME; time += Time.UnscaledDelta)
        {
            current.canvasGroup.Alpha = 1 - time / FULL_FADE_TIME;
            yield return null;
        }
        current.Object.SetActive(false);
        next.Object.SetActive(true);
        for (var time = 0f; time < FULL_FADE_TIME; time += Time.UnscaledDelta)
        {
            next.canvasGroup.Alpha = time / FULL_FADE_TIME;
            yield return null;
        }
        next.canvasGroup.Alpha = 1;
        m_isFading = false;
    }
}
