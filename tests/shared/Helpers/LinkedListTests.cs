/*
 * Checks two extensions of LinkedList: removal of the nodes that meet a condition, and a walk
 * whose callback may itself change the list.
 */
using AV.Q4.Shared.Extension;

namespace Quarry.Shared.Tests.Helpers;

public class LinkedListTests
{
    [Theory]
    [InlineData("bd", "ac")]
    [InlineData("abcd", "")]
    [InlineData("", "abcd")]
    public void What_meets_the_condition_goes_and_the_rest_keeps_its_order(string unwanted, string left)
    {
        var list = new LinkedList<char>("abcd");
        list.RemoveAll(unwanted.Contains);
        Assert.Equal(left, string.Concat(list));
    }

    /// <summary>While "b" is called, it removes some letters and adds others.</summary>
    [Theory]
    [InlineData("b", "", "abcd")]
    [InlineData("ab", "", "abcd")]
    [InlineData("bc", "", "abd")]
    [InlineData("abcd", "", "ab")]
    [InlineData("abcd", "e", "abe")]
    [InlineData("", "e", "abcde")]
    [InlineData("b", "b", "abcdb")]
    public void Whoever_comes_or_goes_during_a_walk_costs_nobody_his_turn(string leaving, string joining, string expected)
    {
        var list = new LinkedList<char>("abcd");
        var called = "";
        list.Walk(letter =>
        {
            called += letter;
            if (letter != 'b') return;
            // With "bc" leaving, this takes away both the node being visited and the one due next,
            // and the walk still has to go on to 'd'.
            list.RemoveAll(leaving.Contains);
            // In the row "b", "b" the added letter replaces itself again when its turn comes, yet
            // the walk is expected to end there.
            foreach (var added in joining) list.AddLast(added);
        });
        Assert.Equal(expected, called);
    }
}
