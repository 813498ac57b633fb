/*
 * Prepares the error notice and the support form while the start is still under way. Work makes
 * the application view model and the picture service, builds the interface, and then sets up the
 * two services that use it. The form and the support service share one SupportFormSources, which
 * needs the log storage set by HCreatePreInitServices.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>What the player sees should the hub not start: a notice, and a form to write to support.</summary>
public sealed class HCreateInitErrorUI(InitChainProgressController progress) : InitHandler(progress)
{
    private const int PICTURES_IN_MEMORY = 32;

    public override string handlerId => "H_CREATE_INIT_ERROR_UI";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        var (model, commands, factory, settings) = (data.m_model, data.m_mainCommandHandler, data.m_commandFactory, data.m_modelSetupDataHelper);
        var pictures = new SpriteLoaderService(PICTURES_IN_MEMORY);
        var application = new ApplicationViewModel(
            model, data.m_fileService, data.m_configService, pictures, commands, factory, model, settings);
        // Registered before CreateUI is awaited, so that they can be found while the interface is
        // built. Both application entries lead to one object.
        ServiceLocator.instance!
            .Register<ISpriteLoaderService>(pictures)
            .Register(application)
            .Register<IMetaOpeningService>(application);

        var sources = new SupportFormSources(data.m_hostPlayerId, data.m_metaVersion, data.m_logStorage!, commands, factory, settings);
        if (!await new InitErrorUIService().CreateUI(sources)) throw new InvalidOperationException("InitErrorUIService cant create ui");
        // The notice service survives a repeated step, but its Init runs again, because the
        // application view model is new each time.
        data.m_initErrorNoticeService ??= new InitErrorNoticeService();
        data.m_initErrorNoticeService.Init(application, data.m_notificationAvailableStatus);
        var support = new ReportToSupportService(sources);
        support.Init();
        ServiceLocator.instance!.Register<IReportToSupportService>(support).Register(data.m_initErrorNoticeService);
    }
}
