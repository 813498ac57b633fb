namespace Quarry.Engine.Ui;

/// <summary>Something to press. It also tells when it is held down, whether or not it is interactable.</summary>
public class Button : Control
{
    /// <summary>Raised when a finger goes down on it.</summary>
    public event Action? Pressed;

    /// <summary>Raised when that finger is lifted, wherever it is by then.</summary>
    public event Action? Released;

    /// <summary>Called in the order of adding, authored calls first.</summary>
    [Authored] public AuthoredEvents Clicked { get; set; } = new();

    [Authored(Meaning = "Colours for when it is disabled, where a faded look of its own ones couldn't be read")]
    public DisabledLook? DisabledLook { get; set; }

    /// <summary>Presses the button by code, if it can be pressed.</summary>
    [AuthoredAction]
    public void Click()
    {
        if (IsInteractable && IsActiveAndEnabled) Clicked.Invoke();
    }

    public override void OnPointer(in PointerEvent e)
    {
        var wasPressed = IsPressed;
        base.OnPointer(e);
        if (!wasPressed && IsPressed) Pressed?.Invoke();
        if (wasPressed && !IsPressed) Released?.Invoke();
        if (e.Kind == PointerKinds.Click) Click();
    }

    protected override void OnStateChanged(ControlState state, bool instant)
    {
        base.OnStateChanged(state, instant);
        DisabledLook?.Show(this, state == ControlState.Disabled);
    }

    protected override void OnDisable()
    {
        var wasPressed = IsPressed;
        base.OnDisable();
        if (wasPressed) Released?.Invoke();
    }
}
