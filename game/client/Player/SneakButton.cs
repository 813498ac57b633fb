using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core;

/// <summary>As long as it is held the player sneaks. A blow or a shot ends that until it is pressed anew.</summary>
public sealed class SneakButton : KeelBehaviour
{
    private IHoldButton m_button = null!;
    private bool m_hasStruck;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    protected override void OnCreated() => m_button = GetComponent<IHoldButton>()!;

    protected override void OnUpdate()
    {
        if (!playerView.isInitialized) return;
        m_hasStruck = m_button.isPressed && (m_hasStruck || playerView.animationView.isAttacking);
        playerView.animationView.SetStealth(m_button.isPressed && !m_hasStruck);
    }

    protected override void OnDisable()
    {
        if (playerView is { isInitialized: true }) playerView.animationView.SetStealth(false);
    }
}
