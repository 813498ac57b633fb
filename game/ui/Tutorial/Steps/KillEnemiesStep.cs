/*
 * Points the player to the nearest living enemy of a list until none is left. The target is chosen
 * anew in every frame, so the arrow changes over when an enemy dies or another comes closer.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class KillEnemiesStep : HighlightedStep
{
    [Authored] private List<SceneObject> m_enemies = [];

    public override TutorialStepType type => TutorialStepType.KILL_ENEMIES;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        visuals.direction.Show();
        ShowHint();
    }

    public override void Update()
    {
        // Height is ignored, and squared distances suffice for comparing: offsets of 3 and 4 give
        // 25, which loses to 0 and 4 with 16. If the list is empty or all are dead, MinBy yields
        // null and the lesson ends.
        var nearest = m_enemies.Where(e => e.IsAlive()).Select(e => e.GetComponentInChildren<ICombatCharacter>())
            .Where(e => e is { health.isDead: false })
            .MinBy(e => new Vector2(e!.pos.X - playerCharacter.pos.X, e.pos.Z - playerCharacter.pos.Z).LengthSquared());
        if (nearest == null) CompleteStep();
        else visuals.direction.SetTarget(((Component)nearest).Transform);
    }

    public override void Exit()
    {
        visuals.direction.Hide();
        HideHint();
    }
}
