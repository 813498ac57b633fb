namespace Quarry.Services.Hub;

/// <summary>A call of somebody who isn't signed in yet.</summary>
/// <param name="Visitor">The caller's network address.</param>
/// <param name="PasswordHash">The hash of the password that the call brought.</param>
internal sealed record SignIn(JsonObject Body, long Now, string Visitor, string? PasswordHash)
{
    public T Read<T>() => HubCall.Parse<T>(Body["data"]);
}
