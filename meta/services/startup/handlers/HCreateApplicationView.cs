/*
 * Hangs an object with an ApplicationView under the service locator, which must therefore exist
 * already.
 */
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>From here on the hub hears when the program loses focus or ends.</summary>
public sealed class HCreateApplicationView(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "CREATE_APPLICATION_VIEW";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        // The parent is set before the component is added, so ApplicationView has its place under
        // the locator from the moment it is created.
        var holder = new SceneObject(nameof(ApplicationView));
        holder.Transform.SetParent(ServiceLocator.instance!.Transform);
        holder.AddComponent<ApplicationView>();
        return Task.CompletedTask;
    }
}
