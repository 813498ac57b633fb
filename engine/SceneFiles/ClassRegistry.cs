using System.Reflection;

namespace Quarry.Engine;

/// <summary>
/// The only classes that content may name: components, records and data assets of the program's own assemblies.
/// Content can come from a server, so it never reaches any other type.
/// </summary>
public static class ClassRegistry
{
    private static readonly Dictionary<string, Type> s_classes = [];
    private static readonly HashSet<Assembly> s_assemblies = [];

    static ClassRegistry() => Add(typeof(ClassRegistry).Assembly);

    public static IReadOnlyCollection<string> Names => s_classes.Keys;

    public static void Add(Assembly assembly)
    {
        if (!s_assemblies.Add(assembly)) return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition || type.IsNested && !type.IsNestedPublic || !IsContent(type)) continue;
            if (!s_classes.TryAdd(type.Name, type))
            {
                throw new InvalidOperationException($"Two classes for content are called {type.Name}: {s_classes[type.Name]} and {type}.");
            }
        }
    }

    /// <summary>The class of that name, if it fits the type that is wanted.</summary>
    public static Type? Find(string name, Type wanted) =>
        s_classes.TryGetValue(name, out var type) && wanted.IsAssignableFrom(type) ? type : null;

    private static bool IsContent(Type type) =>
        typeof(Component).IsAssignableFrom(type) && type != typeof(Transform) ||
        typeof(IAuthoredRecord).IsAssignableFrom(type) || typeof(DataAsset).IsAssignableFrom(type);
}
