using Quarry.Engine;

namespace AV.Q4.Client.AVMeta;

/// <summary>Shows the hub's banner at home, once the first lessons are over and the hub is there for the player.</summary>
public sealed class HomeBanner : KeelBehaviour
{
    [Authored] private SceneObject m_banner = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        Scenes.ActiveChanged += Show;
        Show(Scenes.Active);
    }

    protected override void OnDestroy() => Scenes.ActiveChanged -= Show;

    private void Show(Scene scene) => m_banner.SetActive(scene.Name == "Home" && gameState.currentTutorialStep >= TutorialStepType.COMPLETE);
}
