using System.Numerics;

namespace Quarry.Engine.Animation;

public enum ParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}

public sealed record AnimatorParameter(string Name, ParameterKind Kind, float First)
{
    public int Hash { get; } = Animator.Hash(Name);
}

/// <summary>A controller made ready to run: names turned into numbers.</summary>
internal sealed class ControllerGraph
{
    public static readonly ControllerGraph Empty = new();

    public AnimatorParameter[] Parameters { get; init; } = [];

    public Dictionary<int, int> ParameterNumbers { get; init; } = [];

    public Dictionary<string, int> Slots { get; init; } = [];

    public AnimationClip[] Clips { get; init; } = [];

    public GraphLayer[] Layers { get; init; } = [];
}

internal sealed record GraphLayer(string Name, float Weight, List<string> Mask, bool Additive, int Follows = -1)
{
    public List<GraphState> States { get; } = [];

    /// <summary>Each state twice: by the hash of its path with the layer's name, and by that of its path without it.</summary>
    public Dictionary<int, GraphState> ByPath { get; } = [];
}

internal sealed class GraphState
{
    public required string Path { get; init; }

    public required int PathHash { get; init; }

    public required int TagHash { get; init; }

    public float Speed { get; init; }

    public int SpeedBy { get; init; }

    public int StartBy { get; init; }

    public bool Holds { get; init; }

    /// <summary>The parameters that choose how the clips are mixed, by number; -1 for none.</summary>
    public int X { get; init; }

    public int Y { get; init; }

    /// <summary>The clips to mix and their places: one for a state with a single clip, none for a state that moves nothing.</summary>
    public GraphPoint[] Points { get; init; } = [];

    public GraphTransition[] Ways { get; set; } = [];

    public required List<StateBehaviour> Behaviours { get; init; }
}

internal readonly record struct GraphPoint(int Slot, Vector2 At);

internal sealed record GraphTransition(GraphState To, GraphCondition[] When, float After, float Over, float At, bool FromAnywhere);

internal enum Comparison
{
    IsSet,
    IsNotSet,
    Equal,
    NotEqual,
    Above,
    Below,
}

internal readonly record struct GraphCondition(int Parameter, bool IsTrigger, Comparison Comparison, float Value)
{
    public bool Holds(float value) => Comparison switch
    {
        Comparison.IsSet => value != 0,
        Comparison.IsNotSet => value == 0,
        Comparison.Equal => value == Value,
        Comparison.NotEqual => value != Value,
        Comparison.Above => value > Value,
        _ => value < Value,
    };
}
