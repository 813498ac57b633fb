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
        var model = data.m_model!;
        data.m_spriteLoadService = new SpriteLoaderService(PICTURES_IN_MEMORY);
        data.m_applicationViewModel = new ApplicationViewModel(
            model, data.m_fileService!, data.m_configService!, data.m_spriteLoadService, data.m_mainCommandHandler!, data.m_commandFactory!, model,
            data.m_modelSetupDataHelper!);
        var sources = new SupportFormSources(
            data.m_hostPlayerId, data.m_metaVersion!, data.m_logStorage!, data.m_mainCommandHandler!, data.m_commandFactory!, data.m_modelSetupDataHelper!);
        if (!await new InitErrorUIService().CreateUI(sources)) throw new InvalidOperationException("InitErrorUIService cant create ui");

        data.m_initErrorNoticeService ??= new InitErrorNoticeService();
        data.m_initErrorNoticeService.Init(data.m_applicationViewModel, data.m_notificationAvailableStatus);
        data.m_reportToSupportService = new ReportToSupportService(sources);
        data.m_reportToSupportService.Init();
        ServiceLocator.instance!.Register(data.m_reportToSupportService).Register(data.m_initErrorNoticeService);
    }
}
