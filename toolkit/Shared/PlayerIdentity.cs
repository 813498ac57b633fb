using Newtonsoft.Json;

namespace AV.Q4.Shared;

/// <summary>Who the player is at the game server. The token is a secret: it is never logged and only stored protected.</summary>
public sealed class PlayerIdentity
{
    public PlayerIdentity() { }

    public PlayerIdentity(string mainToken, string playerId) => (this.mainToken, this.playerId) = (mainToken, playerId);

    [JsonProperty] public string? mainToken { get; private set; }

    [JsonProperty] public string? playerId { get; private set; }

    public override string ToString() => playerId ?? "";
}
