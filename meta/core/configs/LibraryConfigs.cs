namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>A library of the maker: from which version on it works, and its keys by game.</summary>
public sealed class ExternalLibrarySettingsConfig
{
    public string supportedVersion = "";
    public Dictionary<string, ExternalLibraryKeys> keys = [];
}

public sealed class ExternalLibraryKeys
{
    public string android = "";
    public string ios = "";
    public ExternalLibrarySspKeys? sspKeysData;
}

public sealed class ExternalLibrarySspKeys
{
    public string androidSspKey = "";
    public string iosSspKey = "";
    public bool isSspSupported;
}

/// <summary>The messages that thank for an invitation.</summary>
public sealed class ReferralSettingsConfig
{
    public string onRegisterToReferrerInboxTemplateMessageId = "";
    public string onRegisterToReferalInboxTemplateMessageId = "";
}

public sealed class AbTestClientData
{
    public string abTestName = "";
    public string abTestGroup = "";
}

/// <summary>What players read when a server refuses with a code.</summary>
public sealed class ErrorCodesConfig
{
    public Dictionary<string, string>? errorCodes;
}
