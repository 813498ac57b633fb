using System.Numerics;
using Ambervale.AdNetworkSDK.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;
using static Ambervale.AdNetworkSDK.Player.AdParts;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>
/// The player's way out of a page that covers the game, whatever the page itself offers: Escape, and a button. Both ask about the
/// reward. The button lies over the page's own; where the page wants none, it comes after some seconds.
/// </summary>
internal sealed class PageExit : Component
{
    private const float SecondsUntilButton = 5;

    /// <summary>Where the page's own script puts its button, too, so that there is never more than one to be seen.</summary>
    private const float Size = 64, Margin = 16;

    private SceneObject m_button = null!;
    private SceneObject? m_warning;
    private double m_buttonAt;

    public event Action? Pressed;

    public bool IsWarning => m_warning.IsAlive();

    /// <param name="hasOwnButton">Whether the page shows one.</param>
    public static PageExit Open(SceneObject parent, bool hasOwnButton)
    {
        var cover = Add("ad_exit", parent, Vector2.Zero, Vector2.One);
        cover.AddComponent<Canvas>().SortingOrder = VideoAdView.TopOrder;
        var exit = cover.AddComponent<PageExit>();
        cover.AddComponent<BackKey>().Pressed += () => exit.Pressed?.Invoke();
        exit.m_button = AddIcon("ad_page_close", cover, SpriteType.CLOSE_BUTTON).Object;
        ((RectTransform)exit.m_button.Transform).Pin(Vector2.One, new Vector2(Size), new Vector2(-Margin));
        Listen(exit.m_button, () => exit.Pressed?.Invoke());
        exit.m_button.SetActive(false);
        exit.m_buttonAt = Time.RealNow + (hasOwnButton ? 0 : SecondsUntilButton);
        return exit;
    }

    /// <summary>Leaving now costs the reward.</summary>
    public void Warn(Action leave, Action stay) => m_warning = RewardWarning.Show(Object, Screen.Width < Screen.Height, leave, stay);

    public void HideWarning() => m_warning?.Destroy();

    protected override void OnUpdate()
    {
        if (Time.RealNow >= m_buttonAt) m_button.SetActive(true);
    }
}
