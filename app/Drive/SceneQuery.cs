using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Drive;

/// <summary>Finds and prints what is loaded, for scripts and people.</summary>
internal static class SceneQuery
{
    /// <summary>By a path or its end, or by a bare name anywhere; an active object wins over an inactive one.</summary>
    public static SceneObject? Find(string nameOrPath) => FindActive(nameOrPath) ?? Find(nameOrPath, includeInactive: true);

    /// <summary>The same, but only what is there for the player. Cheap enough for every frame in which a script waits.</summary>
    public static SceneObject? FindActive(string nameOrPath) => Find(nameOrPath, includeInactive: false);

    public static bool IsTextShown(string text) => Scenes.FindAll<Label>().Exists(l => l.Text.Contains(text, StringComparison.Ordinal));

    public static void PrintTree(SceneObject? root)
    {
        foreach (var top in root != null ? [root] : Roots()) Print(top, 0);
    }

    public static void PrintFields(SceneObject target)
    {
        Console.WriteLine($"{target.Path} at {target.Transform.Position} active {target.ActiveInHierarchy}");
        foreach (var component in target.Components)
        {
            Console.WriteLine($"  {component.GetType().Name}{(component.Enabled ? "" : " (off)")}");
            foreach (var member in AuthoredMember.Of(component.GetType()))
            {
                Console.WriteLine($"    {member.Name} = {EngineLog.Describe(member.Get(component))}");
            }
        }
    }

    private static SceneObject? Find(string nameOrPath, bool includeInactive)
    {
        var (path, name) = ('/' + nameOrPath, nameOrPath[(nameOrPath.LastIndexOf('/') + 1)..]);
        foreach (var root in Roots())
        {
            if (FindBelow(root) is { } found) return found;
        }
        return null;

        SceneObject? FindBelow(SceneObject top)
        {
            if (!includeInactive && !top.ActiveInHierarchy) return null;
            if (top.Name == name && ('/' + top.Path).EndsWith(path, StringComparison.Ordinal)) return top;
            for (var i = 0; i < top.Children.Count; i++)
            {
                if (FindBelow(top.Children[i].Object) is { } found) return found;
            }
            return null;
        }
    }

    private static IEnumerable<SceneObject> Roots() => Scenes.Kept.Roots.Concat(Scenes.Active.Roots);

    private static void Print(SceneObject target, int depth)
    {
        var components = string.Join(' ', target.Components.Skip(1).Select(c => c.GetType().Name));
        Console.WriteLine($"{new string(' ', depth * 2)}{target.Name}{(target.ActiveSelf ? "" : " (inactive)")}  {components}");
        foreach (var child in target.Children) Print(child.Object, depth + 1);
    }
}
