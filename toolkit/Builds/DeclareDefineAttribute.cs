namespace AV.DefineUtils;

/// <summary>Names a compile symbol that this assembly knows, and what it does.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class DeclareDefineAttribute(string define, string description) : Attribute
{
    public string define { get; } = define;

    public string description { get; } = description;
}
