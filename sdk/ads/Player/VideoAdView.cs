/*
 * Builds the objects of a video advertisement in its constructor and afterwards only changes how
 * they look. Touches and the back key come out as events, which VideoAdPlayer handles; it also
 * drives Video, Bars and the Show methods. The tree goes from the canvas over a black background
 * to the player container, which holds the film, both bars and, when asked for, the warning. The
 * view decides nothing about the end: the player destroys Canvas.
 */
using System.Numerics;
using Ambervale.AdNetworkSDK.Model;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Text;
using Quarry.Engine.Ui;
using Quarry.Engine.Video;
using static Ambervale.AdNetworkSDK.Player.AdParts;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>What is seen of a video advertisement: the picture, and the controls in two bars.</summary>
internal sealed class VideoAdView
{
    /// <summary>
    /// VideoAdPlayer lowers other canvases of this same order by one, so that they don't tie with
    /// the advertisement.
    /// </summary>
    public const int TopOrder = 32767;

    private static readonly Vector2 s_middle = new(0.5f);

    private readonly bool m_isPortrait;
    private readonly SceneObject m_playerContainer;
    private readonly SceneObject m_closeButton;
    private readonly SceneObject m_timer;
    private readonly Image m_timerCircle;
    private readonly Label m_timerValue;
    private readonly Image m_rewardImage;
    private readonly Image m_soundIcon;
    private readonly Image m_pauseIcon;

    /// <summary>
    /// Stays set after HideWarning has destroyed the object, so IsWarning asks whether it is alive.
    /// </summary>
    private SceneObject? m_popup;

    public VideoAdView(VideoData data, string path, SceneObject pool)
    {
        // A square screen counts as landscape. Read once, so bars, buttons and warning agree.
        m_isPortrait = Screen.Width < Screen.Height;
        Canvas = Add("ad_canvas", pool, Vector2.Zero, Vector2.One);
        var canvas = Canvas.AddComponent<Canvas>();
        canvas.SortingOrder = TopOrder;
        // The lambda looks the event up at each press, so handlers added after construction are
        // called. The other controls do the same.
        Canvas.AddComponent<BackKey>().Pressed += () => BackPressed?.Invoke();
        // At least 1 each way, so a size of 0 by 0 gives a ratio of 1 below and no division by
        // zero.
        canvas.ReferenceSize = Vector2.Max(new Vector2(data.m_width, data.m_height), Vector2.One);

        var background = Add("background", Canvas, Vector2.Zero, Vector2.One);
        background.AddComponent<Image>().Color = Color.Black;
        background.AddComponent<ScreenCover>();
        // The margins beside the film count as the picture, too.
        Listen(background, () => Tapped?.Invoke());
        m_playerContainer = Add("playerContainer", background, Vector2.Zero, Vector2.One);

        // Equal anchors give it no size of its own; Fit sizes it within the container at the
        // film's ratio, for example 1920 / 1080 = 1.78.
        var surface = Add("ad_viewport", m_playerContainer, s_middle, s_middle);
        Surface = surface.AddComponent<TextureImage>();
        // Black until the film is prepared, when the player sets the texture and white together.
        Surface.Color = Color.Black;
        Listen(surface, () => Tapped?.Invoke());
        Fit(surface, AspectMode.FitInParent, canvas.ReferenceSize.X / canvas.ReferenceSize.Y);
        Video = surface.AddComponent<VideoPlayer>();
        Video.Url = path;
        Listener = surface.AddComponent<VideoListener>();
        Listener.Setup(Video, data.m_impTimeout);

        // The full size doesn't last: AdBars gives both bars their own anchors.
        var bottom = Add("ad_botContainer", m_playerContainer, Vector2.Zero, Vector2.One);
        var top = Add("ad_topContainer", m_playerContainer, Vector2.Zero, Vector2.One);
        Bars = new AdBars((RectTransform)top.Transform, (RectTransform)bottom.Transform, m_isPortrait);

        var logo = AddIcon("ad_logo", top, SpriteType.LOGO).Object;
        // Moves the icon to the bar's left edge, at half its height. Fit adds the width: 50 high
        // makes 125 wide.
        var place = (RectTransform)logo.Transform;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (new(0, 0.25f), new(0, 0.75f), new(0, 0.5f));
        Fit(logo, AspectMode.WidthFromHeight, 2.5f);

        // Shares its place with the timer made below, so only one of them may be active.
        m_closeButton = AddRound("ad_cancel_button_container", top);
        var close = AddIcon("ad_cancel_button", m_closeButton, SpriteType.CLOSE_BUTTON);
        Listen(close.Object, () => CloseClicked?.Invoke());

        var width = m_isPortrait ? 0.1f : 0.05f;
        // The button ends 0.02 before the pause button: at 0.88 of the bar in portrait, where that
        // one begins at 0.9, and at 0.93 in landscape. Without a text there is no button, and a
        // tap on the picture opens the page instead.
        if (data.m_cta.Length > 0) AddCallToAction(bottom, data.m_cta, 1 - width - 0.02f);
        m_soundIcon = AddIcon("ad_sound_button", Add("ad_sound_button_container", bottom, new(0, 0.25f), new(width, 0.75f)),
            SpriteType.SOUND_ON_ICON);
        Listen(m_soundIcon.Object, () => SoundClicked?.Invoke());
        m_pauseIcon = AddIcon("ad_pause_button", Add("ad_pause_container", bottom, new(1 - width, 0.25f), new(1, 0.75f)), SpriteType.PAUSE_ICON);
        Listen(m_pauseIcon.Object, () => PauseClicked?.Invoke());

        m_timer = AddRound("ad_timer_container", top);
        SetSprite(m_timer.AddComponent<Image>(), SpriteType.ICON_BACKGROUND);
        m_timerCircle = AddIcon("ad_timer_frame", m_timer, SpriteType.FRAME);
        (m_timerCircle.Fill, m_timerCircle.FillAmount) = (FillKind.Clockwise, 0);
        m_timerValue = AddText("0", m_timerCircle.Object, new(0.25f), new(0.75f), 110);

        var reward = Add("ad_reward_container", bottom, new(0.5f, 0.125f), new(0.5f, 0.875f));
        Fit(reward, AspectMode.WidthFromHeight, 1);
        SetSprite(reward.AddComponent<Image>(), SpriteType.ICON_BACKGROUND);
        m_rewardImage = AddIcon("ad_reward_fillable", reward, SpriteType.ICON_BACKGROUND_GREEN);
        (m_rewardImage.Fill, m_rewardImage.FillAmount) = (FillKind.Clockwise, 0);
        SetSprite(Add("ad_reward_gift", reward, new(0.1f), new(0.9f)).AddComponent<Image>(), SpriteType.GIFT_ICON);

        // An offset of 0 lets the film be left at once, so no countdown is shown.
        m_closeButton.SetActive(data.m_skipOffset == 0);
        m_timer.SetActive(data.m_skipOffset > 0);
        reward.SetActive(data.m_isRewarded);
    }

