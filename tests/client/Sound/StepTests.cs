using AV.Q4.Client;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace Quarry.Client.Tests.Sound;

public class StepTests
{
    [Theory]
    [InlineData("0 0.6 0.7 0.55 0.4 0.6", "1 5")]
    [InlineData("0.2 0.6 0.7 0.55 0.4 0.6", "5")]
    [InlineData("0 0.6 0.52 0.6", "1")]
    [InlineData("0 0.6 0.5 0.6", "1 3")]
    public void Each_rise_of_the_curve_is_one_step(string curve, string steps)
    {
        var counter = new StepCounter();
        var heard = curve.Split(' ').Select(float.Parse).Select((value, frame) => (Frame: frame, IsStep: counter.IsStep(value)));
        Assert.Equal(steps, string.Join(" ", heard.Where(h => h.IsStep).Select(h => h.Frame)));
    }

    [Fact]
    public void The_player_is_heard_walking_and_not_standing()
    {
        var yard = new Yard();
        SoundEvents.LoadMasterBank("SFX/Master.bytes");
        yard.Run(0.5f);
        Assert.Equal(0, CountSteps(yard));
        InputFeed.SetKey(Key.W, true);
        Assert.InRange(CountSteps(yard), 2, 8);
        Assert.Empty(yard.Complaints);
    }

    private static int CountSteps(Yard yard)
    {
        var (steps, before) = (0, 0);
        yard.Run(1.5f, () =>
        {
            var now = SoundEvents.PlayingCount;
            if (now > before) steps++;
            before = now;
        });
        return steps;
    }
}
