using Ambervale.Lodestar;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Startup;

public class ApiEventsTests
{
    [Fact]
    public void Opening_waits_for_the_slowest_handler_and_survives_one_that_fails()
    {
        GameLoop.Reset();
        var events = new ApiEvents();
        Assert.True(events.OnMetaOpened().IsCompletedSuccessfully);

        var (quick, slow) = (new TaskCompletionSource(), new TaskCompletionSource());
        events.MetaOpenedAsyncEvent += () => quick.Task;
        events.MetaOpenedAsyncEvent += () => slow.Task;
        var opening = events.OnMetaOpened();
        quick.SetException(new InvalidOperationException("no"));
        Assert.False(opening.IsCompleted);
        slow.SetResult();
        Assert.True(opening.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_handler_that_fails_does_not_reach_the_hub()
    {
        var events = new ApiEvents();
        var heard = 0;
        events.MetaClosedEvent += () => heard++;
        events.MetaClosedEvent += () => throw new InvalidOperationException("host");
        events.OnMetaClosed();
        Assert.Equal(1, heard);
    }
}
