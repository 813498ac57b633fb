namespace Ambervale.Lodestar.Services;

public interface IModelSetupDataHelper
{
    /// <summary>All that the hub has to remember of the model, as of now.</summary>
    SdkModelSetupData GetModelSetupData();
}

public sealed class ModelSetupDataHelper(IModel model, IUpdatableConfigModel configModel) : IModelSetupDataHelper
{
    public SdkModelSetupData GetModelSetupData() => new()
    {
        m_abTestName = model.abTestName.Value,
        m_emailForPasswordChange = model.emailForPasswordChange.Value,
        m_isLoginScreenViewed = model.isLoginScreenViewed.Value,
        m_lastRegistrationOfferPopupShowingDate = model.lastRegistrationOfferPopupShowingDate.Value,
        m_configManifest = configModel.configManifest?.Clone(),
        m_coreModuleSetupData = GetCoreData(),
        m_modelSnapshot = model.GetModelSnapshot(),
        m_lastEventsBannersShowTime = new(model.lastEventsBannersShowTime),
        m_soundVolume = model.soundVolume.Value,
        m_musicVolume = model.musicVolume.Value,
        m_afAdsViewedCount = model.afAdsViewedCount.Value,
        m_afSentEvents = [.. model.afSentEvents],
    };

    private CoreModelSetupData GetCoreData() => new()
    {
        m_unsyncedClicks = model.clickerUnsyncedClicks.Value,
        m_accessToken = model.accessToken.Value,
        m_mainToken = model.mainToken.Value,
        m_sessionId = model.sessionId.Value,
        m_deviceInfo = model.deviceInfo.Value,
        m_gameId = model.gameId.Value,
        m_email = model.email.Value,
        m_accountId = model.accountId.Value,
        m_emailConfirmed = model.emailConfirmed.Value,
        m_passwordExist = model.passwordExist.Value,
        m_googleToken = model.googleToken.Value,
        m_appleToken = model.appleToken.Value,
        m_locale = model.locale.Value,
        m_country = model.country.Value,
        m_inviteCode = model.inviteCode.Value,
        baseTreeIndicatorData = model.baseTreeIndicator.Value?.ConvertToTreeIndicatorData(),
        reachedItems = [.. model.reachedItems],
        watchedProfileVisuals = [.. model.watchedProfileVisuals],
    };
}
