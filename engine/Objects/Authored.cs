namespace Quarry.Engine;

/// <summary>
/// Marks a field or property that scene and template files fill and that clones copy. Files name it without "m_".
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>What the value means, in one line, for the people who author scenes.</summary>
    public string? Meaning { get; init; }
}

/// <summary>Marks an operation that authored event lists may call.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AuthoredActionAttribute : Attribute;

/// <summary>
/// Orders the callbacks of a component class among all others: lower first, 0 without the mark.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ClassOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>A plain typed record authored inside a component. Clones get a copy of their own.</summary>
public interface IAuthoredRecord;

/// <summary>A typed record authored in a file of its own and shared by everyone who refers to it.</summary>
public abstract class DataAsset
{
    public string Address { get; internal set; } = "";
}
