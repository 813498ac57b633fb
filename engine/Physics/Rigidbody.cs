using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Flies, bounces off walls and the ground, and comes to lie flat: for what breaks off and is thrown about. It looks at the
/// world, but nothing runs into it.
/// </summary>
public sealed class Rigidbody : Component
{
    private const float Gravity = 9.81f;
    private const float TooSlow = 0.5f;
    private const float Settling = 7;

    private float m_ground;
    private bool m_rests;

    [Authored] public float Mass { get; set; } = 1;

    [Authored(Meaning = "How high its middle lies above the ground")] public float Radius { get; set; } = 0.1f;

    [Authored(Meaning = "What a bounce leaves of its speed")] public float Bounce { get; set; } = 0.4f;

    [Authored(Meaning = "Stays where it is put")] public bool IsKinematic { get; set; } = true;

    public Vector3 Velocity { get; set; }

    /// <summary>Radians a second, around the world's axes.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>Pushes for the length of one step.</summary>
    public void AddForce(Vector3 force)
    {
        m_rests = false;
        Velocity += force / Mass * Time.FixedStep;
    }

    public void AddTorque(Vector3 torque)
    {
        m_rests = false;
        Spin += torque / Mass * Time.FixedStep;
    }

    protected override void OnFixedUpdate()
    {
        if (IsKinematic || m_rests) return;
        Velocity -= Vector3.UnitY * Gravity * Time.FixedStep;
        var way = Velocity * Time.FixedStep;
        if (Physics.Raycast(Transform.Position, way, out var hit, way.Length() + Radius, 1 << Layers.Wall, TriggerMode.Ignore))
        {
            Velocity = Vector3.Reflect(Velocity, hit.Normal) * Bounce;
            way = Vector3.Zero;
        }
        Transform.Position += way;
        if (Spin != Vector3.Zero)
        {
            var turn = Quaternion.CreateFromAxisAngle(Spin.Normalized(), Spin.Length() * Time.FixedStep);
            Transform.Rotation = Quaternion.Normalize(turn * Transform.Rotation);
        }
        // Keeps the height of the last walkable ground below it, so that it doesn't fall through the world beside that.
        if (Navigation.Sample(Transform.Position, 3, out var ground)) m_ground = ground.Y;
        if (Transform.Position.Y <= m_ground + Radius) Land();
    }

    private void Land()
    {
        Transform.Position = Transform.Position.WithY(m_ground + Radius);
        var fall = -Velocity.Y;
        Velocity = new Vector3(Velocity.X, MathF.Max(fall, 0) * Bounce, Velocity.Z) * 0.8f;
        Spin *= 0.7f;
        if (fall > TooSlow) return;
        // Tips over until it lies flat.
        var up = Transform.Up;
        var flat = Rotations.FromTo(up, up.Y < 0 ? -Vector3.UnitY : Vector3.UnitY) * Transform.Rotation;
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, flat, Settling * Time.FixedStep);
        m_rests = MathF.Abs(up.Y) > 0.999f && Velocity.Length() < TooSlow;
    }
}
