using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Climbs out of its nest, carried by the animation.</summary>
public sealed class EnemyHiveEntry : EnemyState
{
    private const string ENTRY = "Entry";

    private AnimationRandomizer? m_animationRandomizer;
    private bool m_isLoaded;
    private bool m_isAnimationFinished;

    public override void Enter() => PlayEntry().Forget(m_characterAI);

    public override AIStateType Update() => m_isAnimationFinished ? AIStateType.IDLE : AIStateType.ENTRY;

    public override void Exit()
    {
        m_characterAI.eventsProvider.EntryFinished -= OnEntryFinished;
        UnloadAnimation();
        m_characterAI.rootMotionMovementController.SetActive(false);
        m_movementController.SetActive(true);
    }

    private async Task PlayEntry()
    {
        m_isAnimationFinished = false;
        m_characterAI.eventsProvider.EntryFinished += OnEntryFinished;
        m_movementController.SetActive(false);
        m_characterAI.rootMotionMovementController.SetActive(true);
        m_animationRandomizer = FindPart<AnimationRandomizer>();
        m_isLoaded = m_animationRandomizer != null && await m_animationRandomizer.TryLoadRandomAnimation(ENTRY);
        // The enemy was killed before it had left the nest.
        if (m_stateMachine.currentStateType != AIStateType.ENTRY) UnloadAnimation();
        else if (m_isLoaded) m_animationView.animator.PlayEntry();
        else m_isAnimationFinished = true;
    }

    private void UnloadAnimation()
    {
        if (m_isLoaded) m_animationRandomizer!.UnloadAnimation(ENTRY);
        m_isLoaded = false;
    }

    private void OnEntryFinished() => m_isAnimationFinished = true;
}
