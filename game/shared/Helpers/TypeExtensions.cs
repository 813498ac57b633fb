namespace AV.Q4.Shared.Extension;

public static class TypeExtensions
{
    /// <summary>Whether one of the type's own arguments is of some kind.</summary>
    public static bool IsInheritedGenericFrom(this Type source, Type from) => source.GetGenericArguments().Any(from.IsAssignableFrom);

    /// <summary>A new object of each class that derives from T and stands beside it.</summary>
    public static IEnumerable<T> GetAllInheritedObjects<T>() where T : class =>
        typeof(T).Assembly.GetTypes().Where(t => !t.IsAbstract && t.IsSubclassOf(typeof(T))).Select(t => (T)Activator.CreateInstance(t)!);
}
