using System.Numerics;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Triggers;
using AV.Q4.Client.Core.UI;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Time slows down while the player learns to strike.</summary>
public sealed class CombatStep : TriggerStep
{
    [Authored(Meaning = "How fast time goes meanwhile")] private float m_timeScale = 1;
    [Authored(Meaning = "Whoever has come so far without a blow needs the next lesson")] private BaseTrigger? m_passedBy;
    [Authored(Meaning = "Shows the gesture on the stick")] private SceneObject? m_thumbAnimation;
    [Authored] private AuthoredEvents m_completeEvent = new();

    private SceneObject? m_thumb;

    public override TutorialStepType type => TutorialStepType.COMBAT;

    public override bool isDone => base.isDone || m_passedBy is { isPlayerInside: true };

    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;
    [Dependency] private IGameTimeScaleProvider timeScaleProvider { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        playerCharacter.attack.ViewDamagePerformed += OnHit;
    }

    public override void Update()
    {
        // A tap strikes as well as a drag.
        if (isInside && (combatJoystickController.dirMagnitude > 0 || combatJoystickController.isPressed)) CompleteStep();
    }

    public override void Exit()
    {
        playerCharacter.attack.ViewDamagePerformed -= OnHit;
        base.Exit();
    }

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_completeEvent.Invoke();
    }

    protected override void OnTriggerEntered()
    {
        // The player's speech bubble would lie below the hint, and stay four times as long, since the hint slows the game down.
        speechBubbleTracker.HideAllBubbles();
        visuals.highlight.Show(m_highlightSettings, combatJoystickController.stick, Vector3.Zero);
        ShowHint();
        // A mouse strikes where it points.
        if (Input.UsesTouch) m_thumb = m_thumbAnimation?.Clone(combatJoystickController.stick);
        timeScaleProvider.ScaleIn(m_timeScale, 0).Forget(this);
    }

    protected override void OnTriggerLeft()
    {
        m_thumb?.Destroy();
        m_thumb = null;
        timeScaleProvider.ScaleOut(0, 0).Forget(this);
    }

    /// <summary>Whoever hits an enemy from afar knows how. Otherwise he would be told beside the body.</summary>
    private void OnHit()
    {
        if (!isFinished) CompleteStep();
    }
}