    /// <summary>Somebody touched the picture.</summary>
    public event Action? Tapped;

    public event Action? CallToActionClicked;

    public event Action? CloseClicked;

    public event Action? BackPressed;

    public event Action? SoundClicked;

    public event Action? PauseClicked;

    public SceneObject Canvas { get; }

    public TextureImage Surface { get; }

    public VideoPlayer Video { get; }

    public VideoListener Listener { get; }

    public AdBars Bars { get; }

    /// <summary>Whether the film may be left by now, also while the controls are out of the picture.</summary>
    public bool OffersClosing => m_closeButton.ActiveSelf;

    public bool IsWarning => m_popup.IsAlive();

    public void ShowMuted(bool isMuted) => SetSprite(m_soundIcon, isMuted ? SpriteType.SOUND_OFF_ICON : SpriteType.SOUND_ON_ICON);

    public void ShowPaused(bool isPaused) => SetSprite(m_pauseIcon, isPaused ? SpriteType.PLAY_ICON : SpriteType.PAUSE_ICON);

    /// <param name="share">How much of the time until the reward is over.</param>
    public void ShowReward(float share) => m_rewardImage.FillAmount = share;

    public void ShowCountdown(float seconds, float share)
    {
        // Cut, not rounded: 4.9 seconds left show as 4, and the last second as 0.
        m_timerValue.SetNumbers("{0}", MathF.Truncate(seconds));
        m_timerCircle.FillAmount = share;
    }

    public void OfferClosing()
    {
        // Runs again with each progress report once closing is allowed, so it must bear repeating.
        // Nothing brings the timer back.
        m_timer.SetActive(false);
        m_closeButton.SetActive(true);
    }

    /// <summary>Warns that leaving now costs the reward.</summary>
    public void ShowWarning(Action leave, Action stay) => m_popup = RewardWarning.Show(m_playerContainer, m_isPortrait, leave, stay);

    public void HideWarning() => m_popup?.Destroy();

    /// <summary>A square at the right end of a bar.</summary>
    private static SceneObject AddRound(string name, SceneObject bar)
    {
        // Anchors and pivot lie on the right edge, so the width that Fit adds grows to the left,
        // into the bar.
        var made = Add(name, bar, new(1, 0.25f), new(1, 0.75f));
        ((RectTransform)made.Transform).Pivot = new Vector2(1, 0.5f);
        Fit(made, AspectMode.WidthFromHeight, 1);
        return made;
    }

    /// <summary>The one control that the advertiser pays for, so it stands out from the others.</summary>
    private void AddCallToAction(SceneObject bar, string text, float right)
    {
        var button = Add("ad_cta_button", bar, new(0.6f, 0.16f), new(right, 0.84f));
        var image = button.AddComponent<Image>();
        (image.Color, image.Radius, image.Shadow) = (Theme.Accent, 8, 6);
        Listen(button, () => CallToActionClicked?.Invoke());
        var label = AddText(text, button, new(0.08f, 0.1f), new(0.92f, 0.9f), 22);
        (label.Color, label.Font) = (Theme.OnAccent, Font.Bold);
    }
}
