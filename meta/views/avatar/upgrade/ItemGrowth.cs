namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>How far an item is, or would be with some more experience.</summary>
/// <param name="Exp">Since it reached its level.</param>
/// <param name="Required">For the next level.</param>
internal readonly record struct ItemGrowth(int Level, int Exp, int Required, bool IsHighest)
{
    public float Share => IsHighest ? 1 : (float)Exp / Required;

    /// <param name="granted">What it gets on top of what it has.</param>
    public static ItemGrowth Of(ItemModel item, int granted, AvatarAppearanceItemsSettingsConfig settings)
    {
        var (level, exp) = (item.level ?? 1, (item.exp ?? 0) + granted);
        for (; level < settings.maxLevel && exp >= FindRequired(level); level++) exp -= FindRequired(level);
        return new ItemGrowth(level, exp, FindRequired(level), level >= settings.maxLevel);

        int FindRequired(int from)
        {
            var next = Math.Min(from + 1, settings.maxLevel);
            return Math.Max(1, settings.merge.GetValueOrDefault(item.rarity)?.GetValueOrDefault(next)?.requiredExp ?? 1);
        }
    }
}
