namespace KeelDI;

/// <summary>Under what something is registered: the type that is asked for, and a name where several serve it.</summary>
public sealed class ContainerKey(Type type, string? name) : IEquatable<ContainerKey>
{
    public Type Type { get; } = type;

    /// <summary>Null for the unnamed registration; the empty string is a name like any other.</summary>
    public string? Name { get; } = name;

    public static bool operator ==(ContainerKey? a, ContainerKey? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(ContainerKey? a, ContainerKey? b) => !(a == b);

    public bool Equals(ContainerKey? other) => other is not null && Type == other.Type && string.Equals(Name, other.Name, StringComparison.Ordinal);

    public override bool Equals(object? obj) => Equals(obj as ContainerKey);

    public override int GetHashCode() => unchecked(Type.GetHashCode() * 397) ^ (Name?.GetHashCode() ?? 0);

    public override string ToString() => Name == null ? $"Type: {Type.FullName}" : $"Type: {Type.FullName}, Binding name: {Name}";
}
