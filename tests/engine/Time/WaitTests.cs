using System.Collections;

namespace Quarry.Engine.Tests.Timing;

public class WaitTests
{
    public WaitTests() => GameLoop.Reset();

    private sealed class Plain : Component;

    [Fact]
    public void Game_time_stands_still_at_scale_0_while_real_time_and_frames_go_on()
    {
        Time.Scale = 0;
        var game = Wait.Seconds(0.05);
        var real = Wait.RealSeconds(0.05);
        for (var i = 0; i < 10; i++) GameLoop.RunFrame(0.01f);
        Assert.True(real.IsCompleted);
        Assert.False(game.IsCompleted);
        Time.Scale = 1;
        for (var i = 0; i < 10; i++) GameLoop.RunFrame(0.01f);
        Assert.True(game.IsCompleted);
    }

    [Fact]
    public async Task A_wait_ends_by_cancellation_when_its_owner_is_destroyed()
    {
        var owner = new SceneObject("owner").AddComponent<Plain>();
        Task[] waits = [Wait.Until(() => false, owner), Wait.Seconds(9, owner), Wait.RealSeconds(9, owner)];
        owner.Object.Destroy();
        GameLoop.RunFrame(0.01f);
        foreach (var wait in waits) await Assert.ThrowsAnyAsync<OperationCanceledException>(() => wait);
    }

    [Fact]
    public void Routines_run_their_first_step_at_once_and_stop_with_their_object()
    {
        var owner = new SceneObject("owner").AddComponent<Plain>();
        var steps = 0;
        owner.StartRoutine(Count());
        Assert.Equal(1, steps);
        GameLoop.RunFrame(0.01f);
        Assert.Equal(2, steps);
        owner.Object.SetActive(false);
        owner.Object.SetActive(true);
        GameLoop.RunFrame(0.01f);
        Assert.Equal(2, steps);

        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
    }

    [Fact]
    public void A_long_frame_counts_as_a_tenth_of_a_second()
    {
        GameLoop.RunFrame(5);
        Assert.Equal(0.1, Time.Now, 3);
        GameLoop.RunFrame(float.NaN);
        Assert.Equal(0.1, Time.Now, 3);
    }
}
