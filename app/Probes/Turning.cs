using System.Numerics;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>Turns its object at an even speed.</summary>
public sealed class Turning : Component
{
    [Authored(Meaning = "Degrees a second about each axis")]
    public Vector3 Speed { get; set; } = new(0, 90, 0);

    protected override void OnUpdate() => Transform.LocalRotation *= Rotations.Euler(Speed * Time.Delta);
}
