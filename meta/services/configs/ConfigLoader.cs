using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Services;

/// <summary>Sends the two calls that bring configs, and says in words why one failed.</summary>
internal sealed class ConfigLoader(ICommandHandler commandHandler)
{
    public async Task<ManifestSettingsResponse> LoadManifest(ManifestSettingsCommand request)
    {
        if (await commandHandler.Send(request) is not ManifestSettingsCommand command)
            throw new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, "Cant cast to ManifestSettingsCommand");
        if (!command.commandProcessSuccess)
            throw new MetaErrorException(AVMetaErrorType.CONNECTION_ERROR, "Connection error while loading config manifest. Try later");
        if (!command.restSuccess) throw Refused(command, command.errorMessage);
        return command.response;
    }

    public async Task<string?> LoadConfig(string address, string name)
    {
        if (await commandHandler.Send(new ConfigCommand(new ConfigRequest(address))) is not ConfigCommand command)
            throw new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, "Cant cast to ConfigCommand");
        if (!command.commandProcessSuccess)
            throw new MetaErrorException(AVMetaErrorType.CONNECTION_ERROR, $"Connection error while loading config {name}. Try later");
        if (!command.restSuccess) throw Refused(command, $"Failed load config {name}: {command.errorMessage}");
        return command.response.m_config;
    }

    private static MetaErrorException Refused(BaseMetaCommand command, string? message) => new(
        command.metaErrorStatus == ErrorType.MAINTENANCE ? AVMetaErrorType.MAINTENANCE : AVMetaErrorType.LOGIN_ERROR, message);
}
