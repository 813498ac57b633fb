/*
 * Holds the base for calls of a signed-in player, and the calls that fetch the player, changes and
 * game events. A reply passes through ApplyResponse first, then the response factory hands the
 * envelope's updates to ApplyUpdates. GetPlayerCommand departs from this path, as its changes come
 * from the reply's own data.
 */
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>A call for a player who is signed in and whose state is known.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, ModelVersionRequired, HostPlayerIdRequired]
public abstract class PlayerCommand<TRequest, TResponse>(TRequest request, string service, string method)
    : LodestarCommand<TRequest, TResponse>(request, service, method)
    where TRequest : BaseCommandRequest where TResponse : BaseCommandResponse, new();

/// <summary>Brings the whole state, which then counts as what changed.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, HostPlayerIdRequired, TraceIdRequired]
public sealed class GetPlayerCommand()
    : LodestarCommand<EmptyRequest, PlayerResponseHolder>(new(), NetworkPaths.META_SERVICE, NetworkMethods.GET_PLAYER_METHOD)
{
    /// <summary>
    /// A success without a playerModel counts as no answer: commandProcessSuccess becomes false,
    /// and ResponseFactory then sets restSuccess to false too.
    /// </summary>
    protected override bool hasResult => response.playerModel != null;

    public override void ApplyResponse(JToken reply)
    {
        // Must run first, since it fills the response that the next line reads.
        base.ApplyResponse(reply);
        modelUpdates = response.playerModel;
    }

    /// <summary>
    /// Left empty on purpose: ResponseFactory calls it after ApplyResponse, and modelUpdates has to
    /// keep the whole player set there.
    /// </summary>
    public override void ApplyUpdates(PlayerResponse? updates) { }
}

public sealed class PlayerResponseHolder : BaseCommandResponse
{
    public PlayerResponse? playerModel;
}

/// <summary>
/// The reply type is empty because the changes travel in the envelope's updates, not in its data.
/// </summary>
public sealed class GetUpdatesCommand() : PlayerCommand<EmptyRequest, EmptyResponse>(new(), NetworkPaths.META_SERVICE, NetworkMethods.GET_UPDATES);

public sealed class EmptyResponse : BaseCommandResponse;

/// <summary>Asks how the game events stand.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsOptional, ModelVersionRequired]
public sealed class GetGameStateCommand()
    : LodestarCommand<EmptyRequest, GetGameStateResponse>(new(), NetworkPaths.META_SERVICE, NetworkMethods.GET_GAME_STATE);

public sealed class GetGameStateResponse : BaseCommandResponse
{
    public List<GetGameStateResponseData> events = [];
    /// <summary>
    /// Stays 0 until a reply brings a rate, and dividing a decimal by 0 throws.
    /// </summary>
    public decimal avmtUsdtExchangeRate;
}

public sealed class GetGameStateResponseData : DataRecord
{
    public string id = "";

    /// <summary>Unix seconds.</summary>
    public long end;

    /// <summary>What can still be won: by pool and code.</summary>
    public Dictionary<string, Dictionary<string, int>?>? promoCodes;

    /// <summary>
    /// Missing promoCodes or a null pool count as 0: a pool with 2 and 3 next to a null pool gives
    /// 5.
    /// </summary>
    public int GetLeftItemsCount() => promoCodes?.Values.Sum(pool => pool?.Values.Sum() ?? 0) ?? 0;
}

public sealed class TutorialActionCommand(TutorialActionRequestData data) : PlayerCommand<DataRequest<TutorialActionRequestData>, EmptyResponse>(
    new(data), NetworkPaths.META_SERVICE, NetworkMethods.EXECUTE_TUTORIAL_ACTION);

public sealed class TutorialActionRequestData : DataRecord
{
    public string tutorialId = "";
    public string action = "";
}
