/*
 * Shows one reward in a cell by handing it to the behaviour for its type and writing the amount
 * beside it. Both Init overloads end in Draw, which runs on after they return, since pictures load
 * asynchronously. Draw switches on a single behaviour, waits for it and then shows the count. If
 * the behaviour reports failure, Draw starts over with the type UNKNOWN. The counter m_drawing
 * ties these runs together, so that only the latest one finishes the cell.
 */
using Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

public enum RewardCountPosition
{
    CENTER,
    LEFT,
    RIGHT,
}

public enum RewardCountPrefix
{
    NONE,
    X_PREFIX,
}

/// <summary>One reward, the same wherever the hub shows it. What can't be drawn as what it is looks like an unknown one.</summary>
public sealed class RewardItem : Component
{
    public const string UNKNOWN = "------------";

    [Authored] private Label m_count = null!;
    [Authored] private string m_defaultFormater = "N0";
    [Authored(Meaning = "How amounts of coins that are worth money are written")] private string m_fiatFormater = "F4";
    [Authored(Meaning = "Currencies")] private BaseRewardItemBehaviour m_baseRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_unknownRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_avatarItemRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_cardItemRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_profileExperienceRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_energyRewardBehaviour = null!;
    [Authored] private BaseRewardItemBehaviour m_expPotRewardBehaviour = null!;
    [Authored] private SceneObject m_isClaimedIcon = null!;
    [Authored] private SceneObject m_nftItem = null!;
    [Authored] private UiGroup m_canvasGroup = null!;

    /// <summary>
    /// Number of the latest drawing; each Draw keeps its own copy and compares the two after
    /// waiting.
    /// </summary>
    private int m_drawing;

    public void Init(
        RewardPosition? position, RewardCountPosition countPosition = RewardCountPosition.CENTER,
        RewardCountPrefix prefix = RewardCountPrefix.NONE, bool isClaimed = false)
    {
        // A null position becomes an unknown type with amount 0, so callers needn't check for it.
        var reward = new RewardEntity
        {
            type = position?.type ?? RewardConstants.UNKNOWN_REWARD_TYPE,
            id = position?.@params?.id ?? "",
            amount = position?.@params?.amount ?? 0,
        };
        Init(reward, countPosition, prefix, isClaimed);
    }

    public void Init(
        RewardEntity reward, RewardCountPosition countPosition = RewardCountPosition.CENTER,
        RewardCountPrefix prefix = RewardCountPrefix.NONE, bool isClaimed = false)
    {
        // A cell may have been destroyed by the time it is called.
        if (!this.IsAlive()) return;
        m_count.Align = countPosition switch
        {
            RewardCountPosition.LEFT => Alignment.Left,
            RewardCountPosition.RIGHT => Alignment.Right,
            _ => Alignment.Center,
        };
        m_isClaimedIcon.SetActive(isClaimed);
        m_nftItem.SetActive(reward.itemModel?.nft != null);
        Draw(reward, prefix == RewardCountPrefix.X_PREFIX ? "x" : "").Forget(this);
    }

    private async Task Draw(RewardEntity reward, string prefix)
    {
        // A cell that shows something else by now takes no more of what was still loading.
        var drawing = ++m_drawing;
        // Hidden until the picture is ready, so the amount of the previous reward isn't seen
        // beside the new one.
        m_count.Object.SetActive(false);
        // An empty reward only turns the cell transparent; its object stays active.
        m_canvasGroup.Alpha = reward.rewardType == RewardType.EMPTY ? 0 : 1;
        var behaviour = GetBehaviour(reward.rewardType);
        foreach (var other in AllBehaviours()) other.Object.SetActive(other == behaviour);
        // Comes after the counter was raised, so a picture still loading for an earlier reward is
        // dropped here too.
        if (reward.rewardType == RewardType.EMPTY) return;
        if (behaviour == m_unknownRewardBehaviour) WarnUnknown(reward);

        var isDrawn = await behaviour.Init(reward);
        // If Init is called for B while A is loading, A holds 1 and the counter is 2, so A stops
        // here and leaves the count to B.
        if (drawing != m_drawing || !this.IsAlive()) return;
        if (!isDrawn)
        {
            WarnUnknown(reward);
            reward.type = UNKNOWN;
            // Ends as long as the unknown behaviour succeeds, as PlainRewardBehaviour does; one
            // that failed would bring the cell back here again and again.
            await Draw(reward, prefix);
            return;
        }
        // With the default formats an amount of 2 is written as 2.0000 for AV_FIAT and as 2
        // otherwise, or x2 with the prefix.
        m_count.Text = prefix + reward.amount.ToString(reward.rewardType == RewardType.AV_FIAT ? m_fiatFormater : m_defaultFormater);
        m_count.Object.SetActive(true);
    }

    private BaseRewardItemBehaviour GetBehaviour(RewardType type) => type switch
    {
        RewardType.AV_FIAT or RewardType.CURRENCY => m_baseRewardBehaviour,
        RewardType.ENERGY => m_energyRewardBehaviour,
        RewardType.PROFILE_EXP => m_profileExperienceRewardBehaviour,
        RewardType.ITEM_AVATAR => m_avatarItemRewardBehaviour,
        RewardType.ITEM_CARD => m_cardItemRewardBehaviour,
        RewardType.EXP_POT => m_expPotRewardBehaviour,
        _ => m_unknownRewardBehaviour,
    };

    /// <summary>
    /// Has to contain each behaviour that GetBehaviour can return: one left out would neither be
    /// switched on nor off by Draw.
    /// </summary>
    private BaseRewardItemBehaviour[] AllBehaviours() =>
    [
        m_baseRewardBehaviour, m_unknownRewardBehaviour, m_avatarItemRewardBehaviour, m_cardItemRewardBehaviour,
        m_profileExperienceRewardBehaviour, m_energyRewardBehaviour, m_expPotRewardBehaviour,
    ];

    private static void WarnUnknown(RewardEntity reward) =>
        LogService.LogWarning($"Cant draw reward item with type {reward.type} {reward.id}\nwill draw unknown reward", nameof(RewardItem));
}
