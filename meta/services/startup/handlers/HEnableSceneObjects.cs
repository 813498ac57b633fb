namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Wakes the windows and the 3D scene, now that their view models can be found.</summary>
public sealed class HEnableSceneObjects(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "ENABLE_SCENE_OBJECTS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        // The linker outlives a failed start, since it is destroyed last.
        var linker = data.m_metaSceneLinker;
        linker.mainUiController!.Object.SetActive(true);
        linker.sceneObjectsViewHolder?.Object.SetActive(true);
        // Awake, but not yet in the host's place.
        data.m_sceneObjectViewService.PrepareSceneForMetaSwitch(false);
        data.m_audioViewModel.changeAudioStatusCommand.Execute(data.m_isInitSoundOn);
        linker.Destroy();
        return Task.CompletedTask;
    }
}
