/*
 * Connects the interface's parts to value parsing, the phases of a frame and the overlay, and
 * clears the state of those parts on Reset.
 */
namespace Quarry.Engine.Ui;

/// <summary>Runs the interface in each frame: pointer events at its beginning, layout and drawing at its end.</summary>
public static class UiSystem
{
    public static void Register()
    {
        RectText.Register();
        Theme.Register();
        Sprite.Register();
        ValueParser.Register(Margins.Parse);
        // Each call adds the handler again: after a second Register, one change of the screen
        // would run FitAll twice.
        Screen.Changed += Canvas.FitAll;
        GameLoop.Register(FramePhase.Input, static () =>
        {
            // Pointers go first, so Focus is updated after this frame's pointer events.
            Pointers.Update();
            Focus.Update();
        });
        GameLoop.Register(FramePhase.Timers, Tweens.Run);
        GameLoop.Register(FramePhase.Layout, Layout.Settle);
        Drawing.Graphics.AddOverlay(UiDrawing.DrawScreen);
    }

    internal static void Reset()
    {
        Layout.Reset();
        Canvas.Reset();
        Hole.Reset();
        Atlas.Reset();
        UiDrawing.Reset();
        Pointers.Reset();
        Focus.Reset();
        Shortcut.Reset();
        Tweens.Reset();
        Control.CommonSound = null;
    }
}
