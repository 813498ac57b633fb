using System.Reflection;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Names fields that are left out, though their class is written as if they were always there: it would fail as soon as it
/// is used.
/// </summary>
internal sealed class RequiredCheck(string source)
{
    private readonly NullabilityInfoContext m_nullability = new();

    /// <summary>Templates that others are made of, and that may be completed there.</summary>
    private readonly HashSet<string> m_used = Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories)
        .SelectMany(NameCheck.ReadXml).Where(a => a.Parent!.Name == "use" && a.Name == "template").Select(a => a.Value).ToHashSet();

    public List<ContentException> Mistakes { get; } = [];

    public void Look(string file, object asset)
    {
        var roots = (asset as SceneContent)?.Roots ?? (asset is SceneObject template && !IsUsed(file) ? [template] : []);
        foreach (var component in roots.SelectMany(r => r.GetComponentsInChildren<Component>(includeInactive: true)))
        {
            foreach (var member in AuthoredMember.Of(component.GetType()).Where(m => IsRequired(m) && m.Get(component) == null))
            {
                var reason = $"{component.Object.Path}: {component.GetType().Name} needs its \"{member.Name}\".";
                Mistakes.Add(new ContentException(file, 1, reason));
            }
        }
    }

    private bool IsUsed(string file) => m_used.Contains(Path.ChangeExtension(Path.GetRelativePath(source, file), null).Replace('\\', '/'));

    private bool IsRequired(AuthoredMember member)
    {
        if (member.Type.IsValueType) return false;
        var info = member.Member is FieldInfo field ? m_nullability.Create(field) : m_nullability.Create((PropertyInfo)member.Member);
        return info.WriteState == NullabilityState.NotNull;
    }
}
