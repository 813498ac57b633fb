using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>A tap anywhere: first it hurries the guide, then it brings the next step.</summary>
public sealed class TutorialSelfActionView : TutorialStepView
{
    [Authored] private Button m_selfActionButton = null!;
    [Authored(Meaning = "Shown while a tap anywhere counts")] private SceneObject m_viewObject = null!;
    [Authored(Meaning = "Says that a tap goes on")] private SceneObject m_text = null!;

    protected override void OnWake()
    {
        base.OnWake();
        m_selfActionButton.Clicked.Add(ExecuteSelfAction);
        Hold(tutorials.canSkipCharacterAnim.Subscribe(_ => ShowHint()));
    }

    protected override void Show(TutorialStepUI step) => SetEnabled(step.stepModifiers?.Contains(TutorialStepModifier.SELF_ACTION) == true);

    protected override void Hide() => SetEnabled(false);

    private void SetEnabled(bool isEnabled)
    {
        m_selfActionButton.Interactable = isEnabled;
        m_viewObject.SetActive(isEnabled);
        ShowHint();
    }

    private void ShowHint() => m_text.SetActive(m_viewObject.ActiveSelf && tutorials.canSkipCharacterAnim.Value);

    private void ExecuteSelfAction()
    {
        if (tutorials.canSkipCharacterAnim.Value)
        {
            if (tutorials.currentTutor.CurrentValue is { Length: > 0 } id)
                tutorials.executeTutorialAction.Execute((id, TutorialConstants.DEFAULT_CLIENT_STEP));
        }
        else if (!tutorials.characterAnimSkipped.Value)
        {
            tutorials.skipCharTimelineShowingAnim.Execute();
            tutorials.characterAnimSkipped.Value = true;
        }
    }
}
