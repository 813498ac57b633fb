using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>
/// Moves the objects below it, usually bones, through the states of a controller. Everything can be asked by hash:
/// parameters, tags, and states with or without their layer's name. Answers are there before anything woke; what was asked
/// for shows after the next step.
/// </summary>
public sealed partial class Animator : AnimatedComponent
{
    private readonly Pose m_pose = new();
    private readonly Dictionary<(int Path, int Layer), StateBehaviour[]> m_behaviours = [];
    private LayerPlayer[] m_layers = [];
    private ControllerGraph? m_graph;
    private int m_activation;
    private Rig? m_rig;

    [Authored(Meaning = "Goes on where it was after its object was switched off; otherwise it starts over")]
    public bool KeepState { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    [Authored(Meaning = "Clips that move the whole figure do so; otherwise their way is only reported")]
    public bool AppliesMotion { get; set; }

    /// <summary>
    /// Another controller starts from its beginning; parameters that both have keep their values. If only the clips
    /// differ, everything plays on.
    /// </summary>
    [Authored]
    public ControllerAsset? Controller
    {
        get;
        set
        {
            field = value;
            if (m_graph != null && m_graph != (value?.Graph ?? ControllerGraph.Empty)) Open();
        }
    }

    /// <summary>How far the clips moved the whole figure in the last step, as seen by the figure.</summary>
    public Vector3 MotionPosition { get; private set; }

    public Quaternion MotionRotation { get; private set; } = Quaternion.Identity;

    /// <summary>Raised after each step, for the component that moves the whole figure as its clips say.</summary>
    public event Action<Animator>? Moved;

    public int LayerCount => Layers.Length;

    internal Rig Rig => m_rig ??= new Rig(this, FindParameter);

    private LayerPlayer[] Layers
    {
        get
        {
            if (m_graph == null) Open();
            return m_layers;
        }
    }

    /// <summary>The number under which animators know a name, the same for parameters, tags and state paths.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var c in name) hash = (hash ^ c) * 16777619;
        return (int)hash;
    }

    /// <summary>The state that a layer is in; while it blends, still the old one.</summary>
    public StateInfo CurrentState(int layer) => (uint)layer < Layers.Length ? m_layers[layer].Current : default;

    /// <summary>For people: the path of the state that a layer is in.</summary>
    public string CurrentStateName(int layer) => (uint)layer < Layers.Length ? m_layers[layer].CurrentName : "";

    /// <summary>The state that a layer is blending to.</summary>
    public StateInfo NextState(int layer) => (uint)layer < Layers.Length ? m_layers[layer].Next : default;

    public bool IsBlending(int layer) => (uint)layer < Layers.Length && m_layers[layer].IsFading;

