namespace Quarry.Services.Hub;

/// <summary>A call of somebody who isn't signed in yet.</summary>
internal sealed record SignIn(JsonObject Body, long Now)
{
    public T Read<T>() => HubCall.Parse<T>(Body["data"]);
}
