/*
 * Pins down text conversions whose results have to match what others write or compute: digests and
 * salted texts, version ranges, and the keys of enum values. The expected values are literals, so
 * a change in a helper shows here even if the helper still agrees with itself.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;

namespace Quarry.Meta.Tests.Core;

/// <summary>Texts that servers and configs understand.</summary>
public class TextTests
{
    [Fact]
    public void Digests_are_those_that_the_servers_expect()
    {
        Assert.Equal("BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD", "abc".GetHash());
        Assert.Equal(28, "".Salt().Length);
        // The text is placed between 16 fixed characters in front and 12 behind.
        Assert.Equal("mvoK~58!)%+r-631secret73ruk%!48be5", "secret".Salt());
        Assert.Equal("120.p1.5", "p1".Salt(clicks: 5, totalClicks: 120));
    }

    [Theory]
    [InlineData("1.2.3.4", "1.2.3.4-1.2.3.4", true)]
    [InlineData("1.2.3.4", " 1.0.0.0 - 1.2.3.4 ", true)]
    [InlineData("1.2.99.1", "1.0.0.0-1.2.x.0", true)]
    [InlineData("1.2.99.1", "1.0.0.0-1.2.*.abc", true)]
    [InlineData("1.3.0.0", "1.0.0.0-1.2.X.0", false)]
    [InlineData("1.2.0.0", "1.0.0.0-1.2.x", false)]
    [InlineData("1.5.0.0", "2.0.0.0-1.0.0.0", false)]
    [InlineData("1.5.0.0", "1.x.0.0-2.0.0.0", false)]
    [InlineData("1.5.0.0", "-1.0.0.0", false)]
    [InlineData("1.5.0.0", "1.0.0.0-", false)]
    [InlineData("1.5.0", "1.0.0.0-2.0.0.0", false)]
    [InlineData("1.5.-1.0", "1.0.0.0-2.0.0.0", false)]
    [InlineData(null, "1.0.0.0-2.0.0.0", false)]
    public void A_version_lies_in_a_range(string? version, string range, bool expected)
    {
        Assert.Equal(expected, VersionRangeMatcher.IsVersionInRange(version, range));
        // An unreadable range is passed over and must not keep the next one from being tried.
        Assert.Equal(expected, VersionRangeMatcher.IsVersionInAnyRange(version, ["no range", range]));
    }

    [Fact]
    public void Keys_lead_there_and_back()
    {
        Assert.All(Enum.GetValues<GachaType>().Where(g => g != GachaType.NONE), g => Assert.Equal(g, g.GetGachaKey().GetGachaType()));
        Assert.All(Enum.GetValues<BodyPart>().Where(p => p != BodyPart.HEAD), p => Assert.Equal(p, p.ConvertToString().GetBodyPart()));
        Assert.Equal("unknown", BodyPart.HEAD.ConvertToString());
        Assert.Equal(GachaType.EVENT, "event_winter".GetGachaType());
        Assert.Equal(GachaType.NONE, "Regular".GetGachaType());
        Assert.Equal(MergeTypeCondition.SAMECOLLECTION, "sameCollection".GetMergeTypeCondition());
        // Enum parsing in .NET accepts digits as a value, so a number without a member has to be
        // caught separately.
        Assert.Equal(MergeTypeCondition.UNKNOWN, "9".GetMergeTypeCondition());
    }
}
