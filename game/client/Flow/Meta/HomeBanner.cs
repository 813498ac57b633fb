using Quarry.Engine;

namespace AV.Q4.Client.AVMeta;

/// <summary>Shows the hub's banner at home, where the player has time for it.</summary>
public sealed class HomeBanner : Component
{
    [Authored] private SceneObject m_banner = null!;

    protected override void OnWake()
    {
        Scenes.ActiveChanged += Show;
        Show(Scenes.Active);
    }

    protected override void OnDestroy() => Scenes.ActiveChanged -= Show;

    private void Show(Scene scene) => m_banner.SetActive(scene.Name == "Home");
}
