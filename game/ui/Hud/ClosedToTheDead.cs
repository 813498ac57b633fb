using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>From the deadly blow on, the buttons below lead nowhere: only the window that follows does.</summary>
public sealed class ClosedToTheDead : KeelBehaviour
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        gameState.readOnlyPlayerState.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => gameState?.readOnlyPlayerState.StateUpdated -= Refresh;

    private void Refresh() => GetComponent<UiGroup>()?.Interactable = gameState.readOnlyPlayerState.health > 0;
}
