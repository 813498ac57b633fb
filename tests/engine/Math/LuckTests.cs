namespace Quarry.Engine.Tests.Maths;

public sealed class LuckTests
{
    [Fact]
    public void A_seed_repeats_fights_however_much_is_decorated_or_done_beside_them()
    {
        GameLoop.Reset();
        int[] Draw(Action between)
        {
            Luck.Repeat(7);
            return [.. Enumerable.Range(0, 5).Select(_ =>
            {
                between();
                return Luck.Fate.Next();
            })];
        }

        var plain = Draw(() => { });
        Assert.Equal(plain, Draw(() => Luck.Looks.Next()));
        Assert.Equal(plain, Draw(() =>
        {
            var other = new Thread(() => Luck.Fate.Next());
            other.Start();
            other.Join();
        }));
        GameLoop.Reset();
        Assert.NotEqual(plain[0], Luck.Fate.Next());
    }
}
