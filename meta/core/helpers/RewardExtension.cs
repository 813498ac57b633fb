/*
 * Groups rewards by id and sums their amounts, for reward positions and for reward entities alike;
 * groups keep the order in which their ids first appear, and the first of each group lends its
 * type.
 */
namespace Ambervale.Lodestar.Helpers;

/// <summary>Makes one line of rewards that bring the same thing.</summary>
public static class RewardExtension
{
    /// <summary>
    /// Positions without params share the null id and so become one line; a missing amount counts
    /// as 0.
    /// </summary>
    public static List<RewardPosition> MergeRewards(this IEnumerable<RewardPosition> rewards) =>
    [
        .. rewards.GroupBy(r => r.@params?.id).Select(same => new RewardPosition
        {
            type = same.First().type,
            weight = same.First().weight,
            @params = new RewardPositionParams { id = same.Key, amount = same.Sum(r => r.@params?.amount ?? 0) },
        }),
    ];

    public static List<RewardEntity> MergeRewards(this IEnumerable<RewardEntity> rewards) =>
        [.. rewards.GroupBy(r => r.id).Select(same => new RewardEntity { type = same.First().type, id = same.Key,
            amount = same.Sum(r => r.amount) })];
}
