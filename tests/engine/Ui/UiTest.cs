/*
 * Gives UI tests a fresh game loop, a window of fixed size and a root canvas, built in that order
 * before each test. The input helpers feed an event into InputFeed and then run a frame, so that
 * the UI has handled it when they return.
 */
using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

/// <summary>A 1920 × 1080 screen with one canvas, and fingers to touch it.</summary>
public abstract class UiTest
{
    protected UiTest()
    {
        GameLoop.Reset();
        Screen.SetWindowSize(1920, 1080);
        UiSystem.Register();
        Canvas = Add<Canvas>("Canvas", null);
    }

    protected Canvas Canvas { get; }

    protected static T Add<T>(string name, Component? parent, Vector2 size = default, Vector2 at = default)
        where T : Component, new()
    {
        var rect = new RectTransform();
        var made = new SceneObject(name, parent?.Transform, rect);
        // Anchors the object at its parent's centre, so the default position puts it in the
        // middle.
        rect.Pin(new Vector2(0.5f), size, at);
        return made.AddComponent<T>();
    }

    protected static void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++) GameLoop.RunFrame(1 / 60f);
    }

    protected static void Touch(float x, float y, int finger = 0)
    {
        // Finger 0 also moves the pointer; other fingers only touch.
        if (finger == 0) InputFeed.MovePointer(new Vector2(x, y));
        InputFeed.Touch(finger, new Vector2(x, y));
        Frame();
    }

    protected static void Lift(int finger = 0)
    {
        InputFeed.Lift(finger);
        Frame();
    }

    protected static void Press(params Key[] keys)
    {
        foreach (var key in keys) InputFeed.SetKey(key, true);
        Frame();
        // Releases in reverse order, so a modifier named first is still held when the key after it
        // goes up.
        foreach (var key in keys.Reverse()) InputFeed.SetKey(key, false);
        Frame();
    }

    protected static void Write(string text)
    {
        InputFeed.Type(text);
        Frame();
    }
}
