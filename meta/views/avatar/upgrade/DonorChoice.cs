namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Chooses what to use up for an item's next level: potions first, then the least valuable.</summary>
internal static class DonorChoice
{
    /// <param name="need">Experience still missing.</param>
    /// <param name="rarities">Which items may go, in this order.</param>
    public static List<string> Choose(IEnumerable<AvatarItemSetupData> offered, int need, IEnumerable<string> rarities)
    {
        var (groups, chosen) = (offered.ToList(), new List<string>());
        Take(groups.Where(g => g.m_bodyPart == BodyPart.EXP_POT));
        foreach (var rarity in rarities) Take(groups.Where(g => g.m_bodyPart != BodyPart.EXP_POT && g.m_rarity == rarity));
        return chosen;

        void Take(IEnumerable<AvatarItemSetupData> from)
        {
            foreach (var item in from.OrderBy(g => g.m_items[0].m_grantExp).SelectMany(g => g.m_items).Where(i => !i.m_isDonor))
            {
                if (need < 1) return;
                chosen.Add(item.m_id);
                need -= item.m_grantExp;
            }
        }
    }
}
