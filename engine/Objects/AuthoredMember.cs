/*
 * Finds the marked members of a type by reflection and pairs each with its name in files and
 * delegates that read and write it. Callers enter through Of, which keeps one list per type, so
 * Find walks the inheritance chain on a type's first request. The delegates are built only when
 * first asked for.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Quarry.Engine;

/// <summary>A marked field or property of a component or record.</summary>
public sealed class AuthoredMember
{
    private static readonly ConcurrentDictionary<Type, IReadOnlyList<AuthoredMember>> s_known = new();

    private AuthoredMember(MemberInfo member, Type type)
    {
        Name = FileName(member.Name);
        Type = type;
        Member = member;
    }

    /// <summary>The name in files: "m_flickerRange" is "flickerRange", "Intensity" is "intensity".</summary>
    public string Name { get; }

    public Type Type { get; }

    public MemberInfo Member { get; }

    public Func<object, object?> Get => field ??= Member is FieldInfo known ? known.GetValue : PropertyAccess.Getter((PropertyInfo)Member);

    public Action<object, object?> Set => field ??= Member is FieldInfo known ? known.SetValue : PropertyAccess.Setter((PropertyInfo)Member);

    public static IReadOnlyList<AuthoredMember> Of(Type type) => s_known.GetOrAdd(type, static t => Find(t));

    /// <summary>How files write the name of a member.</summary>
    public static string FileName(string name)
    {
        if (name.StartsWith("m_", StringComparison.Ordinal)) name = name[2..];
        return char.ToLowerInvariant(name[0]) + name[1..];
    }

    private static AuthoredMember[] Find(Type type)
    {
        // DeclaredOnly keeps an inherited member from turning up at two levels; walking the levels
        // also reaches private fields of base classes, which reflection on the derived type leaves
        // out.
        const BindingFlags Declared =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<AuthoredMember>();
        var chain = new Stack<Type>();
        // Pushed from derived to base, so popping gives base members first: C : B : A is read as
        // A, B, C.
        for (var at = type; at != null && at != typeof(object); at = at.BaseType) chain.Push(at);
        foreach (var declaring in chain)
        {
            // Reflection promises no order; the metadata's is the order of declaration.
            foreach (var member in declaring.GetMembers(Declared).OrderBy(m => m.MetadataToken))
            {
                if (!member.IsDefined(typeof(AuthoredAttribute), inherit: false)) continue;
                // A marked property without a setter throws out of GetOrAdd, so nothing is cached
                // and the next request for the type throws again.
                if (member is FieldInfo field) found.Add(new AuthoredMember(field, field.FieldType));
                else if (member is PropertyInfo { CanWrite: true } property) found.Add(new AuthoredMember(property, property.PropertyType));
                else throw new InvalidOperationException($"{declaring.Name}.{member.Name} is marked as authored but can't be written.");
            }
        }
        return [.. found];
    }
}
