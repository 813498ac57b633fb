/*
 * Checks which pieces DonorChoice.Choose gives up, and in which order, to reach a needed worth
 * from one fixed wardrobe.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.MVVM.Views.Avatar;

namespace Quarry.Meta.Tests.Screens;

/// <summary>What the button "Fill" at the tailor's gives away, which nobody gets back.</summary>
public sealed class DonorChoiceTests
{
    private static readonly AvatarItemSetupData[] s_wardrobe =
    [
        Piece("coat", "common", 80), Piece("cap", "common", 10), Piece("belt", "common", 20),
        Piece("crown", "epic", 5), Piece("boots", "rare", 50), Piece("kit", "epic", 30, type: "expPot"),
    ];

    /// <summary>
    /// The kit goes first, though epic is not among the allowed rarities. For 60, 30 + 10 + 20 is
    /// just enough. For 150, the coat brings 140, so the boots follow: common goes before rare,
    /// even when worth more. For 1000, all 190 allowed is given and the crown stays.
    /// </summary>
    [Theory]
    [InlineData(25, "kit")]
    [InlineData(60, "kit cap belt")]
    [InlineData(150, "kit cap belt coat boots")]
    [InlineData(1000, "kit cap belt coat boots")]
    public void The_best_pieces_go_last_and_those_of_other_rarities_stay(int need, string given) =>
        Assert.Equal(given, string.Join(' ', DonorChoice.Choose(s_wardrobe, need, ["common", "rare"])));

    private static AvatarItemSetupData Piece(string id, string rarity, int worth, string type = "body") =>
        new(new AvatarItemFullData { m_id = id, m_grantExp = worth, m_itemModel = new ItemModel { cId = id, type = type, rarity = rarity } }, false, true);
}