    public float GetLayerWeight(int layer) => (uint)layer < Layers.Length ? m_layers[layer].Weight : 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if ((uint)layer < Layers.Length && float.IsFinite(weight)) m_layers[layer].Weight = weight;
    }

    /// <summary>Enters a state at once.</summary>
    /// <param name="layer">By default the first one that has the state.</param>
    /// <param name="at">Where in its clip, in shares of its length.</param>
    public void Play(int path, int layer = -1, float at = 0) => Want(path, layer, at, 0);

    public void Play(string path, int layer = -1, float at = 0) => Play(Hash(path), layer, at);

    /// <param name="share">How long to blend, as a share of the new state's length.</param>
    public void CrossFade(int path, float share, int layer = -1, float at = 0) => Want(path, layer, at, MathF.Max(share, 0));

    public void CrossFade(string path, float share, int layer = -1, float at = 0) => CrossFade(Hash(path), share, layer, at);

    public void CrossFadeSeconds(int path, float seconds, int layer = -1, float at = 0) => Want(path, layer, at, -MathF.Max(seconds, 0));

    /// <summary>The behaviours of a state, in authored order; this animator's own copies.</summary>
    public IReadOnlyList<StateBehaviour> GetBehaviours(int path, int layer) => Behaviours(path, layer);

    /// <summary>One step by hand, which may last 0 seconds. The bones are in place when it returns.</summary>
    public void Advance(float seconds)
    {
        if (!Object.ActiveInHierarchy) return;
        AdvanceFrame(seconds);
    }

    protected override void AdvanceFrame(float seconds)
    {
        var layers = Layers;
        seconds *= Speed;
        if (!(seconds > 0 && float.IsFinite(seconds))) seconds = 0;
        foreach (var layer in layers) layer.Step(seconds);
        ClearUsedTriggers();
        // All layers make their poses before any is applied, since a new clip may add bones to the rig.
        foreach (var layer in layers) layer.MakePose();
        Rig.Rest(m_pose);
        m_pose.MotionRotation = Quaternion.Identity;
        foreach (var layer in layers) layer.LayOver(m_pose);
        Rig.Write(m_pose);
        CarryMotion();
        foreach (var layer in layers)
        {
            if (layers != m_layers || IsDestroyed) return;
            layer.Tell();
        }
    }

    protected internal override void OnAttached()
    {
        base.OnAttached();
        // An object that was switched off and on again starts over, even if its animator had been disabled before that,
        // as a dead enemy's is.
        if (m_activation > 0 && m_activation != Object.Activations) StartOver();
        m_activation = Object.Activations;
    }

    protected internal override void OnDetached()
    {
        base.OnDetached();
        if (Object.ActiveInHierarchy) return;
        StartOver();
        m_activation = 0;
    }

    private void StartOver()
    {
        if (KeepState || m_graph == null) return;
        ClearTriggers();
        foreach (var layer in m_layers) layer.Restart();
    }

    internal AnimationClip ClipAt(int slot) => Controller!.ClipAt(slot);

    internal StateBehaviour[] Behaviours(int path, int layer)
    {
        if ((uint)layer >= Layers.Length || m_layers[layer].Find(path) is not { Behaviours.Count: > 0 } state) return [];
        if (m_behaviours.TryGetValue((state.PathHash, layer), out var known)) return known;
        return m_behaviours[(state.PathHash, layer)] = [.. state.Behaviours.Select(Cloning.Copy)];
    }

    internal void Run(ClipCall call)
    {
        if (Object.IsDestroyed) return;
        new AuthoredCall { Target = Object, Do = call.Do, Value = call.Value }.Invoke();
    }

    private void Open()
    {
        var (old, oldNumbers) = (m_graph, m_numbers);
        m_graph = Controller?.Graph ?? ControllerGraph.Empty;
        m_numbers = [.. m_graph.Parameters.Select(p => p.First)];
        for (var i = 0; i < (old?.Parameters.Length ?? 0); i++)
        {
            if (m_graph.ParameterNumbers.TryGetValue(old!.Parameters[i].Hash, out var same)) m_numbers[same] = oldNumbers[i];
        }
        m_behaviours.Clear();
        m_layers = new LayerPlayer[m_graph.Layers.Length];
        for (var i = 0; i < m_layers.Length; i++)
        {
            var layer = m_graph.Layers[i];
            m_layers[i] = new LayerPlayer(this, layer, i, layer.Follows < 0 ? null : m_layers[layer.Follows]);
        }
        // Binding a clip records the figure's present pose as the one to return to, so it must happen before anything moves the figure.
        for (var i = 0; i < m_graph.Clips.Length; i++) Rig.Bind(ClipAt(i));
    }

    private void Want(int path, int layer, float at, float fade)
    {
        for (var i = Math.Max(layer, 0); i < (layer < 0 ? Layers.Length : Math.Min(layer + 1, Layers.Length)); i++)
        {
            if (m_layers[i].Find(path) is not { } state) continue;
            m_layers[i].Want(state, at, fade);
            return;
        }
        EngineLog.Warning("The animator has no such state to play.", this);
    }

    private void CarryMotion()
    {
        (MotionPosition, MotionRotation) = (m_pose.MotionPosition, m_pose.MotionRotation);
        if (AppliesMotion)
        {
            Transform.LocalPosition += Vector3.Transform(MotionPosition, Transform.LocalRotation);
            Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * MotionRotation);
        }
        Moved?.Invoke(this);
    }
}
