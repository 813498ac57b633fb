namespace Quarry.Engine.Animation;

/// <summary>
/// The states of a character or a piece of interface, in layers, and what leads from one to the next. Shared by all who
/// use it; what is going on is kept by each <see cref="Animator"/>.
/// </summary>
public sealed class AnimatorController : ControllerAsset
{
    private ControllerGraph? m_graph;

    [Authored(Meaning = "Names, each with its first value if that isn't 0: Speed=1")] public List<string> Floats { get; set; } = [];

    [Authored] public List<string> Ints { get; set; } = [];

    [Authored(Meaning = "Names, with =1 for those that are set at first")] public List<string> Bools { get; set; } = [];

    [Authored(Meaning = "Flags that the transition which uses them clears")] public List<string> Triggers { get; set; } = [];

    [Authored] public List<ClipSlot> Clips { get; set; } = [];

    [Authored] public List<AnimationLayer> Layers { get; set; } = [];

    internal override ControllerGraph Graph => m_graph ??= new GraphBuilder(this).Build();

    internal override AnimationClip ClipAt(int slot) => Graph.Clips[slot];
}

/// <summary>States of which one plays at a time, laid over the layers before it.</summary>
public sealed class AnimationLayer : IAuthoredRecord
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public float Weight { get; set; } = 1;

    [Authored(Meaning = "Bones that the layer moves, each with all below it; by default all")] public List<string> Mask { get; set; } = [];

    [Authored(Meaning = "Adds its movement to the layers before it instead of replacing theirs")] public bool Additive { get; set; }

    [Authored(Meaning = "Shows what this earlier layer plays, with a mask and weight of its own, instead of having states")]
    public string Follows { get; set; } = "";

    [Authored(Meaning = "The first one is where it starts")] public List<StateNode> States { get; set; } = [];

    [Authored(Meaning = "Ways that lead on from any state")] public List<StateTransition> Always { get; set; } = [];
}

/// <summary>A state, or a machine of further states.</summary>
public abstract class StateNode : IAuthoredRecord
{
    [Authored] public string Name { get; set; } = "";
}

/// <summary>States with a common name in front of theirs. Going to the machine means going to its first state.</summary>
public sealed class StateMachine : StateNode
{
    [Authored] public List<StateNode> States { get; set; } = [];

    [Authored(Meaning = "Ways that lead on from each of its states")] public List<StateTransition> Always { get; set; } = [];
}

/// <summary>Plays a clip or a blend of clips.</summary>
public sealed class MotionState : StateNode
{
    [Authored(Meaning = "Name of a slot")] public string Clip { get; set; } = "";

    [Authored(Meaning = "Instead of one clip")] public ClipBlend? Blend { get; set; }

    [Authored] public string Tag { get; set; } = "";

    [Authored] public float Speed { get; set; } = 1;

    [Authored(Meaning = "A number that multiplies the speed")] public string SpeedBy { get; set; } = "";

    [Authored(Meaning = "A number that says where in the clip to begin, 0 to 1")] public string StartBy { get; set; } = "";

    [Authored(Meaning = "Keeps the pose that the layer had on entry, for states that only decide where to go")] public bool Holds { get; set; }

    [Authored] public List<StateTransition> Ways { get; set; } = [];

    [Authored] public List<StateBehaviour> Behaviours { get; set; } = [];
}

/// <summary>Clips laid out on a plane; two numbers choose the place between them.</summary>
public sealed class ClipBlend : IAuthoredRecord
{
    [Authored] public string X { get; set; } = "";

    [Authored(Meaning = "Left out: a blend along one line")] public string Y { get; set; } = "";

    [Authored] public List<BlendPoint> Points { get; set; } = [];
}

public sealed class BlendPoint : IAuthoredRecord
{
    [Authored(Meaning = "Name of a slot")] public string Clip { get; set; } = "";

    [Authored] public float X { get; set; }

    [Authored] public float Y { get; set; }
}

/// <summary>A way to another state.</summary>
public sealed class StateTransition : IAuthoredRecord
{
    [Authored(Meaning = "A state or machine, looked for from here outwards")] public string To { get; set; } = "";

    [Authored(Meaning = "All must hold: IsMove; !IsMove; AttackIndex=2; Speed>0.5; a trigger's name")] public List<string> When { get; set; } = [];

    [Authored(Meaning = "Only from this share of the state's clip on")] public float After { get; set; } = float.NaN;

    [Authored(Meaning = "Seconds of blending")] public float Over { get; set; }

    [Authored(Meaning = "Where in the next state to begin, 0 to 1")] public float At { get; set; }
}
