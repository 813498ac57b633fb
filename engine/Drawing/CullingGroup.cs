using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>A ball to watch; with radius 0 a point.</summary>
public record struct BoundingSphere(Vector3 Position, float Radius);

/// <summary>
/// Tells which of many balls a camera can see, and reports once in each frame those for which that changed. The array
/// belongs to the caller, who moves the balls in place.
/// </summary>
public sealed class CullingGroup : IDisposable
{
    private static readonly List<CullingGroup> s_all = [];

    private bool[] m_seen = [];

    public CullingGroup()
    {
        s_all.Add(this);
    }

    /// <summary>Index, and whether it became visible.</summary>
    public event Action<int, bool>? Changed;

    public BoundingSphere[] Spheres { get; set; } = [];

    /// <summary>How many of the balls are in use. Those added later count as unseen until the next report.</summary>
    public int Count
    {
        get;
        set
        {
            if (value < 0 || value > Spheres.Length)
                throw new ArgumentOutOfRangeException(nameof(value), $"There are {Spheres.Length} spheres, not {value}.");
            if (m_seen.Length < value) Array.Resize(ref m_seen, Spheres.Length);
            if (value > field) m_seen.AsSpan(field, value - field).Clear();
            field = value;
        }
    }

    /// <summary>The camera that must see the balls. Without a camera none counts as visible.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Tests where the ball is now, not where it was at the last report.</summary>
    public bool IsVisible(int index) => index >= 0 && index < Count && Frustum is { } frustum && Sees(frustum, index);

    public void Dispose()
    {
        s_all.Remove(this);
        Changed = null;
    }

    internal static void UpdateAll()
    {
        for (var i = s_all.Count - 1; i >= 0; i--)
        {
            // A listener may have removed other groups from the list.
            if (i < s_all.Count) s_all[i].Update();
        }
    }

    internal static void Reset() => s_all.Clear();

    private Frustum? Frustum => Camera.IsAlive() ? new Frustum(Camera.View * Camera.Projection) : null;

    private bool Sees(in Frustum frustum, int index) => frustum.Sees(Spheres[index].Position, Spheres[index].Radius);

    private void Update()
    {
        var frustum = Frustum;
        for (var i = 0; i < Count; i++)
        {
            var seen = frustum is { } space && Sees(space, i);
            if (seen == m_seen[i]) continue;
            m_seen[i] = seen;
            try
            {
                Changed?.Invoke(i, seen);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
    }
}
