using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

public sealed partial class Model : IModel, IUpdatableConfigModel
{
    private readonly CoreModelUpdater m_updater;
    private readonly CoreModelSnapshotFiller m_snapshotFiller;
    private readonly CoreModelCleaner m_cleaner;

    public Model(SdkModelSetupData _setupData)
    {
        m_updater = new CoreModelUpdater(this);
        m_snapshotFiller = new CoreModelSnapshotFiller(this);
        m_cleaner = new CoreModelCleaner(this);
        FillAccount(_setupData);
        FillPlayer(_setupData.m_modelSnapshot);
        FillLocal(_setupData);
    }

    public ReactiveProperty<bool> isOfflineMode { get; } = new();
    public ReactiveProperty<BaseMetaCommand?> blockingCommand { get; } = new();
    public CancellationTokenSource cancellationTokenSource { get; set; } = new();
    public ManifestSettingsResponse? configManifest { get; private set; }

    public void UpdateModel(PlayerResponse? _updateData, long _serverTime)
    {
        if (_updateData == null) return;
        if (_serverTime != 0) serverTime.Value = _serverTime;
        UpdateCoreModel(_updateData);
    }

    public void UpdateCoreModel(PlayerResponse? _updateData) => m_updater.UpdateModel(_updateData);

    public PlayerResponse GetModelSnapshot()
    {
        var snapshot = new PlayerResponse();
        FillCoreModelSnapshot(snapshot);
        return snapshot;
    }

    public void FillCoreModelSnapshot(PlayerResponse _snapshot) => m_snapshotFiller.FillSnapshot(_snapshot);

    public IUpdatableModel RestoreModelFromSnapshot(PlayerResponse _snapshot) => new Model(new SdkModelSetupData
    {
        m_coreModuleSetupData = new CoreModelSetupData(),
        m_modelSnapshot = _snapshot,
        m_abTestName = abTestName.Value,
        m_emailForPasswordChange = emailForPasswordChange.Value,
        m_isLoginScreenViewed = isLoginScreenViewed.Value,
        m_lastRegistrationOfferPopupShowingDate = lastRegistrationOfferPopupShowingDate.Value,
        m_lastEventsBannersShowTime = new(lastEventsBannersShowTime),
        m_afAdsViewedCount = afAdsViewedCount.Value,
        m_afSentEvents = [.. afSentEvents],
    });

    public void ClearModelData()
    {
        abTestName.Value = null;
        emailForPasswordChange.Value = null;
        isMergeAvailable.Value = false;
        isAutoMergeAvailable.Value = false;
        isLoginScreenViewed.Value = false;
        lastRegistrationOfferPopupShowingDate.Value = 0;
        lastEventsBannersShowTime.Clear();
        afAdsViewedCount.Value = 0;
        afSentEvents.Clear();
        ClearCorePlayerModel();
        ClearCoreAccountModel();
    }

    public void ClearCorePlayerModel() => m_cleaner.CleanPlayerData();

    public void ClearCoreAccountModel() => m_cleaner.CleanAccountData();

    public void ApplyTokens(string? _accessToken, string? _mainToken, string? _sessionId)
    {
        accessToken.Value = _accessToken;
        mainToken.Value = _mainToken;
        sessionId.Value = _sessionId;
    }

    public void ApplyAccountInfo(RegisterAVAccountResponseData _accountInfo)
    {
        accountId.Value = _accountInfo.id;
        email.Value = _accountInfo.email;
        emailConfirmed.Value = _accountInfo.emailConfirmed;
        passwordExist.Value = _accountInfo.passwordExists;
        googleToken.Value = _accountInfo.googleToken;
        appleToken.Value = _accountInfo.appleToken;
        locale.Value = _accountInfo.locale;
        country.Value = _accountInfo.country;
    }

    public void ApplyConfigManifest(ManifestSettingsResponse? _configManifest) => configManifest = _configManifest;

    private static void Fill<TKey, TValue>(ReactiveDictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue?>>? source)
        where TKey : notnull
    {
        foreach (var (key, value) in source ?? [])
        {
            if (value is not null) target[key] = value;
        }
    }
}
