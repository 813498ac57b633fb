/*
 * Holds the timing, size and picture that `BaseTutorialHighlight` and its subclasses read while
 * showing a frame.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>How the frame of a lesson comes, breathes and goes.</summary>
public sealed class TutorialHighlightSettings : DataAsset
{
    /// <summary>For lessons that want nothing special.</summary>
    public static readonly TutorialHighlightSettings Default = new();

    /// <summary>
    /// `Follow` divides by it for both the fade-in and the swing, so it must be above zero.
    /// </summary>
    [Authored(Meaning = "Seconds of the swing with which it comes")] public float enterDuration { get; private set; } = 0.35f;
    [Authored(Meaning = "Seconds from breath to breath")] public float idleDuration { get; private set; } = 1.1f;
    /// <summary>
    /// Also how long the object stays active after `Hide`.
    /// </summary>
    [Authored(Meaning = "Seconds in which it fades")] public float exitDuration { get; private set; } = 0.2f;
    [Authored(Meaning = "As large as what it surrounds")] public bool autoSize { get; private set; } = true;
    /// <summary>
    /// Used only if `autoSize` is off.
    /// </summary>
    [Authored(Meaning = "Otherwise")] public Vector2 size { get; private set; } = new(128);
    /// <summary>
    /// If null, the highlight's own `m_sprite` is used.
    /// </summary>
    [Authored(Meaning = "Left out: a line")] public Sprite? sprite { get; private set; }
}
