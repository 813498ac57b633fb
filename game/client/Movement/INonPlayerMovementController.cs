using System.Numerics;

namespace AV.Q4.Client.Core;

/// <summary>How a mind moves its body.</summary>
public interface INonPlayerMovementController
{
    void SetRun();

    void SetWalk();

    /// <summary>One smooth step of turning towards a point.</summary>
    void RotateTo(Vector3 point);

    /// <param name="strength">0.5 to walk, 1 to run, -1 to go on as before.</param>
    void SetDestination(Vector3 destination, float strength);

    void SetActive(bool isActive);

    void Stop();
}
