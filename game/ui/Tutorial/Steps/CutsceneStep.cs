/*
 * Plays or awaits a cutscene and ends when that reaches its COMPLETE state. Enter fetches the
 * behaviour, starts the scene if so authored and shows the hint, with a frame and an icon on the
 * object concerned. Update then polls the state, and Exit hides all three.
 */
using System.Numerics;
using AV.Q4.Client.Core.Cutscene;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Watch a scene to its end.</summary>
public sealed class CutsceneStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private SceneObject m_cutscene = null!;
    [Authored(Meaning = "Starts the scene; otherwise somebody else does")] private bool m_isActiveCutscene = true;
    [Authored(Meaning = "What it is about, if anything")] private SceneObject? m_interactiveObject;
    [Authored] private Vector3 m_highlight3DOffset;
    [Authored] private Sprite? m_interactionIcon;

    private CutsceneBehaviour m_cutsceneBehaviour = null!;

    public override TutorialStepType type => m_stepType;

    public override void Enter()
    {
        base.Enter();
        // Update reads this field in every frame, so the authored object must carry a
        // CutsceneBehaviour.
        m_cutsceneBehaviour = m_cutscene.GetComponent<CutsceneBehaviour>()!;
        if (m_isActiveCutscene) m_cutsceneBehaviour.SetManualMet(true);
        ShowHint();
        // The object is optional: without one the hint stands alone, and the scene is still
        // awaited.
        if (m_interactiveObject?.GetComponentInChildren<IInteractiveObject>() is not { } found) return;
        visuals.highlight3D.Show(m_highlightSettings, found.highlightParent, m_highlight3DOffset);
        visuals.icon.Show(m_interactionIcon, found);
    }

    public override void Update()
    {
        if (m_cutsceneBehaviour.state == CutsceneStateType.COMPLETE) CompleteStep();
    }

    public override void Exit()
    {
        visuals.highlight3D.Hide();
        visuals.icon.Hide();
        HideHint();
    }
}
