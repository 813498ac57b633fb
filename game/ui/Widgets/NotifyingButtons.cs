using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.BaseComponents;

/// <summary>Tells others when it starts or stops to look usable.</summary>
public interface IButtonWithNotification
{
    event Action<bool>? InteractableChanged;

    bool interactable { get; }
}

public class ButtonWithNotification : Button, IButtonWithNotification
{
    public event Action<bool>? InteractableChanged;

    public bool interactable => Interactable;

    protected override void OnStateChanged(ControlState state, bool instant)
    {
        base.OnStateChanged(state, instant);
        if (state is ControlState.Normal or ControlState.Highlighted) InteractableChanged?.Invoke(true);
        if (state == ControlState.Disabled) InteractableChanged?.Invoke(false);
    }
}

/// <summary>Can be asked whether it is held down. Whoever listens asks itself whether the button is usable.</summary>
public sealed class HoldButton : Button, IHoldButton
{
    public bool isPressed => IsPressed;

    public bool isInteractable => IsInteractable;
}

public sealed class HoldButtonWithNotification : ButtonWithNotification, IHoldButton
{
    public bool isPressed => IsPressed;

    public bool isInteractable => IsInteractable;
}
