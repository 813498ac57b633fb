using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core;

/// <summary>As long as it is held the player sneaks, but not while he fights.</summary>
public sealed class SneakButton : KeelBehaviour
{
    private IHoldButton m_button = null!;
    private bool m_isFighting;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    protected override void OnCreated() => m_button = GetComponent<IHoldButton>()!;

    protected override void OnUpdate()
    {
        if (!playerView.isInitialized) return;
        var view = playerView.animationView;
        // Between two blows he doesn't bend down.
        m_isFighting = view.isAttacking || m_isFighting && view.isInCombatState;
        view.SetStealth(m_button.isPressed && !m_isFighting);
    }

    protected override void OnDisable()
    {
        if (playerView is { isInitialized: true }) playerView.animationView.SetStealth(false);
    }
}
