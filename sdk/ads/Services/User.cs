namespace Ambervale.AdNetworkSDK;

/// <summary>The player as the ad server knows them: a random id that this installation made.</summary>
public sealed class User
{
    public string id = "";
}
