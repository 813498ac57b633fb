/*
 * Shows the player's experience as a bar and as numbers, with his level beside it, or a full bar
 * and a sign at the highest level. OnEnable sets it all at once, without animation. Later changes
 * come through properties combined with flags: those of the level rewrite the text, those of the
 * experience go to Animate, which starts Fill to move the bar frame by frame. The runs share
 * m_animation, by which an older one learns that it has to stop.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>How far the player is within his level. It stands still while a reward is being shown, then it fills up.</summary>
public sealed class UserLevelLineView : Component
{
    [Authored] private Slider m_slider = null!;
    [Authored(Meaning = "Shares of the bar in a second")] private float m_animationSpeed = 0.8f;
    [Authored] private Label? m_levelText;
    [Authored(Meaning = "Key of the hub's own texts")] private string? m_levelLocale;
    [Authored] private Label m_expText = null!;
    [Authored(Meaning = "Key of the hub's own texts")] private string? m_expPrefixLocale;
    [Authored] private SceneObject m_maxLevelObject = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();
    private static ILocalizationService m_localization => ServiceLocator.Get<ILocalizationService>();

    /// <summary>
    /// Number of the latest run. A Fill that carries another number ends without touching the
    /// slider again.
    /// </summary>
    private int m_animation;

    private bool IsHighest => m_profile.level.CurrentValue >= m_profile.maxProfileLvl;

    /// <summary>
    /// What the next level asks for: on level 4 it is the experience of level 5's entry. Without
    /// the list or the entry it is 0, which Share turns into a full bar.
    /// </summary>
    private int Needed =>
        m_configs.GetConfig<List<ProfileLevelConfig>>(ConfigsNames.PROFILE_LEVELS)?.Find(l => l.level == m_profile.level.CurrentValue
            + 1)?.experience ?? 0;

    /// <summary>
    /// With 30 of 120 the share is 0.25. The cast matters, as whole numbers would divide to 0, and
    /// the clamp keeps surplus experience from going past the end.
    /// </summary>
    private float Share => Needed > 0 ? Math.Clamp((float)m_profile.levelExp.CurrentValue / Needed, 0, 1) : 1;

    protected override void OnWake()
    {
        var flags = ServiceLocator.Get<ICombineSubscriptionService>();
        Hold(flags.CombinedProperty(m_profile.totalExp, ReactiveFlagConstants.CAN_CHANGE_PROFILE_EXP_COUNT, true).Subscribe(_ => Animate()));
        Hold(flags.CombinedProperty(m_profile.level, ReactiveFlagConstants.CAN_CHANGE_PROFILE_LVL_COUNT, true).Subscribe(_ => ShowLevel()));
    }

    protected override void OnEnable()
    {
        // Outdates a fill that is still running, so that it can't move the bar away from the value
        // set below.
        m_animation++;
        ShowExperience();
        m_slider.Value = IsHighest ? 1 : Share;
        ShowLevel();
    }

    private void ShowLevel()
    {
        // Nothing is written while hidden; OnEnable brings the text up to date.
        if (Object.ActiveInHierarchy) m_levelText?.Text = $"{m_profile.level.CurrentValue} {m_localization.GetStringById(m_levelLocale)}".Trim();
    }

    private void ShowExperience()
    {
        m_expText.Object.SetActive(!IsHighest);
        m_maxLevelObject.SetActive(IsHighest);
        m_expText.Text = $"{m_localization.GetStringById(m_expPrefixLocale)} {m_profile.levelExp.CurrentValue}/{Needed}".Trim();
    }

    private void Animate()
    {
        if (!Object.ActiveInHierarchy) return;
        ShowExperience();
        // The raised number goes to the new run and stops the one before it, or two would push the
        // same bar.
        if (IsHighest) m_slider.Value = 1;
        else Fill(Share, ++m_animation).Forget(this);
    }

    /// <summary>A bar that is fuller than it should be has a level's end to pass first.</summary>
    private async Task Fill(float target, int animation)
    {
        // Stops within 0.01 of the target; the line after the loop then sets the exact value.
        for (var value = m_slider.Value; Math.Abs(value - target) > 0.01f; await Wait.Frame(this))
        {
            if (animation != m_animation) return;
            // Judged anew in each step. From 0.9 to a target of 0.2 the bar climbs to 1, starts
            // over at 0 and is then below the target, so it fills up to 0.2 and Min holds it
            // there.
            var isPassingLevel = value > target;
            // Unscaled time keeps the bar moving at its pace when the game's time is slowed or
            // stopped.
            value += m_animationSpeed * Time.UnscaledDelta;
            if (isPassingLevel && value >= 1) value = 0;
            else if (!isPassingLevel) value = Math.Min(value, target);
            m_slider.Value = value;
        }
        // Another run may have begun during the last wait; its bar is left alone.
        if (animation == m_animation) m_slider.Value = target;
    }
}
