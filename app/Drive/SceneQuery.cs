using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Drive;

/// <summary>Finds and prints what is loaded, for scripts and people.</summary>
internal static class SceneQuery
{
    /// <summary>By a path or its end, or by a bare name anywhere; an active object wins over an inactive one.</summary>
    public static SceneObject? Find(string nameOrPath)
    {
        var matches = All().Where(IsMeant).ToList();
        return matches.Find(o => o.ActiveInHierarchy) ?? matches.FirstOrDefault();

        bool IsMeant(SceneObject o) =>
            nameOrPath.Contains('/') ? ('/' + o.Path).EndsWith('/' + nameOrPath, StringComparison.Ordinal) : o.Name == nameOrPath;
    }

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

    private static IEnumerable<SceneObject> Roots() => Scenes.Kept.Roots.Concat(Scenes.Active.Roots);

    private static IEnumerable<SceneObject> All() => Roots().SelectMany(Below);

    private static IEnumerable<SceneObject> Below(SceneObject top) => top.Children.SelectMany(c => Below(c.Object)).Prepend(top);

    private static void Print(SceneObject target, int depth)
    {
        var components = string.Join(' ', target.Components.Skip(1).Select(c => c.GetType().Name));
        Console.WriteLine($"{new string(' ', depth * 2)}{target.Name}{(target.ActiveSelf ? "" : " (inactive)")}  {components}");
        foreach (var child in target.Children) Print(child.Object, depth + 1);
    }
}
