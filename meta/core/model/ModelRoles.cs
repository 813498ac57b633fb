using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>What the call queue and the sign-in may do to the player model.</summary>
public interface IUpdatableModel : IModelSnapshot
{
    /// <param name="_updateData">What changed; whatever it leaves out stays.</param>
    /// <param name="_serverTime">Unix seconds; 0 when unknown.</param>
    void UpdateModel(PlayerResponse? _updateData, long _serverTime);

    /// <summary>A second model with that player and this one's settings.</summary>
    IUpdatableModel RestoreModelFromSnapshot(PlayerResponse _snapshot);

    /// <summary>Forgets player, account and settings.</summary>
    void ClearModelData();

    /// <summary>Forgets the player, who will come anew from the server.</summary>
    void ClearCorePlayerModel();

    void ApplyTokens(string? _accessToken, string? _mainToken, string? _sessionId);

    void ApplyAccountInfo(RegisterAVAccountResponseData _accountInfo);
}

public interface IModelSnapshot
{
    /// <summary>The player as of now; shares nothing with the model.</summary>
    PlayerResponse GetModelSnapshot();
}

/// <summary>How the calls to the server are doing.</summary>
public interface INetStatusObserver
{
    /// <summary>The last call got no answer yet.</summary>
    ReactiveProperty<bool> isOfflineMode { get; }

    /// <summary>The call that all others have to wait for.</summary>
    ReactiveProperty<BaseMetaCommand?> blockingCommand { get; }

    /// <summary>Stops all calls; replaced when they may go on.</summary>
    CancellationTokenSource cancellationTokenSource { get; set; }
}

public interface IUpdatableConfigModel
{
    ManifestSettingsResponse? configManifest { get; }

    void ApplyConfigManifest(ManifestSettingsResponse? _configManifest);
}
