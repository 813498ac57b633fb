using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Services;

/// <summary>Where the support form takes a report from, and what it sends it with.</summary>
public sealed record SupportFormSources(
    string? hostPlayerId, string metaVersion, ILogStorage logStorage, ICommandHandler commandHandler, ICommandFactory commandFactory,
    IModelSetupDataHelper modelSetupDataHelper);
