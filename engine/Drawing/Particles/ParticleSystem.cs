/*
 * Decides when and how particles are born, and leaves their life to a swarm of its own. Start sets
 * the clock to minus Delay; from then on OnLateUpdate runs Emit, which throws the burst of each
 * round and pays out Rate, and then moves the swarm, whose result Collect draws. Play, Stop,
 * Clear, IsPlaying and IsEmitting walk the whole tree through one static list. When a particle
 * dies, the swarm can call BurstAt on the system in AtEnd, so one effect sets off another.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Throws out small things along its object's forward axis: smoke, sparks, blood, rain. Effects are trees of these;
/// playing, stopping and clearing one takes along all below it.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private static readonly List<ParticleSystem> s_tree = [];

    private readonly ParticleSwarm m_swarm = new();
    private Material? m_material;
    /// <summary>
    /// Seconds into the present round; below zero while the delay runs.
    /// </summary>
    private double m_time;
    /// <summary>
    /// Particles due from Rate but not yet born; the fraction is carried to the next frame.
    /// </summary>
    private float m_owed;

    [Authored(Meaning = "Starts whenever its object becomes active")]
    public bool PlayOnWake { get; set; } = true;

    [Authored] public bool Loop { get; set; }

    [Authored(Meaning = "Seconds of one round")]
    public float Duration { get; set; } = 1;

    [Authored(Meaning = "Seconds before anything comes")]
    public float Delay { get; set; }

    [Authored(Meaning = "How many come in a second")]
    public float Rate { get; set; }

    [Authored(Meaning = "How many come at once when a round starts")]
    public int Burst { get; set; }

    [Authored(Meaning = "No: what lives goes on, nothing new comes")]
    public bool Emits { get; set; } = true;

    [Authored(Meaning = "How long each one lives")]
    public float StartLifetime { get; set; } = 1;

    [Authored] public float StartSpeed { get; set; } = 1;

    [Authored] public float StartSize { get; set; } = 0.2f;

    [Authored(Meaning = "Laid over the colours of its life")]
    public Color StartColor { get; set; } = Color.White;

    [Authored(Meaning = "0 for all alike, 1 for anything between nothing and the double: life, speed and size")]
    public float Variety { get; set; } = 0.3f;

    [Authored(Meaning = "How much lighter or darker than the rest one may be, so that a cloud of hard ones has facets")]
    public float Tones { get; set; }

    [Authored(Meaning = "Degrees off the forward axis; 180 for all ways")]
    public float Spread { get; set; } = 15;

    [Authored(Meaning = "Where they start, as a box around the object")]
    public Vector3 Area { get; set; }

    [Authored(Meaning = "Colours from birth to death, evenly apart")]
    public List<Color> Colors { get; set; } = [];

    [Authored(Meaning = "Size from birth (0) to death (1)")]
    public Curve SizeOverLife { get; set; } = Curve.One;

    [Authored(Meaning = "Fall in units a second, each second; negative rises")]
    public float Gravity { get; set; }

    [Authored(Meaning = "Share of its speed that it loses in a second")]
    public float Drag { get; set; }

    [Authored(Meaning = "How strongly the air pushes it about")]
    public float Wobble { get; set; }

    [Authored(Meaning = "Degrees it turns in a second, either way")]
    public float Spin { get; set; }

    [Authored(Meaning = "Drawn out along its way by this many seconds of it")]
    public float Stretch { get; set; }

    [Authored(Meaning = "Yes: left behind when the object moves on")]
    public bool InWorld { get; set; } = true;

    [Authored(Meaning = "Lies still where it reaches the ground")]
    public bool Lands { get; set; }

    [Authored(Meaning = "Gives light instead of taking it")]
    public bool Glows { get; set; }

    [Authored] public BlendMode Blend { get; set; } = BlendMode.Alpha;

    [Authored(Meaning = "Corners of each one; 0 for round")]
    public int Sides { get; set; }

    [Authored(Meaning = "0 for a soft puff, 1 for a sharp edge")]
    public float Hardness { get; set; }

    [Authored(Meaning = "How much of its middle is missing; 0 for nothing, 0.8 for a thin ring")]
    public float Hole { get; set; }

    [Authored(Meaning = "Lies on the ground instead of facing the camera")]
    public bool Flat { get; set; }

    [Authored(Meaning = "Goes on while game time stands still")]
    public bool UnscaledTime { get; set; }

    [Authored(Meaning = "Throws its burst wherever one of these ends")]
    public ParticleSystem? AtEnd { get; set; }

    /// <summary>True while it or anything below it still spawns or has something alive.</summary>
    public bool IsPlaying => Any(static s => s.IsSpawning || s.Count > 0);

    /// <summary>True while it or anything below it may still spawn.</summary>
    public bool IsEmitting => Any(static s => s.IsSpawning);

    /// <summary>How many are alive, those of systems below not counted.</summary>
    public int Count => m_swarm.Count;

    /// <summary>
    /// With InWorld the swarm holds world positions, so its box is already right; otherwise it
    /// holds positions in the object's space.
    /// </summary>
    public override Bounds Bounds => InWorld ? m_swarm.Bounds : ToWorld(m_swarm.Bounds, Transform.WorldMatrix);

    /// <summary>
    /// Says that a delay or round is running, not that anything comes: with Emits off it stays true
    /// until a round without Loop ends, and IsPlaying and IsEmitting with it.
    /// </summary>
    private bool IsSpawning { get; set; }

    /// <summary>Starts from the beginning; what lives stays. On an inactive object nothing happens.</summary>
    [AuthoredAction]
    public void Play()
    {
        foreach (var system in Tree()) system.Start();
    }

    /// <summary>Nothing new comes; what lives finishes.</summary>
    [AuthoredAction]
    public void Stop()
    {
        foreach (var system in Tree()) system.IsSpawning = false;
    }

    public void Clear()
    {
        // Leaves IsSpawning alone, so a system that is still running fills up again.
        foreach (var system in Tree()) system.m_swarm.Clear();
    }

    /// <summary>Throws one burst at a place of the world.</summary>
    public void BurstAt(Vector3 place)
    {
        // Asks neither for Emits nor for a running round, so a system with Emits off can serve
        // purely as the AtEnd of another. Without InWorld, Spawn ignores the place.
        for (var i = 0; i < Burst; i++) Spawn(place);
    }

    public override void Collect(DrawList list)
    {
        if (Count == 0) return;
        // Made once, so later changes to Blend, Sides, Hardness, Hole, Flat or Glows don't reach
        // it. A shared material takes precedence over it.
        m_material ??= MakeMaterial();
        m_swarm.Collect(list, this, SharedMaterial(0) ?? m_material, InWorld ? Matrix4x4.Identity : Transform.WorldMatrix);
    }

    protected override void OnEnable()
    {
        // Starts only itself, unlike Play: each system below goes by its own PlayOnWake.
        if (PlayOnWake) Start();
    }

    protected override void OnLateUpdate()
    {
        var delta = UnscaledTime ? Time.UnscaledDelta : Time.Delta;
        // Comes before Move, because only particles present at a move are shown: so the newborn
        // appear in this same frame.
        if (IsSpawning) Emit(delta);
        if (Count > 0) m_swarm.Move(this, delta);
    }

    protected internal override void OnDetached()
    {
        base.OnDetached();
        IsSpawning = false;
        m_swarm.Release();
    }

    private void Start()
    {
        if (!IsActiveAndEnabled) return;
        (IsSpawning, m_time, m_owed) = (true, -Delay, 0);
        // Looked up once for each start, so particles land at this height even after the object
        // has moved over other ground.
        if (Lands) m_swarm.Ground = FindGround();
        // With a delay, Emit throws this burst when the clock passes zero. With Delay 0 the clock
        // begins at zero, so the test for a negative time in Emit fails and the burst doesn't come
        // twice.
        if (Delay <= 0) BurstHere();
    }

    private void Emit(float delta)
    {
        var before = m_time;
        m_time += delta;
        if (m_time < 0) return;
        if (before < 0) BurstHere();
        if (m_time >= Duration)
        {
            if (!Loop)
            {
                // Ends only the births; OnLateUpdate goes on moving what lives.
                IsSpawning = false;
                return;
            }
            // Keeps what went beyond the round: with Duration 1, a time of 1.03 goes on at 0.03.
            // The lower limit avoids a remainder by zero, which would be NaN. A long frame that
            // spans several rounds still throws one burst.
            m_time %= MathF.Max(Duration, 1e-3f);
            BurstHere();
        }
        // The clock has run on, but nothing is owed for this time, so switching Emits on again
        // releases no flood.
        if (!Emits) return;
        // Rate 30 and a delta of 0.05 add 1.5: one is born now and the half waits.
        m_owed += Rate * delta;
        for (; m_owed >= 1; m_owed--) Spawn(Transform.Position);
    }

    private void BurstHere()
    {
        if (Emits) BurstAt(Transform.Position);
    }

    private void Spawn(Vector3 place)
    {
        var random = Luck.Looks;
        float Vary(float value) => value * (1 + (random.NextSingle() * 2 - 1) * Variety);
        // Chooses a random direction within the cone of the spread, all of them equally likely.
        var along = 1 - random.NextSingle() * (1 - MathF.Cos(Math.Clamp(Spread, 0, 180) * Scalars.ToRadians));
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        // The share across the axis that makes the length 1: along 0.6 gives 0.8. The limit keeps
        // rounding from putting a negative number under the root.
        var aside = MathF.Sqrt(MathF.Max(0, 1 - along * along));
        var way = new Vector3(sin * aside, cos * aside, along);
        // Area holds full edge lengths: an edge of 2 gives starts from -1 to 1 around the middle.
        var start = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * Area;
        if (InWorld) (way, start) = (Transform.TransformDirection(way), place + Transform.TransformDirection(start));
        // Size is halved because the square's corners lie at -1 and 1. The object's scale is
        // applied here only with InWorld, as those particles are drawn with an identity matrix.
        // Life has a lower limit because drawing divides Age by it. Tones 0.2 gives a Tone from
        // 0.8 to 1.2.
        m_swarm.Add(new Particle
        {
            Position = start,
            Velocity = way * Vary(StartSpeed),
            Life = MathF.Max(Vary(StartLifetime), 0.01f),
            Size = Vary(StartSize) / 2 * (InWorld ? MathF.Abs(Transform.WorldScale.X) : 1),
            Angle = random.NextSingle() * MathF.Tau,
            Tone = 1 + (random.NextSingle() * 2 - 1) * Tones,
            Spin = (random.NextSingle() * 2 - 1) * Spin * Scalars.ToRadians,
        });
    }

    /// <summary>The height of the ground below the object; 0, the usual height of the ground, if nothing is found.</summary>
    private float FindGround() =>
        Physics.Raycast(Transform.Position, -Vector3.UnitY, out var hit, 12, ~(1 << Layers.Combat), TriggerMode.Ignore) ? hit.Point.Y : 0;

    private Material MakeMaterial()
    {
        var made = new Material(Shader.Find("Particle"), "Particle")
        {
            Blend = Blend,
            DoubleSided = true,
            CastsShadows = false,
        };
        made.SetFloat("_Sides", Sides);
        made.SetFloat("_Hardness", Hardness);
        made.SetFloat("_Hole", Hole);
        // The shader takes numbers, so yes and no become 1 and 0; _Lit is the reverse of Glows.
        made.SetFloat("_Flat", Flat ? 1 : 0);
        made.SetFloat("_Lit", Glows ? 0 : 1);
        return made;
    }

    /// <summary>
    /// Refills the one shared list, so a result holds only until the next call. A nested call
    /// during a foreach over it would make that loop throw.
    /// </summary>
    private List<ParticleSystem> Tree()
    {
        s_tree.Clear();
        Object.GetComponentsInChildren(s_tree);
        return s_tree;
    }

    /// <summary>
    /// The test must not ask for IsPlaying or IsEmitting, which would refill the list being walked.
    /// </summary>
    private bool Any(Func<ParticleSystem, bool> test)
    {
        foreach (var system in Tree())
        {
            if (test(system)) return true;
        }
        return false;
    }
}
