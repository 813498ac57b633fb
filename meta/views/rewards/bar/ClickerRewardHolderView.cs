/*
 * Turns the clicker's confirmed experience and its unsent taps into one number, which the base
 * class shows on the bar. OnWake reads the level configs, lets the base class build the boxes and
 * then subscribes to what can change the sum. A new level redraws the boxes from CurrentLevel.
 * ClaimAction goes the other way: it gathers the boxes that stand at AVAILABLE, shows their
 * contents in a popup and collects through the view model once the popup's button is pressed.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Clicker;

/// <summary>The bar of the clicker's level. Taps that the server doesn't know of yet count already.</summary>
public sealed class ClickerRewardHolderView : BaseRewardHolderView
{
    [Authored] private Label m_maxExpField = null!;
    [Authored(Meaning = "Lies over the part that is full")] private RectTransform? m_gradientTransform;
    [Authored(Meaning = "A box on the way can be opened")] private AudioMeta? m_firstRewardSound;
    [Authored(Meaning = "The level is done")] private AudioMeta? m_finalRewardSound;

    private static ClickerViewModel m_clickerViewModel => ServiceLocator.Get<ClickerViewModel>();

    private readonly ReactiveProperty<int> m_currentExp = new();
    private List<ClickerLevelConfig> m_levelConfigs = [];

    /// <summary>Each sound is heard once a level.</summary>
    private (int First, int Final) m_lastLevelPlayedSounds = (-1, -1);

    public override ReadOnlyReactiveProperty<int> currentExp => m_currentExp;

    public ClickerViewModel clicker => m_clickerViewModel;

    /// <summary>
    /// Looks up the level being filled, one above the level reached: at level 3 it asks for 4. Null
    /// when no config matches; then GetMaxExp gives 0 and DrawRewards leaves the boxes alone.
    /// </summary>
    private ClickerLevelConfig? CurrentLevel => m_levelConfigs.GetLevelConfig(m_clickerViewModel.level.CurrentValue + 1);

    public override void ClaimAction()
    {
        var available = GetAvailableRewards();
        if (available.Count == 0) return;
        var popup = new RewardPopupData
        {
            m_owner = this,
            m_rewardPositions = GetRewards(available),
            m_onCollectButtonAction = () => m_clickerViewModel.collectRewardsCommand.Execute()
        };
        // Rewards can be available and still resolve to no positions; that is logged and nothing
        // is collected.
        if (popup.m_rewardPositions.Count > 0) popupViewModel.showRewardPopupCommand.Execute(popup);
        else LogService.LogError("There is no rewards for opening reward popup", nameof(ClickerRewardHolderView));
    }

    protected override int GetMaxExp() => CurrentLevel?.exp ?? 0;

    protected override void OnWake()
    {
        // Read first, since the base class makes the reward boxes from these values.
        ReadConfigs();
        RefreshExp();
        // Swapping the list is enough for lookups, because CurrentLevel searches it anew on each
        // read.
        Hold(configService.onConfigsUpdated.Subscribe(_ => ReadConfigs()));
        base.OnWake();
        // Subscribing replays the present level, whose boxes base.OnWake has made already, so that
        // first value is skipped.
        Hold(m_clickerViewModel.level.Skip(1).Subscribe(_ =>
        {
            DrawRewards();
            RefreshExp();
        }));
        Hold(m_clickerViewModel.currentExp.Subscribe(_ => RefreshExp()));
        Hold(m_clickerViewModel.expPerClick.Subscribe(_ => RefreshExp()));
        Hold(m_clickerViewModel.unsyncedClickCount.Subscribe(_ => RefreshExp()));
    }

    protected override void DrawRewards()
    {
        if (CurrentLevel is not { } level) return;
        // Each box gets a percentage as its key while the second argument is in experience;
        // ClickerRewardView relies on this when it compares the two.
        DrawRewards(level.points.Select(point => KeyValuePair.Create(point.percent, point.rewardId)), level.exp);
        DrawFinalReward(level.rewardId);
    }

    /// <summary>
    /// The final box may be null. Its status then compares unequal to AVAILABLE, so it is filtered
    /// out before rewardId is read.
    /// </summary>
    protected override List<string> GetAvailableRewards() =>
        [.. rewardViews.Append(finalRewardView).Where(view => view?.status == RewardStatus.AVAILABLE).Select(view => view!.rewardId)];

    protected override void OnMaxExpChanged(int exp)
    {
        base.OnMaxExpChanged(exp);
        m_maxExpField.Text = exp.ToString();
    }

    protected override void OnCurrentDisplayedExpChanged(int exp)
    {
        base.OnCurrentDisplayedExpChanged(exp);
        if (m_gradientTransform == null) return;
        m_gradientTransform.AnchorMin = Vector2.Zero;
        // The right anchor follows the fill: at 0.4 it sits at 40% of the parent's width.
        m_gradientTransform.AnchorMax = new Vector2(fillAmount, 1);
    }

    protected override void OnRewardSettedToAvailable(int place)
    {
        base.OnRewardSettedToAvailable(place);
        var level = m_clickerViewModel.level.CurrentValue;
        // Starting from -1 lets level 0 play its sound; after that 0 >= 0 holds it back until the
        // level rises.
        if (m_lastLevelPlayedSounds.First >= level) return;
        m_firstRewardSound?.Play();
        m_lastLevelPlayedSounds.First = level;
    }

    protected override void OnFinalRewardSettedToAvailable(int place)
    {
        base.OnFinalRewardSettedToAvailable(place);
        var level = m_clickerViewModel.level.CurrentValue;
        if (m_lastLevelPlayedSounds.Final >= level) return;
        m_finalRewardSound?.Play();
        m_lastLevelPlayedSounds.Final = level;
    }

    private void ReadConfigs() => m_levelConfigs = configService.GetConfig<List<ClickerLevelConfig>>(ConfigsNames.CLICKER_LEVELS) ?? [];

    /// <summary>
    /// With 120 confirmed, 5 unsent taps and 3 per tap this gives 120 + 5 * 3 = 135.
    /// </summary>
    private void RefreshExp() =>
        m_currentExp.Value = m_clickerViewModel.currentExp.CurrentValue
            + m_clickerViewModel.unsyncedClickCount.CurrentValue * m_clickerViewModel.expPerClick.CurrentValue;
}
