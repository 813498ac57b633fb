using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Names fields that are left out, though their class is written as if they were always there: it would fail as soon as it
/// is used.
/// </summary>
internal sealed class RequiredCheck
{
    private readonly NullabilityInfoContext m_nullability = new();
    private readonly ILookup<string, (string File, XElement Element)> m_elements;

    /// <summary>Templates that others are made of, and that may be completed there.</summary>
    private readonly HashSet<string> m_used;
    private readonly string m_source;

    public RequiredCheck(string source)
    {
        m_source = source;
        m_elements = Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories)
            .SelectMany(f => NameCheck.ReadElements(f).Select(e => (File: f, Element: e)))
            .ToLookup(e => e.Element.Name.LocalName);
        m_used = m_elements["use"].Select(u => (string?)u.Element.Attribute("template") ?? "").ToHashSet();
    }

    public List<ContentException> Mistakes { get; } = [];

    public void Look(string file, object asset)
    {
        var roots = (asset as SceneContent)?.Roots ?? (asset is SceneObject template && !IsUsed(file) ? [template] : []);
        foreach (var component in roots.SelectMany(r => r.GetComponentsInChildren<Component>(includeInactive: true)))
        {
            foreach (var member in AuthoredMember.Of(component.GetType()).Where(m => IsRequired(m) && m.Get(component) == null))
            {
                var reason = $"{component.Object.Path}: {component.GetType().Name} needs its \"{member.Name}\".";
                var (from, line) = FindPlace(file, component, member.Name);
                Mistakes.Add(new ContentException(from, line, reason));
            }
        }
    }

    /// <summary>Where the component is written without the field: here, or in the template that its object comes from.</summary>
    private (string File, int Line) FindPlace(string file, Component component, string field)
    {
        var place = m_elements[component.GetType().Name].Where(e => e.Element.Attribute(field) == null && e.Element.Element(field) == null)
            .OrderByDescending(e => e.File == file)
            .ThenByDescending(e => (string?)e.Element.Parent?.Attribute("name") == component.Object.Name)
            .FirstOrDefault();
        return place.Element == null ? (file, 1) : (place.File, ((IXmlLineInfo)place.Element).LineNumber);
    }

    private bool IsUsed(string file) =>
        m_used.Contains(Path.ChangeExtension(Path.GetRelativePath(m_source, file), null).Replace('\\', '/'));

    private bool IsRequired(AuthoredMember member)
    {
        if (member.Type.IsValueType) return false;
        var info = member.Member is FieldInfo field ? m_nullability.Create(field) : m_nullability.Create((PropertyInfo)member.Member);
        return info.WriteState == NullabilityState.NotNull;
    }
}
