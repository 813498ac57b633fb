/*
 * Polls an animator in each frame, with one tracker for each layer, and turns what its states do
 * into calls to registered handlers. Registration only writes to a dictionary of states, keyed by
 * the hash of their path, and the trackers are given that same dictionary, so the order of waking
 * and registering does not matter. Each state keeps separate lists for entering, leaving and timed
 * moments, and remembers how far into the clip it has already called.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimEvents;

/// <summary>
/// Watches an animator and calls whoever waits for a state to begin, to end, or to reach a moment. States are named by
/// their full path: "Layer.Machine.State". Whoever registers may do so before this wakes.
/// </summary>
public sealed class AnimatorEvents : Component
{
    private static readonly ILog m_log = new Log<AnimatorEvents>();

    [Authored(Meaning = "Left out: the one on this object or below")] private Animator? m_animator;

    /// <summary>
    /// An entry is never replaced by a registration, since the trackers may hold the same object as
    /// their current state.
    /// </summary>
    private readonly Dictionary<int, TimedState> m_states = [];
    /// <summary>
    /// Knows only what was set through the indexer. A bool set on the animator directly does not
    /// show up here.
    /// </summary>
    private readonly Dictionary<int, bool> m_flags = [];
    /// <summary>
    /// Empty until OnWake has found an animator, and until then IsInState is false for every path.
    /// </summary>
    private LayerTracker<TimedState>[] m_layers = [];

    /// <summary>A switch of the animator, remembered here.</summary>
    public bool this[string name]
    {
        get => this[Animator.Hash(name)];
        set => this[Animator.Hash(name)] = value;
    }

    public bool this[int name]
    {
        get => m_flags.GetValueOrDefault(name);
        set
        {
            m_flags[name] = value;
            m_animator?.SetBool(name, value);
        }
    }

    public void AddEnterEvent(string path, IAnimatorEvent handler) => GetOrCreateState(path).EnterEvents.AddLast(handler);

    public void AddLeaveEvent(string path, IAnimatorEvent handler) => GetOrCreateState(path).LeaveEvents.AddLast(handler);

    /// <param name="normalizedTime">0 at the start of the clip, 1 at its end; below 0 means in every frame.</param>
    public void AddEvent(string path, float normalizedTime, IAnimatorEvent handler) =>
        GetOrCreateState(path).TimedEvents.AddLast((normalizedTime, handler));

    /// <summary>
    /// Compares by reference and takes out every entry of the handler, so one call undoes two
    /// registrations. A path that nobody knows is left unknown, as Find creates nothing.
    /// </summary>
    public void RemoveEnterEvent(string path, IAnimatorEvent handler) => Find(path)?.EnterEvents.RemoveAll(e => e == handler);

    public void RemoveLeaveEvent(string path, IAnimatorEvent handler) => Find(path)?.LeaveEvents.RemoveAll(e => e == handler);

    public void RemoveEvent(string path, IAnimatorEvent handler) => Find(path)?.TimedEvents.RemoveAll(e => e.Handler == handler);

    public bool HasEvent(string path, IAnimatorEvent handler) => Find(path)?.TimedEvents.Any(e => e.Handler == handler) == true;

    /// <summary>
    /// True if the state is current on at least one layer.
    /// </summary>
    public bool IsInState(string path) => Find(path) is { } state && m_layers.Any(layer => layer.CurrentState == state);

    protected override void OnWake()
    {
        m_animator ??= GetComponentInChildren<Animator>(includeInactive: true);
        if (m_animator == null)
        {
            m_log.Error("Animator not found!", this);
            return;
        }
        m_layers = new LayerTracker<TimedState>[m_animator.LayerCount];
        // The factory makes an empty state, for those that the animator enters without anyone
        // having registered.
        for (var i = 0; i < m_layers.Length; i++) m_layers[i] = new LayerTracker<TimedState>(m_states, static _ => new TimedState());
    }

    protected override void OnUpdate()
    {
        if (!m_animator.IsAlive()) return;
        // The controller can be exchanged after waking. The smaller count keeps the index within
        // both the trackers and the animator's present layers.
        for (var i = 0; i < Math.Min(m_layers.Length, m_animator.LayerCount); i++) m_layers[i].Update(m_animator, i);
    }

    private TimedState? Find(string path) => m_states.GetValueOrDefault(Animator.Hash(path));

    private TimedState GetOrCreateState(string path)
    {
        var hash = Animator.Hash(path);
        if (m_states.TryGetValue(hash, out var state)) return state;
        return m_states[hash] = new TimedState();
    }

    /// <summary>One state with everyone who waits for it.</summary>
    private sealed class TimedState : ITrackedState
    {
        /// <summary>
        /// Where the last window ended, as a share of the clip. The next window starts here, so no
        /// moment falls between two frames.
        /// </summary>
        private float m_lastUpdateTime;

        public LinkedList<IAnimatorEvent> EnterEvents { get; } = [];

        public LinkedList<IAnimatorEvent> LeaveEvents { get; } = [];

        public LinkedList<(float Time, IAnimatorEvent Handler)> TimedEvents { get; } = [];

        public void Enter(StateInfo info) => EnterEvents.Walk(static e => e.Invoke());

        public void Leave(StateInfo info)
        {
            LeaveEvents.Walk(static e => e.Invoke());
            // The next visit to this state must begin its first window at 0, not where this visit
            // stopped.
            m_lastUpdateTime = 0;
        }

        public void Update(StateInfo info)
        {
            // The time of a looping state goes on counting, so only its fraction is a place in the
            // clip: 2.25 becomes 0.25.
            var time = info.Loops ? info.Time - MathF.Truncate(info.Time) : info.Time;
            var start = m_lastUpdateTime;
            m_lastUpdateTime = time;
            // The clip has begun again since the last frame. Going from 0.9 to 1.1 gives a time of
            // 0.1, so the windows are 0.9 to 1 and then 0 to 0.1, and moments at 0.95 and at 0.05
            // are both called.
            if (start > time)
            {
                InvokeBetween(start, 1);
                start = 0;
            }
            InvokeBetween(start, time);
        }

        private void InvokeBetween(float start, float end)
        {
            // Most frames hold no moment, so they pay for no walk.
            foreach (var (time, _) in TimedEvents)
            {
                if (!IsDue(time, start, end)) continue;
                InvokeDue(start, end);
                // Handlers may have changed the list, and a LinkedList enumerator throws if it
                // moves on after a change, so the loop must end here.
                return;
            }
        }

        /// <summary>
        /// Tests each moment again, because the search stopped at the first one due. The lambda
        /// captures the window and so costs an allocation, which being a method of its own limits
        /// to frames with something to call.
        /// </summary>
        private void InvokeDue(float start, float end) => TimedEvents.Walk(timed =>
        {
            if (IsDue(timed.Time, start, end)) timed.Handler.Invoke();
        });

        /// <summary>The start belongs to the window, the end to the next one.</summary>
        private static bool IsDue(float time, float start, float end) => time < 0 || time >= start && time < end;
    }
}
