using Ambervale.Lodestar.MVVM.ViewModels;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

internal static class TutorialGate
{
    /// <summary>Whether the player is in one of these tutorials, at a step that doesn't want the button.</summary>
    public static bool Closes(this TutorialViewModel tutorials, List<AffectedTutorial> affected)
    {
        var current = tutorials.currentTutor.CurrentValue;
        if (string.IsNullOrEmpty(current) || affected.Find(t => t.TutorId == current) is not { } tutorial || tutorials.IsFinished(current))
            return false;
        var step = tutorials.currentStepDictionary.GetValueOrDefault(current)?.Value;
        return step != null && step != TutorialConstants.FINISH_STATE_ID && !tutorial.WhiteList.Contains(step);
    }

    /// <summary>Tells of each new step and of the end, beginning with the present.</summary>
    public static Observable<Unit> ObserveChanges(this TutorialViewModel tutorials, string id) =>
        tutorials.ObserveStep(id).Select(_ => Unit.Default).Merge(tutorials.ObserveFinished(id).Select(_ => Unit.Default));
}
