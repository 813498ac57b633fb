/*
 * Runs one layer of an animator's state graph with two reusable playbacks, one for the present
 * state and one for the state being faded in. Step moves them on, gathers the clip calls they pass
 * and picks the next state. MakePose then mixes them into weighted sums, LayOver blends those onto
 * the layers below, and Tell reports state changes and runs the gathered calls. Go starts a fade
 * and EndFade completes it by swapping the playbacks, so visit numbers, not playback objects,
 * identify a stay in a state.
 */
using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>One layer of one animator: the state it is in, the one it is going to, and the pose they make.</summary>
internal sealed class LayerPlayer
{
    private readonly Animator m_animator;
    private readonly GraphLayer m_layer;
    private readonly int m_index;
    private readonly Pose m_pose;
    /// <summary>
    /// Serves both a fade that interrupted another one and a state that holds the pose it was
    /// entered with. It carries bones and values but no motion, which CopyFrom leaves out.
    /// </summary>
    private readonly Pose m_kept = new();
    private readonly List<ClipCall> m_calls = [];
    private Playback m_current = new();
    private Playback m_next = new();
    private bool[] m_mask = [];
    private float m_faded;
    private float m_fadeLength;
    private bool m_leavesKeptPose;
    /// <summary>
    /// Raised before each start, so real visits begin at 1 and never match the 0 of an empty told
    /// entry.
    /// </summary>
    private int m_visits;

    private GraphState? m_wanted;
    private float m_wantedAt;
    private float m_wantedFade;

    /// <summary>
    /// Info is stored because the playback may already have been started with another state when
    /// the exit is told.
    /// </summary>
    private (Playback? Playback, int Visit, StateInfo Info) m_toldCurrent;
    private (Playback? Playback, int Visit, StateInfo Info) m_toldNext;

    public LayerPlayer(Animator animator, GraphLayer layer, int index, LayerPlayer? followed)
    {
        (m_animator, m_layer, m_index) = (animator, layer, index);
        // A following layer shares the pose object of the followed one, which must therefore make
        // its pose before this layer lays it over.
        m_pose = followed?.m_pose ?? new Pose();
        Weight = layer.Weight;
        Restart();
    }

    public float Weight { get; set; }

    public bool IsFading { get; private set; }

    public StateInfo Current => m_current.Info;

    public string CurrentName => m_current.State.Path;

    public StateInfo Next => IsFading ? m_next.Info : default;

    public GraphState? Find(int path) => m_layer.ByPath.GetValueOrDefault(path);

    public void Restart()
    {
        (IsFading, m_leavesKeptPose, m_wanted) = (false, false, null);
        // With nothing remembered, the states dropped here get no exit, and the first state gets
        // an enter at the next Tell.
        m_toldCurrent = m_toldNext = default;
        m_calls.Clear();
        m_current.Start(m_animator, m_layer.States[0], 0, ++m_visits);
    }

    /// <summary>Asks for a state; it is entered at the next step.</summary>
    /// <param name="fade">Share of the new state's length to blend for, negative for seconds.</param>
    public void Want(GraphState state, float at, float fade) => (m_wanted, m_wantedAt, m_wantedFade) = (state, at, fade);

    public void Step(float seconds)
    {
        m_current.Advance(m_animator, seconds);
        // Advance sets the span of time that is searched for calls, so it has to come first.
        m_current.CollectCalls(m_animator, m_calls);
        if (IsFading)
        {
            m_next.Advance(m_animator, seconds);
            m_next.CollectCalls(m_animator, m_calls);
            m_faded += seconds;
            if (m_faded >= m_fadeLength) EndFade();
        }
        // A wanted state goes before transitions and may break into a fade. Transitions are tried
        // only while no fade runs, which includes the step that ended one.
        if (m_wanted is { } wanted)
        {
            m_wanted = null;
            Go(wanted, m_wantedAt, m_wantedFade);
        }
        else if (!IsFading)
        {
            TakeWay();
        }
    }

