/*
 * Checks that the cache evicts the entry unused for longest, keeps its values newest first and
 * reports its changes.
 */
using Ambervale.Lodestar.Services.Content;

namespace Quarry.Meta.Tests.Content;

public class LruCacheTests
{
    [Fact]
    public void What_nobody_asked_for_the_longest_has_to_go()
    {
        var cache = new LruCache<string, int>(2);
        var changes = 0;
        cache.onCacheChanged += () => changes++;
        cache.Add("a", 1);
        cache.Add("b", 2);
        // The hit moves a in front of b, so adding c pushes out b.
        Assert.True(cache.TryGet("a", out var value) && value == 1);
        cache.Add("c", 3);
        Assert.Equal(["c", "a"], cache.values.Select(v => v.Key));
        // Four calls have made five changes, so one call can report more than once.
        Assert.Equal(5, changes);
        cache.Add("a", 4);
        cache.Remove("c");
        Assert.Equal([new("a", 4)], cache.values);
        Assert.Equal(6, changes);
    }

    [Fact]
    public void A_stored_list_keeps_its_order()
    {
        var cache = new LruCache<string, int>(2, [new("a", 1), new("b", 2), new("c", 3)]);
        // A stored list is newest first, so the surplus is cut from its end.
        Assert.Equal(["a", "b"], cache.values.Select(v => v.Key));
    }
}
