/*
 * Decides whether a box on the clicker's bar is out of reach, ready or already taken. Init
 * subscribes to the unclaimed points, the confirmed experience and the unsent taps, and each
 * change leads through RedrawState to CalculateStatus. There the displayed and the confirmed
 * experience are both turned into percentages and compared with the box's own. A ready box short
 * of the end also moves the tutorial on, if it is waiting for that.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Clicker;

/// <summary>A box on the clicker's bar, at a percentage of the level. The one at its end is larger.</summary>
public sealed class ClickerRewardView : BaseRewardView
{
    private const int MAX_EXP_PERCENT = 100;

    [Authored(Meaning = "The box at the end")] private Sprite m_openLevelBoxSprite = null!;
    [Authored] private Sprite m_closeLevelBoxSprite = null!;
    [Authored(Meaning = "Where the first tutorial wants a tap, once the box is ready")] private SceneObject? m_tutorialIndicator;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private ClickerViewModel m_clickerViewModel = null!;
    private bool m_skippedTutorStep;

    protected override Sprite closedPicture => IsFinal ? m_closeLevelBoxSprite : base.closedPicture;

    protected override Sprite openPicture => IsFinal ? m_openLevelBoxSprite : base.openPicture;

    /// <summary>
    /// Here rewardExp is a percentage, not experience: 25 puts the box at 0.25 of the bar.
    /// </summary>
    protected override float place => Math.Clamp(rewardExp / (float)MAX_EXP_PERCENT, 0, 1);

    private bool IsFinal => rewardExp == MAX_EXP_PERCENT;

    public override void Init(
        int rewardExp, int maxExp, string rewardId, RectTransform? bubbleLimit, ExperienceBlockAnimationHandler animationHandler,
            BaseRewardHolderView rewardHolderView,
        bool needChangePosition = true)
    {
        // Set before base.Init, so that a status worked out during that call finds the view model.
        // The cast requires the holder to be a ClickerRewardHolderView.
        m_clickerViewModel = ((ClickerRewardHolderView)rewardHolderView).clicker;
        base.Init(rewardExp, maxExp, rewardId, bubbleLimit, animationHandler, rewardHolderView, needChangePosition);
        Hold(m_clickerViewModel.unclaimedPointRewards.ObserveCountChanged().Subscribe(_ => RedrawState()));
        // Replacing an element leaves the count as it was, so the subscription above wouldn't
        // notice it.
        Hold(m_clickerViewModel.unclaimedPointRewards.ObserveReplace().Subscribe(_ => RedrawState()));
        Hold(m_clickerViewModel.currentExp.Subscribe(_ => RedrawState()));
        Hold(m_clickerViewModel.unsyncedClickCount.Subscribe(_ => RedrawState()));
    }

    protected override RewardStatus CalculateStatus()
    {
        // Example for the box at 50 with 200 to reach: 110 displayed is 55%, 90 confirmed is 45%,
        // so it is AVAILABLE. Once 110 is confirmed, the unclaimed points decide between AVAILABLE
        // and REWARDED.
        var (displayed, confirmed) = (Percent(rewardHolderView.currentDisplayedExp.CurrentValue),
            Percent(m_clickerViewModel.currentExp.CurrentValue));
        if (displayed < rewardExp) return RewardStatus.UNAVAILABLE;
        // Reached by taps that the server hasn't heard of: collecting tells it first.
        if (displayed > confirmed && confirmed < rewardExp) return RewardStatus.AVAILABLE;
        // The last box isn't looked up among the points; the state of the level stands for it.
        var waits = IsFinal ? m_clickerViewModel.levelState.CurrentValue == ClickerLevelState.AVAILABLE
            : m_clickerViewModel.unclaimedPointRewards.Contains(rewardExp);
        return waits ? RewardStatus.AVAILABLE : RewardStatus.REWARDED;
    }

    protected override void RedrawState()
    {
        base.RedrawState();
        m_tutorialIndicator?.SetActive(status == RewardStatus.AVAILABLE);
        if (status == RewardStatus.AVAILABLE && !IsFinal) SkipTutorStep();
    }

    /// <summary>The tutorial was waiting for the first box that can be opened.</summary>
    private void SkipTutorStep()
    {
        const string tutorial = TutorialConstants.CLICKER_TUTORIAL_ID;
        if (m_skippedTutorStep || m_tutorialViewModel.IsFinished(tutorial)
            || !m_tutorialViewModel.IsAt(tutorial, TutorialConstants.CLICKER_WAIT_CHECKPOINT_REWARD))
            return;
        // Taps count twice while the server's answer about them is taken over, so only what it has confirmed is a box.
        if (!m_clickerViewModel.unclaimedPointRewards.Contains(rewardExp))
        {
            // Leaves the flag unset, so a later redraw tries again when the point has been
            // confirmed.
            m_clickerViewModel.syncCommand.Execute();
            return;
        }
        // Set before the command runs, so that a redraw it causes can't execute the step twice.
        m_skippedTutorStep = true;
        m_tutorialViewModel.executeTutorialAction.Execute((tutorial, TutorialConstants.DEFAULT_CLIENT_STEP));
    }

    /// <summary>
    /// Multiplies as long, since exp * 100 overflows an int above 21,474,836. The division rounds
    /// down: 199 of 200 is 99, so the last box waits for the full amount. A maximum of 0 gives 0.
    /// </summary>
    private int Percent(int exp) => maxExp == 0 ? 0 : (int)((long)exp * MAX_EXP_PERCENT / maxExp);
}
