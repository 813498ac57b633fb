/*
 * Plays an authored change back and forth on a single tween, which is made at first use and then
 * kept. Each action goes through Ready, which hands the tween the current authored timing first.
 * The tween runs a plain number from 0 to 1, the ease bends it, and the subclass turns the result
 * into an alpha, scale, position or colour in Show. Reaching either end invokes Completed;
 * rewinding doesn't.
 */
using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Engine;

/// <summary>
/// An authored change between two looks, played forwards to open something and backwards to close it. Each time it
/// reaches an end it raises an event, also if it was there already.
/// </summary>
public abstract class TweenAnimation : Component
{
    private Tween? m_tween;

    [Authored] public float Delay { get; set; }

    [Authored] public float Duration { get; set; } = 0.25f;

    [Authored] public Ease Ease { get; set; }

    [Authored(Meaning = "Goes on while game time stands still")]
    public bool IndependentUpdate { get; set; }

    [Authored(Meaning = "Starts whenever the object appears")]
    public bool PlaysOnEnable { get; set; }

    [Authored] public AuthoredEvents Completed { get; set; } = new();

    public bool IsPlaying => m_tween is { IsRunning: true };

    [AuthoredAction]
    public void PlayForwards() => Ready().PlayForwards();

    [AuthoredAction]
    public void PlayBackwards() => Ready().PlayBackwards();

    /// <summary>Shows the end at once.</summary>
    [AuthoredAction]
    public void Complete() => Ready().Complete();

    /// <summary>Shows the start at once.</summary>
    [AuthoredAction]
    public void Rewind() => Ready().Rewind();

    protected abstract void Show(float t);

    protected override void OnEnable()
    {
        if (!PlaysOnEnable) return;
        // Without going back to 0 first, an object that appears again would start at the end where
        // its last run stopped, and finish on its first step.
        Rewind();
        PlayForwards();
    }

    private Tween Ready()
    {
        if (m_tween == null)
        {
            // Run shows the start at once. The ease is read in the setter at every step, so a new
            // one takes hold mid-run; the tween itself stays linear, or the curve would be applied
            // twice.
            m_tween = Tween.Run(this, 0f, 1f, Duration, static (a, t) => a.Show(a.Ease.At(t))).OnDone(() => Completed.Invoke());
            m_tween.With(Ease.Linear);
        }
        // The position stays in seconds: without a delay, 0.1 is 40 percent of 0.25, but 20
        // percent once Duration is 0.5.
        m_tween.Retime(Delay, Duration);
        m_tween.InRealTime(IndependentUpdate);
        return m_tween;
    }
}

/// <summary>Fades the group on this object, or its graphic.</summary>
public sealed class FadeAnimation : TweenAnimation
{
    [Authored] public float From { get; set; }

    [Authored] public float To { get; set; } = 1;

    protected override void Show(float t)
    {
        var alpha = From + (To - From) * t;
        // A group wins over a graphic; with neither, nothing changes.
        if (GetComponent<UiGroup>() is { } group) group.Alpha = alpha;
        else if (GetComponent<Graphic>() is { } graphic) graphic.Color = graphic.Color.WithAlpha(alpha);
    }
}

public sealed class ScaleAnimation : TweenAnimation
{
    [Authored] public float From { get; set; }

    [Authored] public float To { get; set; } = 1;

    protected override void Show(float t) => Transform.LocalScale = new Vector3(From + (To - From) * t);
}

/// <summary>Moves a rectangle's anchored position.</summary>
public sealed class SlideAnimation : TweenAnimation
{
    [Authored] public Vector2 From { get; set; }

    [Authored] public Vector2 To { get; set; }

    protected override void Show(float t)
    {
        if (Transform is RectTransform rect) rect.AnchoredPosition = From + (To - From) * t;
    }
}

public sealed class ColorAnimation : TweenAnimation
{
    [Authored] public Color From { get; set; } = Color.Clear;

    [Authored] public Color To { get; set; } = Color.White;

    protected override void Show(float t)
    {
        if (GetComponent<Graphic>() is { } graphic) graphic.Color = Color.Lerp(From, To, t);
    }
}
