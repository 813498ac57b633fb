/*
 * Fills a bubble with one row for each position of a reward, then shows or hides it on request.
 * Init has to succeed first: two flags record the outcome, and IsReady checks them before the
 * bubble is shown or its rows are marked as claimed. Each showing also starts KeepInside, which
 * shifts the bubble sideways into the limit.
 */
using System.Numerics;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.RewardBubbleView;

/// <summary>Shows what a reward consists of while the player holds a finger on its box, and stays on the screen.</summary>
public sealed class BubbleRewardView : Component
{
    private const string LOG_SENDER = nameof(BubbleRewardView);

    [Authored] private SceneObject m_bubbleObj = null!;
    [Authored] private RectTransform m_bubbleTransform = null!;
    [Authored(Meaning = "Parent of the rows")] private RectTransform m_rewardPositionsHolder = null!;
    [Authored(Meaning = "A BubbleRewardPositionView")] private SceneObject m_positionPref = null!;

    private readonly List<BubbleRewardPositionView> m_positionViews = [];
    private RectTransform? m_limitTransform;
    private bool m_isInitedWithErrors;
    private bool m_isInited;

    /// <param name="limit">The bubble doesn't leave it to the left or right.</param>
    public void Init(string rewardId, IConfigService configs, IFetchService fetchService, bool isCompleted = false,
        RectTransform? limit = null, bool needClear = false)
    {
        // Without needClear the new rows are added to those of an earlier Init.
        if (needClear) Clear();
        var positions = configs.FindRewardPositions(rewardId, LOG_SENDER);
        m_isInitedWithErrors = positions == null;
        if (positions == null) return;
        m_limitTransform = limit;
        foreach (var position in positions)
        {
            var view = m_positionPref.Clone(m_rewardPositionsHolder).GetComponent<BubbleRewardPositionView>()!;
            view.InitReward(rewardId, position, isCompleted);
            m_positionViews.Add(view);
        }
        // Hiding skips the IsReady check, so this works before m_isInited is set.
        SetVisibility(false);
        m_isInited = true;
    }

    public void SetClaimedStatus(bool isClaimed)
    {
        if (IsReady("set claimed status")) m_positionViews.ForEach(view => view.SetRewardCompleteStatus(isClaimed));
    }

    public void SetVisibility(bool isShown)
    {
        if (isShown && !IsReady("set visibility")) return;
        m_bubbleObj.SetActive(isShown);
        if (isShown) KeepInside().Forget(this);
    }

    private void Clear()
    {
        // Copied to a list first, so that destroying rows can't disturb the loop. It empties the
        // whole holder, including children that m_positionViews doesn't know.
        foreach (var row in m_rewardPositionsHolder.Object.Children.ToList()) row.Object.Destroy();
        m_positionViews.Clear();
    }

    private bool IsReady(string wish)
    {
        if (m_isInited && !m_isInitedWithErrors) return true;
        LogService.LogError($"Cant {wish} because bubble inited with errors or not inited yet", LOG_SENDER);
        return false;
    }

    private async Task KeepInside()
    {
        // Measured a frame after activation, to give the rows time to be laid out.
        await Wait.Frame(this);
        if (m_limitTransform == null) return;
        // Starts from the middle again, or the pushes of earlier showings would add up.
        m_bubbleTransform.AnchoredPosition = m_bubbleTransform.AnchoredPosition with { X = 0 };
        var bubble = m_bubbleTransform.WorldRect;
        var left = m_limitTransform.InverseTransformPoint(new Vector3(bubble.Min, 0)).X;
        var right = m_limitTransform.InverseTransformPoint(new Vector3(bubble.Max, 0)).X;
        // Comparing with plus and minus half the width takes the limit's local origin to be at its
        // centre.
        var limit = m_limitTransform.Width / 2;
        // With a width of 400 the edges are -200 and 200: a left side at -230 is pushed by 30, a
        // right side at 250 by -50. If both stick out, the left one wins.
        var push = left < -limit ? -limit - left : right > limit ? limit - right : 0;
        m_bubbleTransform.AnchoredPosition += new Vector2(push, 0);
    }
}
