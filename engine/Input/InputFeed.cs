/*
 * Collects input between frames and hands it over as one snapshot. Key changes, typed text and
 * wheel notches are events that pile up until Take empties them. Fingers, pointer and stick are
 * states that last until changed, so a held finger is in each snapshot until Lift or Reset removes
 * it.
 */
using System.Numerics;
using System.Text;

namespace Quarry.Engine;

/// <summary>Where devices and scripts tell what is pressed; <see cref="Input"/> takes it over once a frame.</summary>
public static class InputFeed
{
    private static readonly List<(Key, bool)> s_keys = [];
    private static readonly List<(Key, bool)> s_keysTaken = [];
    /// <summary>
    /// Sorted, so that fingers landing in the same frame are walked from the lowest number up.
    /// </summary>
    private static readonly SortedDictionary<int, Vector2> s_fingers = [];
    private static readonly StringBuilder s_text = new();
    private static Vector2 s_pointer;
    private static Vector2 s_stick;
    private static float s_wheel;

    public static void SetKey(Key key, bool down) => s_keys.Add((key, down));

    public static void Type(string text) => s_text.Append(text);

    public static void Scroll(float notches) => s_wheel += notches;

    public static void MovePointer(Vector2 position) => s_pointer = position;

    public static void MoveStick(Vector2 stick) => s_stick = stick;

    /// <summary>Puts a finger down or moves it. Positions are in units of the virtual screen.</summary>
    public static void Touch(int finger, Vector2 position) => s_fingers[finger] = position;

    public static void Lift(int finger) => s_fingers.Remove(finger);

    internal static void Reset()
    {
        // Called only to discard the waiting events; the lasting states are cleared separately
        // below.
        Take();
        s_fingers.Clear();
        s_pointer = s_stick = default;
    }

    internal static Snapshot Take()
    {
        // The snapshot shares this list and s_fingers instead of copying them, so its keys hold
        // good only until the next Take.
        s_keysTaken.Clear();
        s_keysTaken.AddRange(s_keys);
        s_keys.Clear();
        var text = s_text.Length == 0 ? "" : s_text.ToString();
        s_text.Clear();
        var wheel = s_wheel;
        s_wheel = 0;
        return new Snapshot(s_keysTaken, s_fingers, s_pointer, s_stick, wheel, text);
    }

    internal readonly record struct Snapshot(
        List<(Key Key, bool Down)> Keys, SortedDictionary<int, Vector2> Fingers, Vector2 Pointer, Vector2 Stick, float Wheel, string Text);
}
