using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>One visit of a state: where in its clips it stands.</summary>
internal sealed class Playback
{
    private float[] m_shares = [];
    private double m_before;

    public GraphState State { get; private set; } = null!;

    /// <summary>Differs between two visits of the same state.</summary>
    public int Visit { get; private set; }

    /// <summary>In lengths of the clip.</summary>
    public double Time { get; private set; }

    public float Length { get; private set; }

    public bool Loops { get; private set; }

    public StateInfo Info => new(State.PathHash, State.TagHash, (float)Time, Length, Loops);

    public void Start(Animator animator, GraphState state, float at, int visit)
    {
        (State, Visit) = (state, visit);
        if (state.StartBy >= 0) at += animator.Number(state.StartBy);
        Time = m_before = float.IsFinite(at) ? at : 0;
        if (m_shares.Length < state.Points.Length) m_shares = new float[state.Points.Length];
        Measure(animator);
    }

    public void Advance(Animator animator, float seconds)
    {
        Measure(animator);
        var speed = State.Speed * (State.SpeedBy >= 0 ? animator.Number(State.SpeedBy) : 1);
        // Speeds come from divisions of config values. Zero by zero plays at normal speed instead of never ending.
        if (float.IsNaN(speed)) speed = 1;
        m_before = Time;
        Time += seconds * Math.Clamp(speed, 0, 100) / Length;
    }

    /// <summary>Whether this step led over a share of the clip; a clip that loops passes it in each round.</summary>
    public bool HasPassed(float share) => !Loops || share > 1 ? Time >= share : Math.Floor(Time - share) > Math.Floor(m_before - share);

    public void AddTo(Pose pose, Animator animator, float weight, bool additive)
    {
        for (var i = 0; i < State.Points.Length; i++)
        {
            var share = m_shares[i] * weight;
            if (share < 0.001f) continue;
            var clip = animator.ClipAt(State.Points[i].Slot);
            var moment = clip.Loops ? (float)(Time - Math.Floor(Time)) : (float)Math.Clamp(Time, 0, 1);
            var binding = animator.Rig.Bind(clip);
            pose.Fit(animator.Rig);
            pose.Add(binding, moment, share, additive);
            pose.AddMotion(clip, m_before, Time, share);
        }
    }

    /// <summary>Adds the calls of the clips between the last moment and this one.</summary>
    public void CollectCalls(Animator animator, List<ClipCall> calls)
    {
        for (var i = 0; i < State.Points.Length; i++)
        {
            var clip = animator.ClipAt(State.Points[i].Slot);
            if (clip.Calls.Count == 0 || m_shares[i] <= 0) continue;
            foreach (var call in clip.Calls)
            {
                var at = call.At / clip.Length;
                var due = clip.Loops ? Math.Floor(Time - at) > Math.Floor(m_before - at) : at >= m_before && at < Time;
                if (due) calls.Add(call);
            }
        }
    }

    private void Measure(Animator animator)
    {
        var points = State.Points;
        if (points.Length <= 1)
        {
            m_shares.AsSpan(0, points.Length).Fill(1);
        }
        else
        {
            Vector2 at = new(State.X >= 0 ? animator.Number(State.X) : 0, State.Y >= 0 ? animator.Number(State.Y) : 0);
            FindShares(points, at, m_shares);
        }
        (Length, Loops) = (0, false);
        for (var i = 0; i < points.Length; i++)
        {
            var clip = animator.ClipAt(points[i].Slot);
            Length += clip.Length * m_shares[i];
            Loops |= clip.Loops;
        }
        if (!(Length > 0.001f)) Length = AnimationClip.EmptyLength;
    }

    /// <summary>
    /// Works out how much each clip counts. At a clip's own point only that clip does, and its share falls evenly towards
    /// every other point.
    /// </summary>
    private static void FindShares(GraphPoint[] points, Vector2 at, float[] shares)
    {
        var sum = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            var share = 1f;
            var from = at - points[i].At;
            for (var j = 0; j < points.Length && share > 0; j++)
            {
                var way = points[j].At - points[i].At;
                if (i != j && way != Vector2.Zero) share = MathF.Min(share, 1 - Vector2.Dot(from, way) / way.LengthSquared());
            }
            sum += shares[i] = MathF.Max(share, 0);
        }
        if (!(sum > 0)) shares[0] = sum = 1;
        for (var i = 0; i < points.Length; i++) shares[i] /= sum;
    }
}
