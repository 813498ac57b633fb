using Ambervale.Analytics;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Starts the hub's own instance of the analytics library.</summary>
public sealed class HInitDmp(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "INIT_DMP";

    protected override AVMetaErrorType errorType => AVMetaErrorType.AV_ANALYTICS_INIT_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        var keys = LibrarySettings.Find(data.m_configService, ConfigsNames.DMP_SETTINGS, "dmp", "dmp", data.m_gameId, AVAnalytics.Version);
        var holder = new SceneObject("dmpHolder", data.m_sceneObjectsContainer.Transform);
        AVAnalytics.MetaInstance.Create(holder);
        AVAnalytics.MetaInstance.Setup(new AVMetaDmpSettings(keys.android));
        return Task.CompletedTask;
    }
}
