/*
 * Build reads the parameters and clip slots into numbered tables, then makes each layer in two
 * passes: AddStates walks the tree of machines and registers states by path hash, and AddWays then
 * links them, as a way may lead to a state that comes later. Names are looked up through
 * Parameter, m_slots and Find; what fails goes to Complain and building carries on. The tables
 * fill up as Build runs, so a builder serves for one call.
 */
using System.Globalization;
using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>Turns an authored controller into a graph. What it can't make sense of is logged and left out.</summary>
internal sealed class GraphBuilder(AnimatorController source)
{
    /// <summary>
    /// A parameter's number is its place in this list; m_numbers leads there from the hash of its
    /// name.
    /// </summary>
    private readonly List<AnimatorParameter> m_parameters = [];
    private readonly Dictionary<int, int> m_numbers = [];
    private readonly Dictionary<string, int> m_slots = [];
    /// <summary>
    /// States of the layer being built whose ways are still to be linked, each with the ways shared
    /// by the machines around it, outermost first.
    /// </summary>
    private readonly List<(GraphState State, string Machine, List<StateTransition> Own,
        List<(string Machine, List<StateTransition> Ways)> Shared)> m_open = [];

    public ControllerGraph Build()
    {
        // Parameters and slots come before the layers, since states and conditions look them up.
        // All kinds share one set of names, so a trigger called like a float is refused.
        AddParameters(source.Floats, ParameterKind.Float);
        AddParameters(source.Ints, ParameterKind.Int);
        AddParameters(source.Bools, ParameterKind.Bool);
        AddParameters(source.Triggers, ParameterKind.Trigger);
        var clips = new List<AnimationClip>();
        foreach (var slot in source.Clips)
        {
            var name = slot.Name.Length > 0 ? slot.Name : slot.Clip?.Name ?? "";
            // The number is the count before adding, so it matches the clip's place in the list.
            // The first of two equal names stays.
            if (!m_slots.TryAdd(name, clips.Count)) Complain($"has two clips called \"{name}\"");
            else clips.Add(slot.Clip ?? AnimationClip.Of(name, AnimationClip.EmptyLength));
        }
        return new ControllerGraph
        {
            Layers = [.. source.Layers.Select(BuildLayer)],
            Parameters = [.. m_parameters],
            ParameterNumbers = m_numbers,
            Slots = m_slots,
            Clips = [.. clips],
        };
    }

    private void AddParameters(List<string> names, ParameterKind kind)
    {
        foreach (var entry in names)
        {
            var parts = entry.Split('=', StringSplitOptions.TrimEntries);
            var parameter = new AnimatorParameter(parts[0], kind, parts.Length > 1 ? Number(parts[1]) : 0);
            if (m_numbers.TryAdd(parameter.Hash, m_parameters.Count)) m_parameters.Add(parameter);
            else Complain($"has two parameters called \"{parts[0]}\"");
        }
    }

    private GraphLayer BuildLayer(AnimationLayer from)
    {
        // Only an earlier layer can be followed: the third may follow the first, while naming
        // itself or a later one is logged and gives -1.
        var follows = source.Layers.FindIndex(l => l.Name == from.Follows);
        if (from.Follows.Length > 0 && (follows < 0 || follows >= source.Layers.IndexOf(from)))
            Complain($"has no layer \"{from.Follows}\" before \"{from.Name}\"");
        var layer = new GraphLayer(from.Name, from.Weight, from.Mask, from.Additive, follows < source.Layers.IndexOf(from) ? follows : -1);
        m_open.Clear();
        AddStates(layer, "", from.States, [("", from.Always)]);
        // Gives each layer at least one state; this one has no clip and moves nothing.
        if (layer.States.Count == 0) AddStates(layer, "", [new MotionState { Name = "Empty" }], []);
        foreach (var (state, machine, own, shared) in m_open)
        {
            var ways = new List<GraphTransition>();
            // Shared ways come first, from the layer's inwards, then the state's own. Each is
            // looked up from the machine that holds it, not from the state's.
            foreach (var (from1, always) in shared) AddWays(ways, layer, state, from1, always, fromAnywhere: true);
            AddWays(ways, layer, state, machine, own, fromAnywhere: false);
            state.Ways = [.. ways];
        }
        return layer;
    }

    private void AddStates(GraphLayer layer, string machine, List<StateNode> nodes, List<(string, List<StateTransition>)> shared)
    {
        foreach (var node in nodes)
        {
            var path = machine.Length > 0 ? $"{machine}.{node.Name}" : node.Name;
            if (node is StateMachine inner)
            {
                var first = layer.States.Count;
                // A new list goes down, so the machine's ways reach its own states but not its
                // siblings.
                AddStates(layer, path, inner.States, [.. shared, (path, inner.Always)]);
                // The states just added begin at first, so the machine's path leads to the
                // earliest one, even inside a nested machine.
                if (layer.States.Count > first) layer.ByPath.TryAdd(Animator.Hash(path), layer.States[first]);
                else Complain($"has no states in \"{path}\"");
            }
            else if (node is MotionState motion)
            {
                var state = BuildState(layer, path, motion);
                layer.States.Add(state);
                // The short path too: code doesn't always know on which layer a character keeps a state.
                if (!layer.ByPath.TryAdd(state.PathHash, state)) Complain($"has two states called \"{state.Path}\"");
                layer.ByPath.TryAdd(Animator.Hash(path), state);
                m_open.Add((state, machine, motion.Ways, shared));
            }
        }
    }

