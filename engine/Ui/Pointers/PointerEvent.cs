using System.Numerics;

namespace Quarry.Engine.Ui;

[Flags]
public enum PointerKinds
{
    None = 0,
    Down = 1,
    Up = 2,

    /// <summary>Pressed and released on the same handler.</summary>
    Click = 4,
    Enter = 8,
    Exit = 16,
    BeginDrag = 32,
    Drag = 64,
    EndDrag = 128,
    Scroll = 256,
}

/// <param name="Position">On the virtual screen.</param>
/// <param name="Delta">Moved since the last event of the same drag.</param>
/// <param name="Target">The object of the graphic under the pointer, at or below the handler.</param>
/// <param name="Wheel">Notches, up is positive.</param>
public readonly record struct PointerEvent(
    PointerKinds Kind, int Finger, Vector2 Position, Vector2 PressedAt, Vector2 Delta, SceneObject? Target, bool IsDragging, float Wheel = 0);

/// <summary>
/// A component that handles pointers. Each kind of event goes to the nearest object, at or above the one that was hit,
/// with a handler for that kind; all its handlers get it.
/// </summary>
public interface IPointerHandler
{
    /// <summary>What it handles now; everything else goes on to the objects above.</summary>
    PointerKinds Hears { get; }

    void OnPointer(in PointerEvent e);
}

/// <summary>Lets code listen to pointers on an object that has no component for it.</summary>
public sealed class PointerTrigger : UiComponent, IPointerHandler
{
    // Replaced on every change, so that listeners may come and go while they are being called.
    private (PointerKinds Kind, Action<PointerEvent> Listener)[] m_entries = [];

    public PointerKinds Hears { get; private set; }

    public void Add(PointerKinds kind, Action<PointerEvent> listener)
    {
        m_entries = [.. m_entries, (kind, listener)];
        Hears |= kind;
    }

    public void Remove(PointerKinds kind, Action<PointerEvent> listener)
    {
        var at = Array.IndexOf(m_entries, (kind, listener));
        if (at >= 0) m_entries = [.. m_entries[..at], .. m_entries[(at + 1)..]];
        Hears = PointerKinds.None;
        foreach (var entry in m_entries) Hears |= entry.Kind;
    }

    public void OnPointer(in PointerEvent e)
    {
        foreach (var (kind, listener) in m_entries)
        {
            if ((kind & e.Kind) != 0) listener(e);
        }
    }
}
