using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Shows that the buttons below do nothing while the player is dazed. They stay switched on, so that a key which is held until he has come
/// to works from then on.
/// </summary>
public sealed class DarkWhileDazed : KeelBehaviour
{
    private const float DARK = 0.35f;

    private UiGroup m_group = null!;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    protected override void OnCreated() => m_group = GetComponent<UiGroup>()!;

    protected override void OnUpdate() => m_group.Alpha = playerView.animationView.isDazed ? DARK : 1;
}
