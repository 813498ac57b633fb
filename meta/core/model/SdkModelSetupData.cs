using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services.FileService;
using Newtonsoft.Json;

namespace Ambervale.Lodestar.DataModel;

/// <summary>All that a player model is built from.</summary>
public sealed class SdkModelSetupData : DataRecord
{
    public string? m_abTestName;
    public string? m_emailForPasswordChange;
    public bool m_isLoginScreenViewed;
    public long m_lastRegistrationOfferPopupShowingDate;
    public ManifestSettingsResponse? m_configManifest;
    public CoreModelSetupData m_coreModuleSetupData = null!;
    public PlayerResponse m_modelSnapshot = null!;
    public Dictionary<string, EventsBannersShowTime>? m_lastEventsBannersShowTime;
    public bool m_soundOn = true;
    public bool m_musicOn = true;
    public float m_soundVolume = 0.5f;
    public float m_musicVolume = 0.5f;
    public int m_afAdsViewedCount;

    /// <summary>Milestones of which the attribution service already knows.</summary>
    public List<string> m_afSentEvents = [];
}

/// <summary>The account, its credentials, and what belongs to the player but not to the server.</summary>
public sealed class CoreModelSetupData : DataRecord
{
    public int m_unsyncedClicks;
    [JsonConverter(typeof(ProtectedTextConverter))] public string? m_accessToken;
    [JsonConverter(typeof(ProtectedTextConverter))] public string? m_mainToken;
    [JsonConverter(typeof(ProtectedTextConverter))] public string? m_sessionId;
    public DeviceInfo? m_deviceInfo;
    public string? m_gameId;
    public string? m_email;
    public string? m_accountId;
    public bool m_emailConfirmed;
    public bool m_passwordExist;
    [JsonConverter(typeof(ProtectedTextConverter))] public string? m_googleToken;
    [JsonConverter(typeof(ProtectedTextConverter))] public string? m_appleToken;
    public string? m_locale;
    public string? m_country;
    public string? m_inviteCode;
    public TreeIndicatorData? baseTreeIndicatorData;
    public List<string>? reachedItems;
    public List<string>? watchedProfileVisuals;
}