    public void MakePose()
    {
        if (m_layer.Follows >= 0) return;
        m_pose.Clear(m_animator.Rig);
        var share = IsFading ? Math.Clamp(m_faded / m_fadeLength, 0, 1) : 0;
        // Eases the fade at both ends: a quarter of the way gives 0.25 * 0.25 * 2.5 = 0.156, half
        // gives 0.5.
        share = share * share * (3 - 2 * share);
        if (share < 1)
        {
            if (m_leavesKeptPose || m_current.State.Holds) m_pose.Add(m_kept, 1 - share);
            else m_current.AddTo(m_pose, m_animator, 1 - share, m_layer.Additive);
        }
        if (!IsFading) return;
        if (m_next.State.Holds) m_pose.Add(m_kept, share);
        else m_next.AddTo(m_pose, m_animator, share, m_layer.Additive);
    }

    /// <summary>Lays this layer's pose over what the layers before it made.</summary>
    public void LayOver(Pose below)
    {
        var weight = Math.Clamp(Weight, 0, 1);
        if (!(weight > 0)) return;
        var rig = m_animator.Rig;
        // The rig grows when clips are bound, perhaps after this pose was made. The pose below
        // isn't fitted here and must already have room.
        m_pose.Fit(rig);
        if (m_layer.Mask.Count > 0 && m_mask.Length != rig.BoneCount) FindMask(rig);
        for (var i = 0; i < rig.BoneCount; i++)
        {
            if (m_layer.Mask.Count > 0 && !m_mask[i]) continue;
            Lay(ref m_pose.Bones[i], ref below.Bones[i], weight);
        }
        for (var i = 0; i < rig.ValueCount; i++)
        {
            var (sum, share) = m_pose.Values[i];
            // With 4 below at weight 1, and a sum of 10 at share 1 laid over at weight 0.5, this
            // gives 4 * 0.5 + 10 * 0.5 = 7. The mask doesn't apply to values.
            var left = 1 - Math.Min(share, 1) * weight;
            below.Values[i] = (below.Values[i].Sum * left + sum * weight, below.Values[i].Weight * left + share * weight);
        }
        if (m_pose.MotionWeight <= 0 || m_layer.Additive) return;
        var moved = Math.Min(m_pose.MotionWeight, 1) * weight;
        below.MotionPosition = Vector3.Lerp(below.MotionPosition, m_pose.MotionPosition / m_pose.MotionWeight, moved);
        below.MotionRotation = Quaternion.Slerp(below.MotionRotation, Quaternion.Normalize(m_pose.MotionRotation), moved);
    }

    /// <summary>Tells behaviours and clip calls, after the whole figure was posed.</summary>
    public void Tell()
    {
        var (wasCurrent, wasNext) = (m_toldCurrent, m_toldNext);
        m_toldCurrent = (m_current, m_current.Visit, m_current.Info);
        m_toldNext = IsFading ? (m_next, m_next.Visit, m_next.Info) : default;
        // Local copies keep this round intact if a behaviour restarts the layer, which resets the
        // fields.
        var (current, next) = (m_toldCurrent, m_toldNext);
        TellExit(wasCurrent, current.Visit, next.Visit);
        TellExit(wasNext, current.Visit, next.Visit);
        TellPresence(current, wasCurrent.Visit, wasNext.Visit);
        TellPresence(next, wasCurrent.Visit, wasNext.Visit);
        if (m_calls.Count == 0) return;
        // Copied and cleared first, so that a call which changes the list can't disturb the loop.
        var calls = m_calls.ToArray();
        m_calls.Clear();
        foreach (var call in calls) m_animator.Run(call);
    }

    /// <summary>
    /// When a fade from visit 3 to 4 ends, only 4 is still present: 3 gets its exit, and 4 gets an
    /// update instead of a second enter.
    /// </summary>
    private void TellExit((Playback? Playback, int Visit, StateInfo Info) told, int stays1, int stays2)
    {
        if (told.Playback == null || told.Visit == stays1 || told.Visit == stays2) return;
        foreach (var behaviour in m_animator.Behaviours(told.Info.PathHash, m_index)) behaviour.OnStateExit(m_animator, told.Info, m_index);
    }

