using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

public static class TutorialExtensions
{
    /// <summary>A tutorial that nobody knows isn't finished.</summary>
    public static bool IsFinished(this TutorialViewModel tutorials, string id) =>
        tutorials.isFinishedDictionary.TryGetValue(id, out var isFinished) && isFinished.Value;

    /// <summary>Begins with the present state. A tutorial may become known only later.</summary>
    public static Observable<bool> ObserveFinished(this TutorialViewModel tutorials, string id) =>
        tutorials.isFinishedDictionary.TryGetValue(id, out var isFinished)
            ? isFinished
            : tutorials.isFinishedDictionary.ObserveAdd().Where(added => added.Key == id)
                .Select(added => added.Value.AsObservable()).Switch().Prepend(false);

    /// <summary>Begins with the present step; none while the tutorial isn't known.</summary>
    public static Observable<string?> ObserveStep(this TutorialViewModel tutorials, string id) =>
        tutorials.currentStepDictionary.TryGetValue(id, out var step)
            ? step
            : tutorials.currentStepDictionary.ObserveAdd().Where(added => added.Key == id)
                .Select(added => added.Value.AsObservable()).Switch().Prepend((string?)null);

    public static bool IsAt(this TutorialViewModel tutorials, string id, string step) =>
        !tutorials.IsFinished(id) && tutorials.currentStepDictionary.GetValueOrDefault(id)?.Value == step;
}
