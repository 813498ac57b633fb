using System.Xml;
using System.Xml.Linq;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Checking;

/// <summary>
/// Finds ways, clips and conditions of animators that lead nowhere, movements that would stand still, and moments of states
/// that there aren't: a blow whose moment never comes hurts nobody.
/// </summary>
internal sealed class AnimatorCheck(string source)
{
    /// <summary>What stands around names in conditions.</summary>
    private static readonly char[] s_signs = [';', '!', '=', '<', '>'];

    private readonly HashSet<string> m_states = [];
    private readonly List<ContentException> m_mistakes = [];

    public void Look(string file, object asset)
    {
        if (asset is not ControllerAsset controller) return;
        foreach (var layer in (controller as AnimatorController)?.Layers ?? []) AddStates(layer.Name, layer.States);
        EngineLog.Logged += Note;
        // Looking for a clip makes a controller put itself together, and complain.
        new OverrideController(controller).FindClip("");
        EngineLog.Logged -= Note;

        void Note(LogLine line)
        {
            // What is wrong in the controller below is said of that one.
            if (controller is AnimatorController || line.Message.EndsWith("to replace.", StringComparison.Ordinal))
                m_mistakes.Add(new ContentException(file, FindLine(file, line.Message), line.Message));
        }
    }

    public IEnumerable<ContentException> Compare()
    {
        var attributes = Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories)
            .SelectMany(f => NameCheck.ReadXml(f).Select(a => (File: f, Attribute: a)));
        return m_mistakes.Concat(
            from written in attributes
            let reason = written.Attribute.Name.LocalName switch
            {
                "stateFullPath" or "animationStatePath" when !m_states.Contains(written.Attribute.Value) =>
                    $"No animator has the state \"{written.Attribute.Value}\".",
                "keys" when written.Attribute.Parent!.Name == nameof(ClipTrack) => FindReason(written.Attribute),
                _ => null,
            }
            where reason != null
            select ContentException.At(written.File, written.Attribute, reason));
    }

    private void AddStates(string path, List<StateNode> nodes)
    {
        foreach (var node in nodes)
        {
            if (node is StateMachine machine) AddStates($"{path}.{node.Name}", machine.States);
            else m_states.Add($"{path}.{node.Name}");
        }
    }

    /// <summary>A key is a moment and what the field is then.</summary>
    private static string? FindReason(XAttribute keys)
    {
        var all = keys.Value.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(k => k.Split((char[])[' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries)).ToList();
        if (all.SelectMany(k => k).FirstOrDefault(n => !float.TryParse(n, out _)) is { } word) return $"\"{word}\" should be a number.";
        if (all.DistinctBy(k => k.Length).Count() > 1) return "Each key needs as many numbers as the others.";
        var isOfThree = (string?)keys.Parent!.Attribute("field") is "position" or "rotation" or "scale";
        return isOfThree && all[0].Length != 4 ? "Each key needs a moment and three numbers." : null;
    }

    /// <summary>The line with what the message puts in quotes, after the file's own name: first what is missing, then for what.</summary>
    private static int FindLine(string file, string message)
    {
        var written = NameCheck.ReadXml(file).ToList();
        var names = message.Split('"').Where((_, i) => i % 2 == 1).Skip(1);
        var found = names.Select(n => written.Find(a => a.Value.Split(s_signs, StringSplitOptions.TrimEntries).Contains(n)));
        return found.FirstOrDefault(a => a != null) is IXmlLineInfo place ? place.LineNumber : 1;
    }
}