    private void TellPresence((Playback? Playback, int Visit, StateInfo Info) now, int known1, int known2)
    {
        if (now.Playback == null) return;
        var isNew = now.Visit != known1 && now.Visit != known2;
        foreach (var behaviour in m_animator.Behaviours(now.Info.PathHash, m_index))
        {
            if (isNew) behaviour.OnStateEnter(m_animator, now.Info, m_index);
            else behaviour.OnStateUpdate(m_animator, now.Info, m_index);
        }
    }

    private void TakeWay()
    {
        foreach (var way in m_current.State.Ways)
        {
            if (!float.IsNaN(way.After) && !m_current.HasPassed(way.After)) continue;
            if (!Holds(way, out var usesTrigger)) continue;
            // A transition from any state may also restart the present one, but only by a trigger: a lasting condition
            // would restart it in every step.
            if (way.FromAnywhere && way.To == m_current.State && !usesTrigger) continue;
            // Triggers are used up only once the whole way is taken; a way that fails on another
            // condition leaves them set.
            foreach (var condition in way.When)
            {
                if (condition.IsTrigger) m_animator.UseTrigger(condition.Parameter);
            }
            // Go reads a negative fade as seconds, so an Over of 0.3 blends for 0.3 seconds.
            Go(way.To, way.At, -way.Over);
            return;
        }
    }

    private bool Holds(GraphTransition way, out bool usesTrigger)
    {
        usesTrigger = false;
        foreach (var condition in way.When)
        {
            if (!condition.Holds(m_animator.Number(condition.Parameter))) return false;
            usesTrigger |= condition.IsTrigger;
        }
        return true;
    }

    private void Go(GraphState to, float at, float fade)
    {
        // Keeps the last pose, for a new state that holds it or for a fade that begins during another one.
        if (to.Holds || IsFading) m_kept.CopyFrom(m_pose);
        if (IsFading)
        {
            // The state that weighs more stays current; the other playback is overwritten by the
            // start below.
            if (m_faded > m_fadeLength / 2) (m_current, m_next) = (m_next, m_current);
            m_leavesKeptPose = true;
        }
        m_next.Start(m_animator, to, at, ++m_visits);
        (m_faded, m_fadeLength) = (0, fade < 0 ? -fade : fade * m_next.Length);
        IsFading = true;
        // A zero or NaN length enters the state at once.
        if (!(m_fadeLength > 0)) EndFade();
    }

    private void EndFade()
    {
        (m_current, m_next) = (m_next, m_current);
        IsFading = m_leavesKeptPose = false;
    }

    private void Lay(ref BonePose from, ref BonePose to, float weight)
    {
        // Opposed rotations can sum to nearly zero, which has no direction to normalize.
        if (from.RotationWeight > 0 && from.Rotation.LengthSquared() > 1e-6f)
        {
            var share = Math.Min(from.RotationWeight, 1) * weight;
            var turn = Quaternion.Normalize(from.Rotation);
            if (m_layer.Additive) to.Rotation = Quaternion.Normalize(to.Rotation * Quaternion.Lerp(Quaternion.Identity, turn, share));
            else to.Rotation = share > 0.999f ? turn : Quaternion.Lerp(to.Rotation, turn, share);
        }
        if (from.PositionWeight > 0)
        {
            // The weighted branch divides the sum by its weight: a sum of 3 at weight 0.5 means
            // position 6, approached halfway at full layer weight.
            if (m_layer.Additive) to.Position += from.Position * weight;
            else to.Position = Vector3.Lerp(to.Position, from.Position / from.PositionWeight, Math.Min(from.PositionWeight, 1) * weight);
        }
        if (from.ScaleWeight > 0) to.Scale = Vector3.Lerp(to.Scale, from.Scale / from.ScaleWeight, Math.Min(from.ScaleWeight, 1) * weight);
    }

    private void FindMask(Rig rig)
    {
        m_mask = new bool[rig.BoneCount];
        for (var i = 0; i < m_mask.Length; i++)
        {
            // Walks up the parents, so a name in the mask also covers everything below it. The
            // animator's own transform ends the walk untested.
            for (var at = rig.BoneAt(i); at != null && at != m_animator.Transform && !m_mask[i]; at = at.Parent)
                m_mask[i] = m_layer.Mask.Contains(at.Name);
        }
    }
}
