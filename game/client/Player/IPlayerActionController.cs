namespace AV.Q4.Client.Core;

/// <summary>The player's buttons, seen from the game's side.</summary>
public interface IPlayerActionController
{
    event Action? StartedReload;

    IHoldButton interactionButton { get; }

    bool isInteractionPressed { get; }
}

public interface IReadOnlyPlayerActionProvider
{
    /// <summary>The interaction button is held.</summary>
    bool isInteractionPressed { get; }
}

public interface IPlayerActionProvider
{
    void SetInteractionPressed(bool isPressed);
}

/// <summary>A button that knows whether it is held.</summary>
public interface IHoldButton
{
    event Action? Pressed;
    event Action? Released;

    bool isPressed { get; }

    bool isInteractable { get; }
}

public sealed class PlayerActionProvider : IReadOnlyPlayerActionProvider, IPlayerActionProvider
{
    public bool isInteractionPressed { get; private set; }

    public void SetInteractionPressed(bool isPressed) => isInteractionPressed = isPressed;
}
