using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Darkens everything but what the step is about.</summary>
public sealed class TutorialFadeView : TutorialStepView
{
    [Authored(Meaning = "The shade")] private SceneObject m_fadeObj = null!;
    [Authored(Meaning = "Where the gaps in the shade go")] private SceneObject m_masksHolder = null!;

    public Transform masksHolder => m_masksHolder.Transform;

    /// <summary>It goes with its screens, such as when the player sees to his account.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        tutorials.isShaded.Value = false;
    }

    protected override void Show(TutorialStepUI step) => Shade(step.stepModifiers?.Contains(TutorialStepModifier.FADE) == true);

    protected override void Hide() => Shade(false);

    private void Shade(bool isShaded)
    {
        m_fadeObj.SetActive(isShaded);
        tutorials.isShaded.Value = isShaded;
    }
}
