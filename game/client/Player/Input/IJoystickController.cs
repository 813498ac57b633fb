using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>A stick on the screen. Two are registered: "JoystickPlayer" for walking, "JoystickCombat" for aiming.</summary>
public interface IJoystickController
{
    /// <summary>A unit direction on the screen, or zero.</summary>
    Vector2 screenDir { get; }

    /// <summary>How far the stick is pushed, 0 to 1.</summary>
    float dirMagnitude { get; }

    /// <summary>Takes at most one touch out of the list.</summary>
    void ProcessTouches(List<Touch> touches);

    /// <summary>Shows or hides the stick. Hidden it takes no touches.</summary>
    void SetActive(bool isActive);
}
