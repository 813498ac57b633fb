using System.Numerics;

namespace Quarry.Engine.Tests.Inputs;

public class InputTests
{
    public InputTests() => GameLoop.Reset();

    [Fact]
    public void A_finger_begins_moves_and_ends_each_for_one_frame_to_see()
    {
        InputFeed.Touch(0, new Vector2(10, 10));
        GameLoop.RunFrame(0.01f);
        Assert.Equal(TouchPhase.Began, Input.Touches.Single().Phase);
        InputFeed.Touch(0, new Vector2(14, 10));
        GameLoop.RunFrame(0.01f);
        Assert.Equal((TouchPhase.Moved, new Vector2(4, 0)), (Input.Touches.Single().Phase, Input.Touches.Single().Delta));
        InputFeed.Lift(0);
        GameLoop.RunFrame(0.01f);
        Assert.Equal(TouchPhase.Ended, Input.Touches.Single().Phase);
        GameLoop.RunFrame(0.01f);
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_key_pressed_and_released_between_two_frames_is_still_seen()
    {
        InputFeed.SetKey(Key.Escape, true);
        InputFeed.SetKey(Key.Escape, false);
        GameLoop.RunFrame(0.01f);
        Assert.True(Input.WentDown(Key.Escape));
        Assert.False(Input.IsHeld(Key.Escape));
        GameLoop.RunFrame(0.01f);
        Assert.False(Input.WentDown(Key.Escape));
    }

    [Fact]
    public void The_portrait_screen_stands_centred_in_a_wide_window()
    {
        Screen.SetWindowSize(1920, 960);
        Screen.Orientation = ScreenOrientation.Portrait;
        Assert.Equal(new Vector2(1080, 1920), Screen.Size);
        Assert.Equal(new Rect(690, 0, 540, 960), Screen.Viewport);
        Assert.Equal(new Vector2(540, 960), Screen.FromWindow(new Vector2(960, 480)));
    }
}
