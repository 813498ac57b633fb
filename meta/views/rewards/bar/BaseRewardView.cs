using System.Numerics;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.RewardBubbleView;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;

/// <summary>A reward box on a bar: closed, ready to be taken, or open. Holding it shows what is inside.</summary>
public abstract class BaseRewardView : Component
{
    [Authored(Meaning = "Shines while the reward can be taken")] private Image m_blurImage = null!;
    [Authored] private Image m_iconImage = null!;
    [Authored] private Sprite m_closeBoxSprite = null!;
    [Authored] private Sprite m_openBoxSprite = null!;
    [Authored] private Label m_expText = null!;
    [Authored] private Button m_claimButton = null!;
    [Authored] private LongClickButton m_longClickButton = null!;
    [Authored] private Animator m_rewardAnimator = null!;
    [Authored] private Animator m_buttonAnimator = null!;
    [Authored] private BubbleRewardView m_bubbleRewardView = null!;

    private string? m_lastTrigger;
    private bool m_needChangePosition;

    /// <summary>Tells the box's place when its reward can be taken from now on.</summary>
    public event Action<int>? onRewardSettedToAvailable;

    public RewardStatus status { get; protected set; }

    public string rewardId { get; private set; } = "";

    /// <summary>Where on the bar it stands.</summary>
    protected int rewardExp { get; private set; }

    /// <summary>The bar's maximum.</summary>
    protected int maxExp { get; private set; }

    protected BaseRewardHolderView rewardHolderView { get; private set; } = null!;

    protected virtual Sprite closedPicture => m_closeBoxSprite;

    protected virtual Sprite openPicture => m_openBoxSprite;

    /// <summary>How much of the bar lies before the box, 0 to 1.</summary>
    protected virtual float place => maxExp == 0 ? 0 : Math.Clamp((float)rewardExp / maxExp, 0, 1);

    public virtual void Init(
        int rewardExp, int maxExp, string rewardId, RectTransform? bubbleLimit, ExperienceBlockAnimationHandler animationHandler,
            BaseRewardHolderView rewardHolderView,
        bool needChangePosition = true)
    {
        (this.rewardExp, this.maxExp, this.rewardId, this.rewardHolderView, m_needChangePosition) =
            (rewardExp, maxExp, rewardId, rewardHolderView, needChangePosition);
        status = CalculateStatus();
        m_expText.Text = rewardExp.ToString();
        m_bubbleRewardView.Init(rewardId, ServiceLocator.Get<IConfigService>(), ServiceLocator.Get<IFetchService>(),
            status == RewardStatus.REWARDED, bubbleLimit);
        animationHandler.m_animationBegin.Add(StartAnimation);
        m_claimButton.Clicked.Add(Claim);
        m_longClickButton.onLongClick.Add(() => ChangeRewardBubbleVisibility(true));
        m_longClickButton.onLongClickFinished.Add(() => ChangeRewardBubbleVisibility(false));
        Hold(rewardHolderView.currentDisplayedExp.Subscribe(_ => RedrawState()));
        ChangePosition();
    }

    protected abstract RewardStatus CalculateStatus();

    protected override void OnEnable()
    {
        if (m_lastTrigger != null) m_rewardAnimator.SetTrigger(m_lastTrigger);
    }

    protected override void OnUpdate() => ChangePosition();

    protected virtual void RedrawState()
    {
        var before = status;
        status = CalculateStatus();
        // Keys would otherwise go past every box of the bar, and Space would go on pressing an empty one.
        m_claimButton.TakesFocus = status == RewardStatus.AVAILABLE;
        m_blurImage.Enabled = status == RewardStatus.AVAILABLE;
        m_iconImage.Sprite = status == RewardStatus.REWARDED ? openPicture : closedPicture;
        if (status == RewardStatus.AVAILABLE && before != status) onRewardSettedToAvailable?.Invoke(rewardExp);
    }

    private void Claim()
    {
        // The player has only looked at what is in the box.
        if (m_longClickButton.wasHeld) return;
        RedrawState();
        if (status != RewardStatus.AVAILABLE) return;
        m_buttonAnimator.SetTrigger(RewardTriggers.Clicked);
        rewardHolderView.ClaimAction();
    }

    private void StartAnimation()
    {
        if (!this.IsAlive()) return;
        m_lastTrigger = status == RewardStatus.AVAILABLE ? RewardTriggers.Ready : RewardTriggers.Idle;
        m_rewardAnimator.SetTrigger(m_lastTrigger);
    }

    /// <summary>A box that has its own place stands in the middle of it.</summary>
    private void ChangePosition()
    {
        if (Transform is not RectTransform { Parent: RectTransform bar } rect) return;
        rect.Pivot = new Vector2(0.5f);
        rect.AnchoredPosition = new Vector2((m_needChangePosition ? place : 0.5f) * Math.Abs(bar.Width), 0);
    }

    private void ChangeRewardBubbleVisibility(bool isShown)
    {
        m_bubbleRewardView.SetClaimedStatus(status == RewardStatus.REWARDED);
        m_bubbleRewardView.SetVisibility(isShown);
    }
}
