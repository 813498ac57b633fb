/*
 * Turns the progress of single start-up stages into one overall value and passes it to the host
 * through LodestarAPI.events. The steps of a chain share one instance, so the highest value told
 * so far outlasts repeated steps; a new LodestarAPI.Init begins with a fresh one.
 */
namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>Tells the host how far the start-up has come, each value higher than the last.</summary>
public sealed class InitChainProgressController
{
    private readonly ProgressCalculator m_progressCalculator = new();
    /// <summary>
    /// Below any real progress, so that a first value of 0 is reported, too.
    /// </summary>
    private float m_oldProgressValue = -1;

    /// <summary>
    /// The shares add up to 1, with 0.52 for ADDRESSABLE_STAGE alone. A new stage has to take its
    /// share from the others to keep that sum.
    /// </summary>
    public InitChainProgressController() => m_progressCalculator
        .RegisterProgressStage("PRE_INIT_ADDRESSABLE", 0.1f)
        .RegisterProgressStage("PRE_INIT_STAGE", 0.01f)
        .RegisterProgressStage("CONFIGS_STAGE", 0.04f)
        .RegisterProgressStage("ADDRESSABLE_STAGE", 0.52f)
        .RegisterProgressStage("COMPLETE_INIT_STAGE", 0.01f)
        .RegisterProgressStage("SETUP_MAIN_VARIABLES", 0.01f)
        .RegisterProgressStage("SETUP_JSON_PROXY", 0.01f)
        .RegisterProgressStage("CREATE_SERVICE_LOCATOR", 0.01f)
        .RegisterProgressStage("CREATE_PRE_INIT_SERVICES", 0.01f)
        .RegisterProgressStage("H_CREATE_INIT_ERROR_UI", 0.01f)
        .RegisterProgressStage("GET_DEEPLINK_INFO", 0.01f)
        .RegisterProgressStage("SORT_HOSTS", 0.02f)
        .RegisterProgressStage("LOGIN_PLAYER", 0.01f)
        .RegisterProgressStage("UPDATE_MANIFEST", 0.01f)
        .RegisterProgressStage("UPDATE_BUNDLE_CONFIGS", 0.04f)
        .RegisterProgressStage("UPDATE_PRE_INIT_CONFIGS", 0.02f)
        .RegisterProgressStage("CREATE_UI", 0.03f)
        .RegisterProgressStage("FILL_SERVICE_LOCATOR", 0.01f)
        .RegisterProgressStage("CREATE_APPLICATION_VIEW", 0.01f)
        .RegisterProgressStage("ENABLE_SCENE_OBJECTS", 0.01f)
        .RegisterProgressStage("GET_PLAYER_INFO", 0.03f)
        .RegisterProgressStage("FETCH_RESOURCES", 0.03f)
        .RegisterProgressStage("INIT_DMP", 0.02f)
        .RegisterProgressStage("INIT_AD", 0.01f)
        .RegisterProgressStage("TUTOR_CHECKPOINTS", 0.01f);

    public void CallUpdateProgressEvent(string stageId, float progress)
    {
        var value = m_progressCalculator.GetProgressValue(stageId, progress);
        // A repeated step reports its stage from the beginning again. After 0.4, for example, 0.3
        // and a second 0.4 are dropped, and 0.41 goes out.
        if (value <= m_oldProgressValue) return;
        m_oldProgressValue = value;
        LodestarAPI.events.OnProgressChanged(value);
    }
}
