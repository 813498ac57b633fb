using System.Numerics;

namespace Quarry.Engine.Sound;

/// <summary>
/// A piece of ground on which steps sound different: a road, a wooden floor, the gravel of a whole pit. Lies flat around
/// its object and turns with it. Where several lie over each other the smallest counts.
/// </summary>
public sealed class SoundGround : Component
{
    private const float Above = 2.5f;
    private const float Below = 0.5f;

    private static readonly List<SoundGround> s_active = [];

    [Authored(Meaning = "As the sound events call it: Road, Wood, Gravel")] public string Kind { get; set; } = "";

    [Authored(Meaning = "Width and depth")] public Vector2 Size { get; set; } = new(10, 10);

    private float Area => Size.X * Size.Y;

    /// <summary>What lies under a point; empty for plain earth.</summary>
    public static string At(Vector3 point)
    {
        SoundGround? found = null;
        foreach (var ground in s_active)
        {
            if ((found == null || ground.Area < found.Area) && ground.Holds(point)) found = ground;
        }
        return found?.Kind ?? "";
    }

    internal static void Reset() => s_active.Clear();

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached() => s_active.Remove(this);

    private bool Holds(Vector3 point)
    {
        var at = Vector3.Transform(point - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        return Math.Abs(at.X) <= Size.X / 2 && Math.Abs(at.Z) <= Size.Y / 2 && at.Y > -Below && at.Y < Above;
    }
}
