/*
 * Merges tutorial progress from a reply into two dictionaries that share their ids, one for the
 * finished flag and one for the step. UpdateTutorials takes in the reply first and then runs the
 * migration, which reads those fresh flags through IsFinished. The migration only ever turns a
 * tutorial to finished.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>How far the player is in each tutorial.</summary>
public sealed partial class CoreModelUpdater
{
    private void UpdateTutorials(Dictionary<string, TutorialFlagsModel?> tutorials)
    {
        foreach (var (id, state) in tutorials)
        {
            if (state == null) continue;
            // A tutorial new to the model counts as finished unless the reply says false; for a
            // known one, silence changes nothing.
            if (!model.tutorialsFinishStates.ContainsKey(id)) model.tutorialsFinishStates[id] = new(state.finished ?? true);
            else Take(model.tutorialsFinishStates[id], state.finished);
            if (!model.tutorialsSteps.ContainsKey(id)) model.tutorialsSteps[id] = new(state.step ?? TutorialConstants.FINISH_STATE_ID);
            else if (!string.IsNullOrEmpty(state.step)) model.tutorialsSteps[id].Value = state.step;
        }
        ApplySimilarTutorialsMigration(tutorials);
    }

    /// <summary>A tutorial that the player finished under an older name counts as finished under the new one.</summary>
    private void ApplySimilarTutorialsMigration(Dictionary<string, TutorialFlagsModel?> tutorials)
    {
        foreach (var (id, similar) in TutorialConstants.SIMILAR_TUTORS)
        {
            // Looks at the model as well as the reply, so a tutorial finished long ago still
            // counts when the reply names none.
            if (IsFinished(id) || !similar.Any(s => tutorials.GetValueOrDefault(s)?.finished == true || IsFinished(s))) continue;
            Set(model.tutorialsFinishStates, id, true);
            Set(model.tutorialsSteps, id, TutorialConstants.FINISH_STATE_ID);
        }
    }

    private bool IsFinished(string id) => model.tutorialsFinishStates.GetValueOrDefault(id)?.Value == true;

    private static void Set<T>(ReactiveDictionary<string, ReactiveProperty<T>> all, string id, T value)
    {
        // Writes into the existing property where there is one, so that its subscribers hear of
        // it.
        if (all.TryGetValue(id, out var property)) property.Value = value;
        else all[id] = new(value);
    }
}
