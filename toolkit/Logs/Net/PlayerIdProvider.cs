using AV.Q4.Shared;
using KeelDI;

namespace AV.Q4.Logs.Net;

/// <summary>Gives the player's id for a sent log. Somebody whose sign-in fails has none yet and can send his log all the same.</summary>
public sealed class PlayerIdProvider : IPlayerIdProvider
{
    [Dependency] private IResolver<PlayerIdentity> identityResolver { get; set; } = null!;

    public string GetPlayerId() => (identityResolver.CanResolve() ? identityResolver.Resolve().playerId : null) ?? "unknown";
}
