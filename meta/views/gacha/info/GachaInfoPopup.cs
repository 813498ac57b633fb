/*
 * Fills a popup with one row for each rarity that the chest's UI config lists. Init keeps the
 * chest and the config service and draws the rows; from then on a config update builds them anew,
 * until the popup is destroyed. The chance comes from the chest, the colour from the rarity
 * config.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>How likely each rarity is in one kind of chest.</summary>
public sealed class GachaInfoPopup : BasePopupView, IPopup<FullGachaData, IConfigService>
{
    private const string LOG_SENDER = nameof(GachaInfoPopup);

    [Authored] private SceneObject m_rarityInfoHolder = null!;
    [Authored(Meaning = "The row that is copied for each rarity")] private GachaRarityInfoElement m_rarityPref = null!;

    private FullGachaData? m_currentGacha;
    private IConfigService? m_configService;
    private IDisposable? m_updates;

    public void Init(FullGachaData gacha, IConfigService configService)
    {
        BaseInit();
        (m_currentGacha, m_configService) = (gacha, configService);
        // Init may run again on the same popup, and without this the former subscription would go
        // on redrawing as well.
        m_updates?.Dispose();
        m_updates = configService.onConfigsUpdated.Subscribe(_ => Redraw());
        Redraw();
    }

    protected override void OnDestroy() => m_updates?.Dispose();

    private void Redraw()
    {
        if (m_currentGacha?.m_uiConfig is not { } ui)
        {
            LogService.LogError("Config not founded", LOG_SENDER);
            return;
        }
        var rarities = m_configService!.GetConfig<List<RarityConfig>>(ConfigsNames.RARITY) ?? [];
        // The children are copied into an array first, so that destroying them can't disturb the
        // walk. This comes after the check above, so a chest without UI config leaves the former
        // rows in place.
        foreach (var row in m_rarityInfoHolder.Children.ToArray()) row.Object.Destroy();
        foreach (var (id, data) in ui.rarityParams)
        {
            // A rarity that the config doesn't know is logged and left out, and the others still
            // get their rows.
            if (rarities.Find(r => r.id == id) is not { } rarity)
            {
                LogService.LogError("Cant find rarity with id " + id, LOG_SENDER);
                continue;
            }
            var row = m_rarityPref.Object.Clone(m_rarityInfoHolder.Transform);
            row.SetActive(true);
            row.GetComponent<GachaRarityInfoElement>()!.Init(data, rarity.frameUiColor?.GetColor() ?? Color.White);
        }
    }
}
