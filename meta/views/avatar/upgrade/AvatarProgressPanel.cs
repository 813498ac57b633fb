/*
 * Compares an item's growth as it is with its growth after the chosen experience, and shows both
 * through labels, two bars and rows of bonuses. Show computes the two, keeps the second in growth
 * and starts the animations; Celebrate later plays the bar up to that kept result, so it needs a
 * Show before it. Running tweens are collected in one list and stopped before new ones start.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>How far an item is, how far it would get with what was chosen for it, and what the next level gives the player.</summary>
public sealed class AvatarProgressPanel : Component
{
    private const float FLARE_SECONDS = 0.7f;

    [Authored] private Label m_currentLevel = null!;
    [Authored] private Label m_nextLevel = null!;
    [Authored] private Label m_progressText = null!;
    [Authored(Meaning = "What the item has")] private Slider m_progressSlider = null!;
    [Authored(Meaning = "What it would have")] private Slider m_previewSlider = null!;
    [Authored(Meaning = "Each for a bonus of the item")] private List<LevelProgressRow> m_buffRows = [];
    [Authored(Meaning = "Shown instead, for an item without bonuses")] private SceneObject m_noBuffs = null!;
    [Authored(Meaning = "Lights up when an item got better")] private UiGroup m_flare = null!;
    [Authored(Meaning = "Seconds in which bars and numbers change")] private float m_animDelay = 0.2f;

    private readonly List<Tween> m_tweens = [];
    private AvatarAppearanceItemsSettingsConfig m_settings = new();
    /// <summary>
    /// Tells Show whether the same item is still on display; null after an empty Show, so the next
    /// item appears without animation.
    /// </summary>
    private string? m_shownItem;
    /// <summary>
    /// The number now on the label, from which the next count starts.
    /// </summary>
    private int m_shownExp;

    /// <summary>With what was chosen.</summary>
    internal ItemGrowth growth { get; private set; }

    /// <param name="grantedExp">What the chosen items are worth.</param>
    public void Show(AvatarItemFullData? item, int grantedExp)
    {
        Object.SetActive(item != null);
        if (item == null)
        {
            m_shownItem = null;
            return;
        }
        m_settings = ServiceLocator.Get<IConfigService>()
            .GetConfig<AvatarAppearanceItemsSettingsConfig>(ConfigsNames.AVATAR_APPEARANCE_ITEMS_SETTINGS) ?? new();
        // Values glide only when the same item is shown again, as after choosing another donor.
        // For a different item the time is 0 and they jump.
        var (owned, seconds) = (ItemGrowth.Of(item.m_itemModel, 0, m_settings), m_shownItem == item.m_id ? m_animDelay : 0);
        growth = ItemGrowth.Of(item.m_itemModel, grantedExp, m_settings);
        m_shownItem = item.m_id;
        // This is the level with the chosen items, not the one that the item has already reached.
        ServiceLocator.Get<AvatarViewModel>().tmpCurrLevel = growth.Level;

        StopTweens();
        m_currentLevel.Text = growth.Level.ToString();
        m_currentLevel.Color = growth.Level > owned.Level ? Theme.Good : Theme.Text;
        m_nextLevel.Text = growth.IsHighest ? MaxLabel.Write() : (growth.Level + 1).ToString();
        Move(m_previewSlider, growth.Share, seconds);
        // Once a new level is in reach, the preview bar measures progress within that level, where
        // the item's own experience has no part yet. An item at 0.8 that would reach 0.3 of the
        // next level shows 0 and 0.3.
        Move(m_progressSlider, growth.Level > owned.Level ? 0 : owned.Share, seconds);
        CountTo(growth, seconds);
        ShowBuffs(item.m_itemModel);
    }

    /// <summary>Fills the item's own bar as far as it was promised, and lets it shine.</summary>
    public async Task Celebrate(bool isNewLevel)
    {
        StopTweens();
        // A gained level fills the bar to the end; otherwise it stops at the previewed share. The
        // wait below lasts as long as this move, so the flare starts when the bar arrives.
        Move(m_progressSlider, isNewLevel ? 1 : growth.Share, m_animDelay * 2);
        await Wait.RealSeconds(m_animDelay * 2, this);
        m_flare.Object.SetActive(true);
        m_flare.Alpha = 1;
        m_currentLevel.Transform.LocalScale = new System.Numerics.Vector3(1.5f);
        m_tweens.Add(m_currentLevel.Transform.ScaleTo(1, FLARE_SECONDS).With(Ease.OutBack).InRealTime());
        await m_flare.FadeTo(0, FLARE_SECONDS).InRealTime();
        m_flare.Object.SetActive(false);
    }

    protected override void OnDisable()
    {
        StopTweens();
        // Celebrate turns the flare off only at its end, so disabling the panel midway has to do
        // it here.
        m_flare.Object.SetActive(false);
    }

    private static ComplexValueData MaxLabel => new("", "ui_avatarUpgradeScreen_maxLabel");

    private void ShowBuffs(ItemModel item)
    {
        var configs = BuffConfigs.Read(nameof(AvatarProgressPanel));
        var maps = ServiceLocator.Get<IConfigService>()
            .GetConfig<List<AvatarAppearanceBuffsMapsConfig>>(ConfigsNames.AVATAR_APPEARANCE_BUFF_MAPS) ?? [];
        var buffs = item.buffs?.Keys.ToList() ?? [];
        m_noBuffs.SetActive(buffs.Count == 0);
        for (var i = 0; i < m_buffRows.Count; i++)
        {
            // Rows and bonuses are matched by position: rows without a bonus, or with one that has
            // no statistic, are hidden.
            var statistic = i < buffs.Count ? configs.FindStatistic(buffs[i]) : null;
            m_buffRows[i].Object.SetActive(statistic != null);
            if (statistic == null || configs.GetValue(buffs[i]) is not { } now) continue;
            var levels = maps.Find(m => m.id == statistic.buffMapId)?.rarities.GetValueOrDefault(item.rarity);
            m_buffRows[i].Init(statistic.icon);
            // At the item's own level, with null read as 1, the present value is shown. If an item
            // of level 3 would reach 4, the row shows levels 4 and 5, and a level missing from the
            // map falls back to the present value.
            m_buffRows[i].SetLeftValue(growth.Level == (item.level ?? 1) ? now : At(growth.Level));
            m_buffRows[i].SetRightValue(growth.IsHighest ? MaxLabel : At(growth.Level + 1));

            ComplexValueData At(int level) => levels?.GetValueOrDefault(level)?.FirstOrDefault() is { } buff ? configs.GetValue(buff) ?? now : now;
        }
    }

    private void CountTo(ItemGrowth to, float seconds)
    {
        if (to.IsHighest)
        {
            m_progressText.Text = "";
            return;
        }
        m_tweens.Add(Tween.Run(this, (float)m_shownExp, to.Exp, seconds, (panel, exp) =>
        {
            // Stored at each step, so a count stopped halfway goes on from the number that the
            // player sees.
            panel.m_shownExp = (int)MathF.Round(exp);
            panel.m_progressText.Text = $"{panel.m_shownExp} / {to.Required}";
        }).InRealTime());
    }

    private void Move(Slider bar, float to, float seconds) =>
        m_tweens.Add(Tween.Run(bar, bar.Value, to, seconds, (b, value) => b.Value = value).InRealTime());

    /// <summary>
    /// Without this, an older tween would go on writing to the same bar or label as the new one.
    /// </summary>
    private void StopTweens()
    {
        foreach (var tween in m_tweens) tween.Kill();
        m_tweens.Clear();
    }
}