    private GraphState BuildState(GraphLayer layer, string path, MotionState from)
    {
        var points = new List<GraphPoint>();
        // A blend wins over a single clip. Clips without a slot are left out, so Points can end up
        // empty.
        if (from.Blend is { } blend)
        {
            foreach (var point in blend.Points) AddPoint(point.Clip, new Vector2(point.X, point.Y));
        }
        else if (from.Clip.Length > 0)
        {
            AddPoint(from.Clip, Vector2.Zero);
        }
        return new GraphState
        {
            Path = $"{layer.Name}.{path}",
            PathHash = Animator.Hash($"{layer.Name}.{path}"),
            TagHash = from.Tag.Length == 0 ? 0 : Animator.Hash(from.Tag),
            Speed = from.Speed,
            SpeedBy = Parameter(from.SpeedBy),
            StartBy = Parameter(from.StartBy),
            Holds = from.Holds,
            X = Parameter(from.Blend?.X),
            Y = Parameter(from.Blend?.Y),
            Points = [.. points],
            Behaviours = from.Behaviours,
        };

        void AddPoint(string slot, Vector2 at)
        {
            if (m_slots.TryGetValue(slot, out var number)) points.Add(new GraphPoint(number, at));
            else Complain($"has no clip called \"{slot}\" for \"{path}\"");
        }
    }

    private void AddWays(List<GraphTransition> ways, GraphLayer layer, GraphState from, string machine, List<StateTransition> authored,
        bool fromAnywhere)
    {
        foreach (var way in authored)
        {
            if (Find(layer, machine, way.To) is not { } to)
            {
                Complain($"has no state \"{way.To}\" to go to from \"{from.Path}\"");
                continue;
            }
            var conditions = way.When.Select(Condition).ToArray();
            // One unknown condition drops the whole way, which would otherwise be taken with fewer
            // demands than were written.
            if (conditions.Any(c => c == null)) continue;
            ways.Add(new GraphTransition(to, [.. conditions.Select(c => c!.Value)], way.After, MathF.Max(way.Over, 0), way.At, fromAnywhere));
        }
    }

    private static GraphState? Find(GraphLayer layer, string machine, string name)
    {
        // From machine "A.B", "C" is tried as "A.B.C", then "A.C", then "C", so the nearest match
        // wins.
        while (true)
        {
            var path = machine.Length > 0 ? $"{machine}.{name}" : name;
            if (layer.ByPath.TryGetValue(Animator.Hash(path), out var found)) return found;
            if (machine.Length == 0) return null;
            machine = machine.Contains('.') ? machine[..machine.LastIndexOf('.')] : "";
        }
    }

    private GraphCondition? Condition(string text)
    {
        var at = text.AsSpan().IndexOfAny("=<>");
        var not = text.StartsWith('!');
        // "AttackIndex!=2" is cut at the "=", which leaves a "!" to trim from the name.
        var name = text[(not ? 1 : 0)..(at < 0 ? text.Length : at)].TrimEnd('!').Trim();
        var number = Parameter(name);
        if (number < 0) return null;
        var isTrigger = m_parameters[number].Kind == ParameterKind.Trigger;
        // Only the plain name of a trigger counts as using it; "!Name" merely tests it.
        if (at < 0) return new GraphCondition(number, isTrigger && !not, not ? Comparison.IsNotSet : Comparison.IsSet, 0);
        var comparison = text[at] switch
        {
            '>' => Comparison.Above,
            '<' => Comparison.Below,
            _ => at > 0 && text[at - 1] == '!' ? Comparison.NotEqual : Comparison.Equal,
        };
        return new GraphCondition(number, false, comparison, Number(text[(at + 1)..]));
    }

    private int Parameter(string? name)
    {
        if (string.IsNullOrEmpty(name)) return -1;
        if (m_numbers.TryGetValue(Animator.Hash(name), out var number)) return number;
        Complain($"has no parameter called \"{name}\"");
        return -1;
    }

    private float Number(string text)
    {
        // The invariant culture reads "0.5" the same on every machine; infinity and NaN are
        // refused.
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)) return number;
        Complain($"should have a number instead of \"{text}\"");
        return 0;
    }

    private void Complain(string what) => EngineLog.Error($"The controller \"{source.Address}\" {what}.");
}
