using System.Numerics;
using Quarry.Engine.Sound;

namespace Quarry.Engine.Ui;

public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}

/// <summary>Something that the player works: it has states, can be disabled, and takes the focus.</summary>
public abstract class Control : UiComponent, IPointerHandler
{
    private const float FadedContent = 0.4f;

    private bool m_interactable = true;
    private bool m_isOver;
    private bool m_isFocused;
    private Tween? m_fade;

    [Authored]
    public bool Interactable
    {
        get => m_interactable;
        set
        {
            if (m_interactable == value) return;
            m_interactable = value;
            RefreshState();
        }
    }

    [Authored(Meaning = "What shows the state; the object's own graphic if nothing is named")]
    public Graphic? Background { get; set; }

    [Authored(Meaning = "What lies on it; fades while it is disabled")]
    public UiGroup? Content { get; set; }

    [Authored] public StateColors Colors { get; set; } = new();

    [Authored(Meaning = "Shown while keys reach this control")]
    public SceneObject? FocusMark { get; set; }

    [Authored(Meaning = "Shown while the pointer rests on it, or after a tap until the next one elsewhere")]
    public SceneObject? PointedMark { get; set; }

    [Authored(Meaning = "Tab stops here")]
    public bool TakesFocus { get; set; } = true;

    [Authored(Meaning = "Whoever begins to use keys in this window begins here")]
    public bool FocusedFirst { get; set; }

    [Authored(Meaning = "Heard when it is used, as soon as its bank is there")]
    public SoundRef Sound { get; set; }

    [Authored(Meaning = "Heard when it is tried while it can't be used")]
    public SoundRef DisabledSound { get; set; }

    /// <summary>
    /// If set, plays instead of the controls' own sounds. The hub sets it while it is open, since the game's sound events
    /// are silent then.
    /// </summary>
    public static Action? CommonSound { get; set; }

    public ControlState State { get; private set; }

    public bool IsPressed { get; private set; }

    public bool IsFocused => m_isFocused;

    /// <summary>False if this control or a group above it is disabled.</summary>
    public bool IsInteractable
    {
        get
        {
            if (!m_interactable) return false;
            for (var at = Transform as RectTransform; at != null; at = at.Parent as RectTransform)
            {
                if (at.Group is not { } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) break;
            }
            return true;
        }
    }

    /// <summary>True if nothing covers the control, so that the player could touch it.</summary>
    public bool IsReachable => Focus.IsReachable(Rect);

    public virtual PointerKinds Hears => PointerKinds.Down | PointerKinds.Up | PointerKinds.Enter | PointerKinds.Exit | PointerKinds.Click;

    /// <summary>Letters go here while this has the focus.</summary>
    internal virtual bool TakesText => false;

    /// <summary>Escape closes this before it means "back".</summary>
    internal virtual bool IsOpen => false;

    public virtual void OnPointer(in PointerEvent e)
    {
        switch (e.Kind)
        {
            case PointerKinds.Down:
                IsPressed = true;
                break;
            case PointerKinds.Up:
                IsPressed = false;
                break;
            case PointerKinds.Enter:
                m_isOver = true;
                break;
            case PointerKinds.Exit:
                m_isOver = false;
                break;
            case PointerKinds.Click:
                PlaySound();
                break;
        }
        RefreshState();
    }

    /// <summary>Brings the look in line after a change that this control can't notice, such as that of a group above.</summary>
    public void RefreshState(bool instant = false)
    {
        if (Object == null) return;
        if (PointedMark.IsAlive()) PointedMark.SetActive(m_isOver);
        var state = !IsInteractable ? ControlState.Disabled
            : IsPressed ? ControlState.Pressed
            : m_isOver ? ControlState.Highlighted
            : m_isFocused ? ControlState.Selected
            : ControlState.Normal;
        if (state == State && !instant) return;
        State = state;
        if (HasWoken || instant) OnStateChanged(state, instant || !IsActiveAndEnabled);
    }

    internal void SetFocused(bool focused, bool byKeys)
    {
        m_isFocused = focused;
        if (FocusMark.IsAlive()) FocusMark.SetActive(focused && (byKeys || TakesText));
        RefreshState();
        OnFocus(focused);
    }

    /// <summary>Called in every frame in which this has the focus.</summary>
    protected internal virtual void OnKeys()
    {
        if (Input.WentDown(Key.Enter) || Input.WentDown(Key.Space))
        {
            Focus.Take(Key.Enter);
            Focus.Take(Key.Space);
            Pointers.Press(Object);
        }
        if (IsPressed && (Input.WentUp(Key.Enter) || Input.WentUp(Key.Space))) Pointers.Release(Object);
    }

    protected internal virtual void OnEscape() => Focus.Set(null);

    protected virtual void OnFocus(bool focused) { }

    /// <summary>Shows a state; at once, or with a transition.</summary>
    protected virtual void OnStateChanged(ControlState state, bool instant)
    {
        if (Content.IsAlive()) Content.Alpha = state == ControlState.Disabled ? FadedContent : 1;
        if ((Background ?? GetComponent<Graphic>()).OrNull() is not { } graphic) return;
        var color = Colors.Of(state);
        if (Colors.Multiplier != 1) color = color.Times(Colors.Multiplier);
        m_fade?.Kill();
        if (instant || Colors.FadeTime <= 0) graphic.Tint = color;
        else m_fade = Tween.Run(graphic, graphic.Tint, color, Colors.FadeTime, static (g, c) => g.Tint = c).InRealTime();
    }

    private void PlaySound()
    {
        var sound = IsInteractable ? Sound : DisabledSound;
        if (sound.IsEmpty) return;
        if (CommonSound != null && IsInteractable) CommonSound();
        else if (SoundEvents.Has(sound)) SoundEvents.Play(sound, Vector3.Zero);
    }

    protected override void OnEnable() => RefreshState(instant: true);

    // The focus needs no call here: it notices disabled controls and goes back to the one before.
    protected override void OnDisable() => IsPressed = m_isOver = false;
}
