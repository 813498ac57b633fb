/*
 * Checks a map that allows equal keys and is read by index, and an enumerator that steps both ways
 * and wraps round at the ends.
 */
using AV.Q4.Client;

namespace Quarry.Toolkit.Tests;

public class CollectionTests
{
    [Fact]
    public void A_multi_map_keeps_equal_names_in_order()
    {
        var map = new MultiMap<string, int>();
        map.Add("a", 1);
        map.Add("b", 2);
        map.Add("a", 3);
        // The remaining entries close up to the indexes 0 and 1, which is why 2 is out of range
        // below.
        map.RemoveAt(1);
        Assert.Equal([new("a", 1), new("a", 3)], Enumerable.Range(0, map.count).Select(i => map[i]));
        Assert.Equal("The given index 2 is out of range.", Assert.Throws<KeyNotFoundException>(() => map[2]).Message);
    }

    [Theory]
    [InlineData("abc", ">>>>", "abca")]
    [InlineData("abc", "<<<<", "cbac")]
    [InlineData("abc", "><r<", "ac-c")]
    [InlineData("", "><", "--")]
    public void A_two_way_enumerator_goes_round_in_both_directions(string source, string moves, string seen)
    {
        var at = source.GetTwoWayEnumerator();
        var found = "";
        foreach (var move in moves)
        {
            if (move == '>') at.MoveNext();
            else if (move == '<') at.MovePrevious();
            else at.Reset();
            // Without a current element the getter throws, noted here as '-'. The moves "><r<"
            // give a, then c by wrapping, nothing after the reset, and c again from the unset
            // state.
            try
            {
                found += at.current;
            }
            catch (NullReferenceException)
            {
                found += '-';
            }
        }
        Assert.Equal(seen, found);
    }
}
