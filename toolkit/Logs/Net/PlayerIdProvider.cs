using AV.Q4.Shared;
using KeelDI;

namespace AV.Q4.Logs.Net;

/// <summary>The player's id, once there is one: logs are also sent by those who never get that far.</summary>
public sealed class PlayerIdProvider : IPlayerIdProvider
{
    [Dependency] private IResolver<PlayerIdentity> identityResolver { get; set; } = null!;

    public string GetPlayerId() => (identityResolver.CanResolve() ? identityResolver.Resolve().playerId : null) ?? "unknown";
}
