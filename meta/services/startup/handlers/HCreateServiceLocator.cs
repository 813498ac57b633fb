using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>A fresh locator also for a repeated start: what an earlier attempt registered goes with the old one.</summary>
public sealed class HCreateServiceLocator(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "CREATE_SERVICE_LOCATOR";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        var isServiceLocatorCreated = false;
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => isServiceLocatorCreated = true);
        await Wait.Until(() => isServiceLocatorCreated);
    }
}
