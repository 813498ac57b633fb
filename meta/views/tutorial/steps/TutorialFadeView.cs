using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Darkens everything but what the step is about.</summary>
public sealed class TutorialFadeView : TutorialStepView
{
    [Authored(Meaning = "The shade")] private SceneObject m_fadeObj = null!;
    [Authored(Meaning = "Where the gaps in the shade go")] private SceneObject m_masksHolder = null!;

    public Transform masksHolder => m_masksHolder.Transform;

    protected override void Show(TutorialStepUI step) => m_fadeObj.SetActive(step.stepModifiers?.Contains(TutorialStepModifier.FADE) == true);

    protected override void Hide() => m_fadeObj.SetActive(false);
}
