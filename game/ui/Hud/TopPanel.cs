using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>The strip at the top of the screen.</summary>
public sealed class TopPanel : Component
{
    [Authored] private PlayerHealthbar? m_playerHealthbarPanel;

    protected override void OnWake() => m_playerHealthbarPanel?.Hide();

    protected override void OnStart() => m_playerHealthbarPanel?.Show();

    protected override void OnDestroy() => m_playerHealthbarPanel?.Hide();
}
