namespace Quarry.Services.Hub;

/// <summary>A call of somebody who isn't signed in yet.</summary>
/// <param name="PasswordHash">Of the password in the call.</param>
internal sealed record SignIn(JsonObject Body, long Now, string? PasswordHash)
{
    public T Read<T>() => HubCall.Parse<T>(Body["data"]);
}
