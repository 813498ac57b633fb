using Newtonsoft.Json.Linq;

namespace Ambervale.Net.Auth.Command;

/// <summary>One call to the game server. It carries its arguments there and keeps what comes back; never used twice.</summary>
public abstract class BaseCommand
{
    /// <summary>The server accepted the call.</summary>
    public bool Success;

    /// <summary>Why it didn't.</summary>
    public string? ErrorMessage;

    /// <summary>Null for calls that belong to no service.</summary>
    public abstract string? Service { get; }

    public abstract string Method { get; }

    /// <summary>Further members at the top of the body, in this order.</summary>
    public virtual IReadOnlyDictionary<string, object?>? RequestParams => null;

    /// <summary>The body's "data".</summary>
    public virtual IReadOnlyDictionary<string, object?>? RequestData => null;
}

public interface IBaseCommandWithResponse
{
    void ApplyResponse(JContainer data);
}

public abstract class BaseCommandWithResponse : BaseCommand, IBaseCommandWithResponse
{
    public abstract void ApplyResponse(JContainer data);
}

public interface IBaseCommandWithResponseAndUpdates
{
    void ApplyUpdates(List<JsonPatchUpdateModel> updates);
}

/// <summary>One change to data that the client already has.</summary>
public sealed class JsonPatchUpdateModel
{
    public string op = "";
    public string path = "";
    public JToken? value;
}

/// <summary>The command needs the account's credential. Like all these marks it counts on the command's own class only.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MainTokenRequiredAttribute : Attribute;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AccessTokenRequiredAttribute : Attribute;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ApiTokenRequiredAttribute : Attribute;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PlayerIdRequiredAttribute : Attribute;

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PlayerIdOptionalAttribute : Attribute;
