using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>The first call of a new player.</summary>
[DeviceInfoRequired, GameIdRequired, VersionRequired, ConfigSettingsOptional, HostPlayerIdRequired]
public sealed class CreateWithPlayerCommand(CreateWithPlayerCommandRequestData data)
    : LodestarCommand<DataRequest<CreateWithPlayerCommandRequestData>, CreateWithPlayerResponse>(new(data),
        ACCOUNT_SERVICE, NetworkMethods.CREATE_WITH_PLAYER_METHOD)
{
    protected override bool hasResult => !string.IsNullOrEmpty(response.mainToken);
}

public sealed class CreateWithPlayerCommandRequestData : DataRecord
{
    /// <summary>Who invited the player.</summary>
    public string? refCode;
}

public sealed class CreateWithPlayerResponse : BaseCommandResponse
{
    public string accessToken = null!;
    public string mainToken = null!;
    public string playerId = null!;
    public string sessionId = null!;
    public RegisterAVAccountResponseData? model;
}

/// <summary>The player's account as the server knows it.</summary>
public sealed class RegisterAVAccountResponseData : DataRecord
{
    public string? id;
    public string? email;
    public bool emailConfirmed;
    public bool passwordExists;
    public string? googleToken;
    public string? appleToken;
    public string? locale;
    public string? country;
}

[AccessTokenRequired, PlayerIdRequired, DeviceInfoRequired(nameof(DeviceInfo.attribution_id)), GameIdRequired,
    VersionRequired, ConfigSettingsOptional, HostPlayerIdRequired]
public sealed class LoginCommand(LoginRequest request)
    : LodestarCommand<LoginRequest, LoginResponse>(request, ACCOUNT_SERVICE, NetworkMethods.LOGIN_METHOD)
{
    protected override bool hasResult => !string.IsNullOrEmpty(response.mainToken);
}

/// <param name="type">One of <see cref="TokenTypes"/>.</param>
public sealed class LoginRequest(string type, string? token) : BaseCommandRequest
{
    public string type = type;
    public string? token = token;

    public override Dictionary<string, object?> ToDictionary() => new() { ["type"] = type, ["token"] = token };
}

public sealed class LoginResponse : BaseCommandResponse
{
    public string mainToken = null!;
    public string accessToken = null!;
    public string sessionId = null!;
    public RegisterAVAccountResponseData? model;
}

[AccessTokenRequired, GameIdRequired, DeviceInfoRequired(nameof(DeviceInfo.attribution_id)), VersionRequired,
    ConfigSettingsOptional, ModelVersionOptional, HostPlayerIdRequired]
public sealed class LoginByCredentialsCommand(CredentialsRequestData data)
    : LodestarCommand<DataRequest<CredentialsRequestData>, LoginResponse>(new(data), ACCOUNT_SERVICE, NetworkMethods.LOGIN_BY_CREDENTIALS)
{
    protected override bool hasResult => !string.IsNullOrEmpty(response.mainToken);
}

public sealed class RegisterAVAccountCommand(CredentialsRequestData data)
    : PlayerCommand<DataRequest<CredentialsRequestData>, AVAccountModelResponse>(new(data), ACCOUNT_SERVICE, NetworkMethods.REGISTER_AV_ACCOUNT);

public sealed class CredentialsRequestData : DataRecord
{
    public string email = "";

    /// <summary>The digest, never the password itself.</summary>
    public string password = "";
}

public sealed class AVAccountModelResponse : BaseCommandResponse
{
    public RegisterAVAccountResponseData model = null!;
}

[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, ModelVersionOptional, HostPlayerIdRequired]
public sealed class GetAccountInfoCommand()
    : LodestarCommand<EmptyRequest, AVAccountModelResponse>(new(), ACCOUNT_SERVICE, NetworkMethods.GET_ACCOUNT_MODEL);

public sealed class ConfirmEmailCommand(ConfirmEmailRequestData data)
    : PlayerCommand<DataRequest<ConfirmEmailRequestData>, AVAccountModelResponse>(new(data), ACCOUNT_SERVICE, NetworkMethods.CONFIRM_EMAIL);

public sealed class ConfirmEmailRequestData : DataRecord
{
    public int code;
}

public sealed class ResendConfirmCodeCommand()
    : PlayerCommand<EmptyRequest, EmptyResponse>(new(), ACCOUNT_SERVICE, NetworkMethods.RESEND_CONFIRM_EMAIL_CODE);

public sealed class SendRefreshPasswordCodeByEmailCommand(SendRefreshPasswordCodeByEmailRequestData data)
    : PlayerCommand<DataRequest<SendRefreshPasswordCodeByEmailRequestData>, EmptyResponse>(new(data), ACCOUNT_SERVICE,
        NetworkMethods.SEND_REFRESH_PASSWORD_CODE_BY_EMAIL);

public sealed class SendRefreshPasswordCodeByEmailRequestData : DataRecord
{
    public string email = "";
}

public sealed class UpdatePasswordWithRefreshCodeByEmailCommand(UpdatePasswordWithRefreshCodeByEmailRequestData data)
    : PlayerCommand<DataRequest<UpdatePasswordWithRefreshCodeByEmailRequestData>, EmptyResponse>(
        new(data), ACCOUNT_SERVICE, NetworkMethods.UPDATE_PASSWORD_WITH_REFRESH_CODE_BY_EMAIL);

public sealed class UpdatePasswordWithRefreshCodeByEmailRequestData : DataRecord
{
    public string email = "";

    /// <summary>The digest, never the password itself.</summary>
    public string password = "";
    public int code;
}

[AccessTokenRequired, GameIdRequired, HostPlayerIdRequired]
public sealed class SetLocaleCommand(SetLocaleRequestData data)
    : LodestarCommand<DataRequest<SetLocaleRequestData>, AVAccountModelResponse>(new(data), ACCOUNT_SERVICE, NetworkMethods.SET_LOCALE_METHOD);

public sealed class SetLocaleRequestData : DataRecord
{
    public string locale = "";
}

/// <summary>Gets a code with which another game can sign in.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, ModelVersionRequired, HostPlayerIdRequired]
public sealed class CreateAuthorizationCodeCommand()
    : MetaCommand<EmptyRequest, CreateAuthorizationCodeResponse>(new(), ACCOUNT_SERVICE, NetworkMethods.CREATE_AUTHORIZATION_CODE);

public sealed class CreateAuthorizationCodeResponse : BaseCommandResponse
{
    public string code = "";
}

[AccessTokenRequired, GameIdRequired, VersionRequired, HostPlayerIdRequired]
public sealed class DeleteAccountCommand() : LodestarCommand<EmptyRequest, EmptyResponse>(new(), ACCOUNT_SERVICE, NetworkMethods.DELETE_ACCOUNT);
