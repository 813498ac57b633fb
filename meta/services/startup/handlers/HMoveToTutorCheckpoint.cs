using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>A tutorial that was broken off begins again at its last checkpoint.</summary>
public sealed class HMoveToTutorCheckpoint(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "TUTOR_CHECKPOINTS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.LOGIN_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        // The answers change the steps, but never add any.
        foreach (var tutorialId in data.m_model.tutorialsSteps.Keys.ToList())
        {
            if (HasCurrentTutorialStepCheckpoint(data, tutorialId)) await MoveToCheckpoint(data, tutorialId);
        }
    }

    internal static bool HasCurrentTutorialStepCheckpoint(InitialisationData data, string tutorialId)
    {
        var model = data.m_model;
        var step = model.tutorialsSteps[tutorialId].Value;
        if (step == TutorialConstants.FINISH_STATE_ID) return false;
        if (model.tutorialsFinishStates.TryGetValue(tutorialId, out var isFinished) && isFinished.Value) return false;
        return data.m_configService.GetConfig<List<TutorialConfig>>(ConfigsNames.TUTORIALS)?.Find(tutorial => tutorial.id == tutorialId)
            ?.steps?.Find(s => s.id == step)?.actions?.ContainsKey(TutorialConstants.COMMON_CHECKPOINT_ACTION) == true;
    }

    private static async Task MoveToCheckpoint(InitialisationData data, string tutorialId)
    {
        var answer = await data.m_mainCommandHandler.Send(
            data.m_commandFactory.CreateTutorialActionCommand(tutorialId, TutorialConstants.COMMON_CHECKPOINT_ACTION));
        if (answer is not TutorialActionCommand) throw new MetaErrorException(AVMetaErrorType.LOGIN_ERROR, "Cant cast TutorialActionCommand");
        if (answer.restSuccess) return;
        throw new MetaErrorException(
            answer.metaErrorStatus == ErrorType.MAINTENANCE ? AVMetaErrorType.MAINTENANCE : AVMetaErrorType.LOGIN_ERROR,
            "Cant execute TutorialActionCommand with error: " + answer.errorMessage);
    }
}
