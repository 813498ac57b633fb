/*
 * Fills one line with the icon, the calculated value and the description of a buff, joining two
 * configs: one for how it is shown and one for what it gives.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>What an item does for the player, in one line.</summary>
public sealed class AvatarPopupBuffRow : Component
{
    [Authored] private AddressableIconView m_icon = null!;
    [Authored] private Label m_value = null!;
    [Authored] private AVLocalisedRichText m_description = null!;

    public void Init(string buffId)
    {
        var locator = ServiceLocator.instance!;
        var configs = locator.Resolve<IConfigService>();
        // Takes the first entry whose id occurs anywhere inside buffId, so the order of the config
        // decides when several fit; the buff itself needs an exact match.
        var statistic = configs.GetConfig<List<BuffStatisticUIConfig>>(ConfigsNames.BUFF_STATISTIC_UI)?.Find(s => buffId.Contains(s.id, StringComparison.Ordinal));
        var buff = configs.GetConfig<List<BuffConfig>>(ConfigsNames.PROPERTY_BUFFS)?.Find(b => b.id == buffId);
        if (statistic == null) LogService.LogError($"Cant find {buffId} in buffStatisticUI", nameof(AvatarPopupBuffRow));
        else if (buff == null) LogService.LogError($"Cant find {buffId} in property__buffs", nameof(AvatarPopupBuffRow));
        if (statistic != null) m_icon.Init(statistic.icon, locator.Resolve<IFetchService>());
        // Both configs are needed for a value. With only the display entry the line still shows 0
        // between its prefix and postfix; without that entry it shows a bare 0.
        var value = statistic != null && buff != null ? BuffCalculateHelper.CalculateBuff(buff, statistic) : 0;
        var texts = locator.Resolve<MVVM.ViewModels.ILocalizationService>();
        m_value.Text = statistic == null ? "0" : texts.GetStringById(statistic.prefixLocaleId) + value + texts.GetStringById(statistic.postfixLocaleId);
        m_description.SetKey(statistic?.descriptionLocaleId);
    }
}
