/*
 * Shows one chest as a page that is used again for other ids as the carousel turns. InitContent
 * clears what the former chest left behind, then takes an event's picture and name from the event
 * UI config, or those of other chests from the authored lists. Badges are bound to indicator
 * nodes, and are switched off in each update while the page's chest is the current one, as well as
 * when CarouselView brings the page into the middle.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Carousel;

/// <summary>One kind of chest in the carousel: its picture, its name, and whether there is something new about it.</summary>
public sealed class GachaCarouselItem : CarouselItem
{
    private const string EVENT_NODE = "EVENT";

    [Authored] private List<GachaCarouselImage> m_banners = [];
    [Authored] private List<IndicatorView> m_indicators = [];
    [Authored] private List<GachaCarouselIndicator> m_indicatorsNodes = [];
    [Authored] private Image m_bannerImage = null!;
    [Authored] private AVLocalisedRichText? m_nameText;
    [Authored(Meaning = "Around the page in the middle")] private SceneObject m_border = null!;
    [Authored(Meaning = "Dims all others")] private SceneObject m_disableObject = null!;

    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();
    private static IFetchService m_fetchService => ServiceLocator.Get<IFetchService>();
    private static ISpriteLoaderService m_spriteLoaderService => ServiceLocator.Get<ISpriteLoaderService>();
    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();

    /// <summary>
    /// Belongs to the picture load of the id now shown; each InitContent replaces it.
    /// </summary>
    private CancellationTokenSource? m_cancellationTokenSource;
    private string m_id = "";

    /// <summary>The player looks at what the badges speak of. In the regular chest's place that is the free one.</summary>
    private bool isGachaActive =>
        m_gachaViewModel.currentGacha.CurrentValue?.m_key == (m_id == GachaType.REGULAR.GetGachaKey() ? GachaType.FREE.GetGachaKey() : m_id);

    public override string GetDataId() => m_id;

    public override void InitContent(string id)
    {
        m_id = id;
        // Stops a load for the former id, whose picture could otherwise arrive after the new one
        // and replace it.
        m_cancellationTokenSource?.Cancel();
        m_cancellationTokenSource = new CancellationTokenSource();
        // The new chest may need fewer badges than the last, so all are hidden and ShowBadge
        // brings back the ones in use.
        foreach (var badge in m_indicators) badge.Object.SetActive(false);
        // An event chest's id is the key of its type followed by the event's id. Cutting off as
        // many characters as the key has leaves the event's id.
        if (id.GetGachaType() == GachaType.EVENT) ShowEvent(id[GachaType.EVENT.GetGachaKey().Length..]);
        else ShowChest();
    }

    public override void EnableFrame() => SwitchFrame(true);

    public override void DisableFrame() => SwitchFrame(false);

    public override void TurnIndicatorsOff()
    {
        foreach (var badge in m_indicators) badge.indicator?.SetSelfIndicatorStatus(false);
    }

    protected override void OnUpdate()
    {
        // The base runs the glide. Without this call the page would never report its move, and the
        // carousel's arrows would stay off after a turn.
        base.OnUpdate();
        // Repeated in each update, so a badge that lights up while the player is looking goes out
        // again.
        if (isGachaActive) TurnIndicatorsOff();
    }

    protected override void OnDisable()
    {
        // A load cancelled here is not resumed; it takes another InitContent, which CarouselView
        // calls for its pages when it is enabled.
        m_cancellationTokenSource?.Cancel();
        if (isGachaActive) TurnIndicatorsOff();
    }

    private void ShowEvent(string eventId)
    {
        var ui = m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == eventId);
        m_nameText?.SetKey(ui?.questScreenHeader);
        if (ui != null) CdnSpriteLoader.LoadSprite(ui.gachaBannerIcon, m_bannerImage, m_spriteLoaderService, m_cancellationTokenSource).Forget(this);
        if (m_indicators is [var badge, ..]) ShowBadge(badge, [EVENT_NODE, eventId]);
    }

    private void ShowChest()
    {
        var banner = m_banners.Find(b => b.gachaId == m_id);
        m_nameText?.SetKey(banner?.nameLocale);
        if (banner != null)
            AddressableImageLoader.LoadSprite(banner.bannerAssetPath, m_bannerImage, m_fetchService, m_cancellationTokenSource).Forget(this);
        // A chest without an entry has no nodes, and so no badges.
        var nodes = m_indicatorsNodes.Find(n => n.gachaId == m_id)?.orderedTreeIndicatorsPath ?? [];
        // Nodes and badges are paired by position, and Zip ends with the shorter list: three nodes
        // and two badges show two.
        foreach (var (node, badge) in nodes.Zip(m_indicators)) ShowBadge(badge, [node.GetStringPath()]);
    }

    private static void ShowBadge(IndicatorView badge, string[] node)
    {
        badge.Object.SetActive(true);
        badge.Init(node);
    }

    private void SwitchFrame(bool isInMiddle)
    {
        m_border.SetActive(isInMiddle);
        m_disableObject.SetActive(!isInMiddle);
    }
}
