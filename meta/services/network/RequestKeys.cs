/*
 * Fills a command's request data with the values its class asks for by attribute, just before
 * RestClient serialises that data. AddTo looks at the runtime type of the command and copies what
 * the model and the config service hold at that moment, so a value has to be in the model before
 * the command is sent. Two helpers build the composite entries, device info and config settings.
 * Only the version data is prepared once, with the object.
 */
using System.Reflection;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>What commands say of the player, the game and the program, as the markers of their classes ask.</summary>
internal sealed class RequestKeys(IModel model, IConfigService configService)
{
    private readonly VersionModel m_versionData = new() { version = MetaVersion.Current.ToString(3), platform = PlatformId.ANDROID };

    /// <summary>Writes the keys into the request. Those of an earlier attempt are replaced.</summary>
    public void AddTo(BaseMetaCommand command)
    {
        var request = command.requestData;
        var type = command.GetType();
        if (Has<MainTokenRequiredAttribute>()) request[AttributeNames.MAIN_TOKEN] = model.mainToken.Value;
        if (Has<AccessTokenRequiredAttribute>()) request[AttributeNames.ACCESS_TOKEN] = model.accessToken.Value;
        if (Has<GameIdRequiredAttribute>()) request[AttributeNames.GAME_ID] = model.gameId.Value;
        if (type.GetCustomAttribute<DeviceInfoRequiredAttribute>() is { } device)
        {
            request[AttributeNames.DEVICE_INFO] = GetDeviceInfo(device.ExcludeFields);
        }
        // For the player id and the model version, the optional marker works just as the required
        // one does; only config settings tell the two apart.
        if (Has<PlayerIdRequiredAttribute>() || Has<PlayerIdOptionalAttribute>()) request[AttributeNames.PLAYER_ID] = model.playerId.Value;
        if (Has<VersionRequiredAttribute>()) request[AttributeNames.VERSION] = m_versionData;
        AddConfigSettings(request, Has<ConfigSettingsOptionalAttribute>(), Has<ConfigSettingsRequiredAttribute>());
        if (Has<ModelVersionRequiredAttribute>() || Has<ModelVersionOptionalAttribute>())
        {
            request[AttributeNames.MODEL_VERSION] = model.modelVersion.Value;
        }
        if (Has<HostPlayerIdRequiredAttribute>()) request[AttributeNames.HOST_PLAYER_ID] = model.hostPlayerId;
        if (Has<TraceIdRequiredAttribute>()) request[AttributeNames.TRACE_ID] = CreateTraceId();
        if (command.changeEntryPoint is { } entryPoint) request[AttributeNames.CHANGE_ENTRY_POINT] = entryPoint;

        // With inheritance on, a marker on a base command also counts for the commands derived
        // from it, unless the attribute itself forbids that.
        bool Has<T>() where T : Attribute => type.IsDefined(typeof(T), true);
    }

    private static string CreateTraceId()
    {
        // Drawn anew on each call, so a repeated command carries another ID; the log line ties it
        // to the request.
        var id = Guid.NewGuid().ToString("N");
        EngineLog.Info("Send request with ID: " + id);
        return id;
    }

    /// <summary>
    /// Before the configs are loaded, a required marker logs an error and an optional one says
    /// nothing; in both cases the request goes on.
    /// </summary>
    private void AddConfigSettings(Dictionary<string, object?> request, bool isOptional, bool isRequired)
    {
        if (!isOptional && !isRequired) return;
        if (configService.isAllConfigsLoaded.CurrentValue)
        {
            request[AttributeNames.CONFIG_SETTINGS] = new ConfigSettingsModel
            {
                manifestEtag = configService.etag,
                compression = configService.compression,
                consumer = configService.consumer,
            };
        }
        else if (isRequired)
        {
            LogService.LogError("Cant add config settings in request before config info wil be gotten", RestClient.LOG_PREFIX);
        }
    }

    /// <summary>
    /// Fields are blanked on a clone, because the model's own object serves later commands too.
    /// Names must match public fields of DeviceInfo exactly; one that matches nothing is skipped
    /// silently.
    /// </summary>
    private DeviceInfo? GetDeviceInfo(string[] excluded)
    {
        if (excluded.Length == 0 || model.deviceInfo.Value is not { } known) return model.deviceInfo.Value;
        var device = known.Clone();
        foreach (var name in excluded) typeof(DeviceInfo).GetField(name)?.SetValue(device, null);
        return device;
    }
}
