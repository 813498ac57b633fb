using Quarry.Engine;

namespace KeelDI;

/// <summary>
/// Finds one object by a path such as "Window/Buttons/*": the first name anywhere below an active root (or a root, with a
/// leading "/"), each further one a direct child, "*" the first active child.
/// </summary>
public sealed class MaskFinder
{
    private const char PathSeparator = '/';
    private const string AnyActiveMask = "*";

    public SceneObject Find(string path) => Find(path, strict: true)!;

    public SceneObject Find(string path, Transform startingFrom)
    {
        var steps = Split(path, out var fromRoot);
        if (fromRoot) throw new ContainerException("Remove first '/' to search from definite object");
        return Walk(startingFrom.Object, steps, strict: true)!;
    }

    /// <summary>Null where nothing is at the path; a malformed path fails all the same.</summary>
    internal SceneObject? TryFind(string path) => Find(path, strict: false);

    private static SceneObject? Find(string path, bool strict)
    {
        var steps = Split(path, out var fromRoot);
        var start = fromRoot
            ? Scenes.ActiveRoots().FirstOrDefault(r => r.Name == steps[0])
            : Scenes.ActiveRoots().Select(r => r.Name == steps[0] ? r : r.FindDescendant(steps[0])).FirstOrDefault(o => o != null);
        if (start != null) return Walk(start, steps.AsSpan(1), strict);
        if (!strict) return null;
        throw new ContainerException(fromRoot ? $"Can't find root game object \"/{steps[0]}\"" : $"Can't find game object \"{steps[0]}\"");
    }

    private static SceneObject? Walk(SceneObject at, ReadOnlySpan<string> steps, bool strict)
    {
        foreach (var step in steps)
        {
            SceneObject? next = null;
            foreach (var child in at.Children)
            {
                if (step == AnyActiveMask ? !child.Object.ActiveInHierarchy : child.Object.Name != step) continue;
                next = child.Object;
                break;
            }
            if (next == null) return strict ? throw new ContainerException($"Can't find game object at \"/{at.Path}/{step}\"") : null;
            at = next;
        }
        return at;
    }

    private static string[] Split(string path, out bool fromRoot)
    {
        fromRoot = path.StartsWith(PathSeparator);
        var steps = path[(fromRoot ? 1 : 0)..].Split(PathSeparator);
        if (steps.Contains("")) throw new ContainerException("Invalid path: " + path);
        if (steps[0] == AnyActiveMask) throw new ContainerException("Path can't start with symbol \"*\"!");
        return steps;
    }
}
