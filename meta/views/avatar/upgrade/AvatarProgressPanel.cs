using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>How far an item is, and how far it would get with what was chosen for it.</summary>
public sealed class AvatarProgressPanel : Component
{
    [Authored] private Label m_currentLevel = null!;
    [Authored] private Label m_nextLevel = null!;
    [Authored] private Label m_progressText = null!;
    [Authored(Meaning = "What the item has")] private Slider m_progressSlider = null!;
    [Authored(Meaning = "What it would have")] private Slider m_previewSlider = null!;

    private AvatarAppearanceItemsSettingsConfig m_settings = new();

    public int tmpCurrLevel { get; private set; }

    public int tmpCurrExp { get; private set; }

    public int tmpReqExp { get; private set; }

    /// <summary>Nothing more can be gained.</summary>
    public bool isMaxLvl { get; private set; }

    /// <param name="grantedExp">What the chosen items are worth.</param>
    public void Show(AvatarItemFullData? item, int grantedExp)
    {
        Object.SetActive(item != null);
        if (item == null) return;
        m_settings = ServiceLocator.instance!.Resolve<IConfigService>().GetConfig<AvatarAppearanceItemsSettingsConfig>(ConfigsNames.AVATAR_APPEARANCE_ITEMS_SETTINGS) ?? new();
        var (model, highest) = (item.m_itemModel, m_settings.maxLevel);
        var level = model.level ?? 1;
        (tmpCurrLevel, tmpCurrExp, tmpReqExp) = (level, (model.exp ?? 0) + grantedExp, FindRequired(level));
        while (tmpReqExp < tmpCurrExp && tmpCurrLevel < highest)
        {
            tmpCurrExp -= tmpReqExp;
            tmpReqExp = FindRequired(++tmpCurrLevel);
        }
        isMaxLvl = tmpCurrLevel >= highest || tmpCurrLevel == highest - 1 && tmpCurrExp == tmpReqExp;
        ServiceLocator.instance.Resolve<AvatarViewModel>().tmpCurrLevel = tmpCurrLevel;

        m_currentLevel.Text = tmpCurrLevel.ToString();
        m_currentLevel.Color = tmpCurrLevel > level ? Theme.Good : Theme.Text;
        m_nextLevel.Text = tmpCurrLevel >= highest ? ServiceLocator.instance.Resolve<ILocalizationService>().GetStringById("ui_avatarUpgradeScreen_maxLabel") : (tmpCurrLevel + 1).ToString();
        m_progressText.Text = isMaxLvl ? "" : $"{tmpCurrExp} / {tmpReqExp}";
        m_previewSlider.Value = isMaxLvl ? 1 : (float)tmpCurrExp / tmpReqExp;
        m_progressSlider.Value = tmpCurrLevel > level ? 0 : level >= highest ? 1 : (float)(model.exp ?? 0) / tmpReqExp;

        int FindRequired(int from) => Math.Max(1, m_settings.merge.GetValueOrDefault(model.rarity)?.GetValueOrDefault(Math.Min(from + 1, highest))?.requiredExp ?? 1);
    }
}
