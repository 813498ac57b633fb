/*
 * Shows the step of the current tutorial on a label, or N/A while there is none.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Where the player is in his tutorial, by the step's id.</summary>
public sealed class CurrentTutorStepView : TestBuildWidget
{
    private const string NO_TUTORIAL = "N/A";

    [Authored] private Label m_text = null!;

    protected override void Begin()
    {
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        // Switch lets go of the former tutorial's steps when the id changes, so they can't
        // overwrite the label later.
        Hold(tutorials.currentTutor
            .Select(id => string.IsNullOrEmpty(id) ? Observable.Return<string?>(NO_TUTORIAL) : tutorials.ObserveStep(id)).Switch()
            .Subscribe(step => m_text.Text = step ?? ""));
    }
}
