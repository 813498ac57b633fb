using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;

/// <summary>
/// A bar of experience with reward boxes along it, and perhaps one at its end. What it shows counts up to what the player has.
/// Where that comes from, and how rewards are taken, is the business of the bar at hand.
/// </summary>
public abstract partial class BaseRewardHolderView : Component
{
    [Authored(Meaning = "Parent of the boxes, as wide as the bar")] private RectTransform m_rewardHolder = null!;
    [Authored(Meaning = "Parent of the box at the end, where the bar has one")] private RectTransform? m_finalRewardHolder;
    [Authored(Meaning = "Reward bubbles stay inside")] private RectTransform? m_bubbleLimitTransform;
    [Authored(Meaning = "A BaseRewardView")] private SceneObject m_baseRewardPrefab = null!;
    [Authored] private ExperienceBlockAnimationHandler m_experienceBlockAnimationHandler = null!;
    [Authored] private Animator m_experienceBlockAnimator = null!;

    private readonly List<BaseRewardView> m_rewardViews = [];
    private BaseRewardView? m_finalRewardView;
    private string m_lastTrigger = RewardTriggers.Idle;

    protected IReadOnlyList<BaseRewardView> rewardViews => m_rewardViews;

    protected BaseRewardView? finalRewardView => m_finalRewardView;

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    protected static PopupViewModel popupViewModel => ServiceLocator.Get<PopupViewModel>();

    protected static ProfileViewModel profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    /// <summary>Takes what can be taken.</summary>
    public abstract void ClaimAction();

    /// <summary>Calls the drawing below with what is on the bar now.</summary>
    protected abstract void DrawRewards();

    /// <summary>Ids of the rewards that can be taken.</summary>
    protected abstract List<string> GetAvailableRewards();

    protected override void OnWake()
    {
        SetupValues();
        Hold(configService.onConfigsUpdated.Subscribe(_ => DrawRewards()));
        DrawRewards();
    }

    protected override void OnEnable()
    {
        SetBlockTrigger(m_lastTrigger);
        DrawRewards();
    }

    /// <param name="rewards">Places on the bar with the ids of their rewards.</param>
    protected void DrawRewards(IEnumerable<KeyValuePair<int, string>> rewards, int maximum)
    {
        m_experienceBlockAnimationHandler.m_animationBegin.RemoveAll();
        m_maxExp.Value = maximum;
        DestroyChildren(m_rewardHolder);
        m_rewardViews.Clear();
        foreach (var (place, id) in rewards)
        {
            var view = CreateReward(m_rewardHolder, place, id, needChangePosition: true);
            view.onRewardSettedToAvailable += OnRewardSettedToAvailable;
            m_rewardViews.Add(view);
        }
        if (m_rewardViews.Exists(view => view.status == RewardStatus.AVAILABLE)) SetBlockTrigger(RewardTriggers.Ready);
    }

    protected void DrawFinalReward(string? rewardId)
    {
        if (m_finalRewardHolder == null) return;
        DestroyChildren(m_finalRewardHolder);
        m_finalRewardView = null;
        if (string.IsNullOrEmpty(rewardId)) return;
        m_finalRewardView = CreateReward(m_finalRewardHolder, 100, rewardId, needChangePosition: false);
        m_finalRewardView.onRewardSettedToAvailable += OnFinalRewardSettedToAvailable;
        if (m_finalRewardView.status == RewardStatus.AVAILABLE) SetBlockTrigger(RewardTriggers.Ready);
    }

    /// <summary>A popup that is open already shows the new reward, too.</summary>
    protected virtual void OnRewardSettedToAvailable(int place) => RefreshRewardPopup();

    protected virtual void OnFinalRewardSettedToAvailable(int place) => RefreshRewardPopup();

    /// <summary>What the rewards consist of; where chance decides, its first possibility.</summary>
    protected List<RewardPosition> GetRewards(IEnumerable<string> rewardIds) =>
        [.. rewardIds.SelectMany(id => configService.FindRewardPositions(id, nameof(BaseRewardView)) ?? [])];

    private static void DestroyChildren(Transform parent)
    {
        foreach (var child in parent.Object.Children.ToList()) child.Object.Destroy();
    }

    private BaseRewardView CreateReward(RectTransform parent, int place, string rewardId, bool needChangePosition)
    {
        var view = m_baseRewardPrefab.Clone(parent).GetComponent<BaseRewardView>()!;
        view.Init(place, m_maxExp.Value, rewardId, m_bubbleLimitTransform, m_experienceBlockAnimationHandler, this, needChangePosition);
        return view;
    }

    private void RefreshRewardPopup() =>
        popupViewModel.changeRewardPopupData.Execute(new RewardPopupData { m_owner = this, m_rewardPositions = GetRewards(GetAvailableRewards()) });

    private void SetBlockTrigger(string trigger)
    {
        m_lastTrigger = trigger;
        m_experienceBlockAnimator.SetTrigger(trigger);
    }
}
