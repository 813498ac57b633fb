/*
 * Keeps a system's particles packed in the first Count places of an array, moves them on the
 * processor and hands them to the card as instances of one square. ParticleSystem adds new ones,
 * then calls Move in its late update, and Collect when it is drawn. Move fixes how many are shown
 * and marks the instance data stale; the first Collect after it uploads them, and later ones reuse
 * the buffer. Release destroys the geometry that Upload made.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Angle;
    public float Spin;
    public float Tone;
}

/// <summary>All living particles of one system: moved here, drawn in one call.</summary>
internal sealed class ParticleSwarm
{
    private const int Most = 2000;

    private static readonly VertexAttribute[] s_corner = [new(0, 2, 0)];
    /// <summary>
    /// These offsets, and the 36 bytes for each instance in Upload, must match the fields of Drawn:
    /// 16 + 16 + 4.
    /// </summary>
    private static readonly VertexAttribute[] s_layout =
    [
        new(1, 4, 0, PerInstance: true), new(2, 4, 16, PerInstance: true), new(3, 4, 32, NumberFormat.Byte, PerInstance: true),
    ];

    private Particle[] m_living = new Particle[16];
    private Drawn[] m_drawn = [];
    private uint m_geometry;
    private int m_room;
    private int m_shown;
    private bool m_isStale;
    private Bounds? m_bounds;

    public int Count { get; private set; }

    public Bounds Bounds => m_bounds ??= Measure();

    public float Ground { get; set; }

    public void Add(in Particle particle)
    {
        // A full swarm drops new particles without a sign.
        if (Count == Most) return;
        if (Count == m_living.Length) Array.Resize(ref m_living, Count * 2);
        m_living[Count++] = particle;
    }

    public void Clear()
    {
        Count = m_shown = 0;
        m_bounds = null;
    }

    public void Release()
    {
        Clear();
        if (m_geometry != 0) Gpu.Current.DestroyGeometry(m_geometry);
        // Zero makes the next Upload build a new geometry, so a released swarm can be used again.
        m_geometry = 0;
    }

    /// <summary>Only moves them: what that looks like is worked out if the frame is drawn and shows them.</summary>
    public void Move(ParticleSystem system, float delta)
    {
        // An exponential doesn't depend on the frame rate: Drag 1 leaves about 37 % of the speed
        // after one second, in however many steps.
        var slower = MathF.Exp(-system.Drag * delta);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref m_living[i];
            p.Age += delta;
            if (p.Age >= p.Life)
            {
                // The last particle overwrites the slot that p refers to, so the place is read
                // first, and i steps back so that the one moved in gets its turn. The removal is
                // complete before the burst, which adds to this same swarm if AtEnd is its own
                // system.
                var end = p.Position;
                m_living[i--] = m_living[--Count];
                if (system.AtEnd.IsAlive()) system.AtEnd.BurstAt(system.InWorld ? end : system.Transform.TransformPoint(end));
                continue;
            }
            Step(ref p, system, delta, slower);
        }
        m_shown = Count;
        m_bounds = null;
        m_isStale = true;
    }

    public void Collect(DrawList list, ParticleSystem system, Material material, in Matrix4x4 world)
    {
        // Particles added since the last move are drawn from the next frame on.
        if (m_shown == 0) return;
        if (m_isStale) Upload(system);
        list.Add(new DrawItem
        {
            Renderer = system,
            Material = material,
            Geometry = m_geometry,
            Count = 6,
            Instances = m_shown,
            World = world,
        }, Vector3.Transform(Bounds.Center, world));
    }

    private void Step(ref Particle p, ParticleSystem system, float delta, float slower)
    {
        // The height and speed set here pass the same test at the next move, so a landed particle
        // lies still, without gravity, wobble or spin, until its life ends.
        if (system.Lands && p.Position.Y <= Ground + 0.02f && p.Velocity.Y <= 0)
        {
            (p.Position.Y, p.Velocity) = (Ground + 0.02f, Vector3.Zero);
            return;
        }
        p.Velocity = p.Velocity * slower - new Vector3(0, system.Gravity * delta, 0);
        if (system.Wobble > 0)
        {
            // The drift depends on the place, so that neighbouring particles drift alike, as in real air.
            var at = p.Position * 1.7f + new Vector3(p.Angle);
            p.Velocity += new Vector3(MathF.Sin(at.Y + p.Age * 3), MathF.Sin(at.Z * 1.3f + p.Age),
                MathF.Sin(at.X + p.Age * 2)) * (system.Wobble * delta);
        }
        p.Position += p.Velocity * delta;
        p.Angle += p.Spin * delta;
    }

    private static Drawn Draw(in Particle p, ParticleSystem system)
    {
        var age = p.Age / p.Life;
        var size = p.Size * system.SizeOverLife.At(age);
        // Speed 4, Stretch 0.5 and size 0.1 give a length of 4 * 0.25 + 0.1 = 1.1. A particle at
        // rest has no direction to be drawn out along, hence zero.
        var way = system.Stretch > 0 && p.Velocity != Vector3.Zero
            ? p.Velocity * (system.Stretch / 2) + p.Velocity.Normalized() * size
            : Vector3.Zero;
        return new Drawn
        {
            Place = new Vector4(p.Position, size),
            Stretch = new Vector4(way, p.Angle),
            Color = (system.StartColor * ColorAt(system.Colors, age)).Times(p.Tone).Pack(),
        };
    }

    private static Color ColorAt(List<Color> colors, float age)
    {
        if (colors.Count == 0) return Color.White.WithAlpha(1 - age);
        // With three colours, age 0.75 gives 1.5: halfway from the second to the third. A single
        // colour gives 0 and is blended with itself.
        var at = age * (colors.Count - 1);
        var from = Math.Min((int)at, colors.Count - 1);
        return Color.Lerp(colors[from], colors[Math.Min(from + 1, colors.Count - 1)], at - from);
    }

    private Bounds Measure()
    {
        if (m_shown == 0) return default;
        var bounds = Bounds.Empty;
        // Size is half an edge, and a turned square reaches 1.41 times that from its middle, so
        // twice leaves room at full size.
        foreach (ref readonly var p in m_living.AsSpan(0, m_shown)) bounds = bounds.With(Bounds.Around(p.Position, new Vector3(p.Size * 2)));
        return bounds;
    }

    private void Upload(ParticleSystem system)
    {
        m_isStale = false;
        if (m_drawn.Length < m_living.Length) m_drawn = new Drawn[m_living.Length];
        for (var i = 0; i < m_shown; i++) m_drawn[i] = Draw(m_living[i], system);
        var gpu = Gpu.Current;
        if (m_geometry == 0)
        {
            ReadOnlySpan<float> corners = [-1, -1, -1, 1, 1, 1, -1, -1, 1, 1, 1, -1];
            m_geometry = gpu.CreateGeometry(s_corner, 8, MemoryMarshal.AsBytes(corners), dynamic: false);
            // With no room yet, the whole array goes up, as it does again once m_drawn has grown:
            // 20 particles in 32 places send 32 at first, then 20.
            m_room = 0;
        }
        // The first time the whole array is uploaded, so that the buffer has room for every later number of particles.
        var count = m_drawn.Length > m_room ? m_drawn.Length : m_shown;
        m_room = Math.Max(m_room, count);
        gpu.SetInstances(m_geometry, s_layout, 36, MemoryMarshal.AsBytes(m_drawn.AsSpan(0, count)));
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Drawn
    {
        public Vector4 Place;
        public Vector4 Stretch;
        public uint Color;
    }
}
