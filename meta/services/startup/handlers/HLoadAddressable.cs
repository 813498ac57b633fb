using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Most of the hub's content. A new player waits only for what the first screen shows; the rest follows meanwhile.</summary>
public sealed class HLoadAddressable(InitChainProgressController progress) : InitHandler(progress)
{
    private const string STAGE = "ADDRESSABLE_STAGE";
    private const int KNOWN_PLAYER_VERSION = 2;

    public override string handlerId => "LOAD_ADDRESSABLE";

    protected override AVMetaErrorType errorType => AVMetaErrorType.ADDRESSABLE_ERROR;

    protected override string? stageId => null;

    protected override async Task Work(InitialisationData data)
    {
        if (data.m_model.modelVersion.Value >= KNOWN_PLAYER_VERSION)
        {
            Log("Start loading assets in default mode");
            await Load(data, [AddressableData.UI_LABEL, AddressableData.REMOTE_LABEL]);
            return;
        }
        Log("Start loading assets in FIRST LOAD mode");
        await Load(data, [AddressableData.FIRST_LOAD_CRITICAL_LABEL]);
        data.m_addressableService.LoadDependenciesQueue(AddressableData.FIRST_LOAD_LABELS_SORTED).Forget();
    }

    private async Task Load(InitialisationData data, List<string> labels)
    {
        await data.m_addressableService.GetDownloadSizeForAdressables(labels);
        var loaded = await data.m_addressableService.LoadDependency(labels, value => ReportProgress(STAGE, value));
        if (!loaded.m_success) throw new InvalidOperationException("Cant load dependency.\n" + loaded.m_error);
    }

    private static void Log(string message) => LogService.LogMessage(message, nameof(HLoadAddressable));
}
