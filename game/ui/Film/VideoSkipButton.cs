/*
 * Makes a skip take two taps. The first opens the tip and starts a countdown; a second one before
 * its end raises SkipPerformed. If the time runs out, the tip closes and the next tap counts as a
 * first one again.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The first tap only says that another one skips, so that nobody loses a film by accident.</summary>
public sealed class VideoSkipButton : Component
{
    [Authored(Meaning = "Says what another tap does")] private TweenedWindow m_tipWindow = null!;
    [Authored] private Button m_button = null!;
    [Authored(Meaning = "Seconds in which the second tap counts")] private float m_skipThreshold = 2;

    private bool m_canSkip;
    /// <summary>
    /// Seconds left for the second tap; it has a meaning only while m_canSkip is true.
    /// </summary>
    private float m_skipTimer;

    public event Action? SkipPerformed;

    protected override void OnWake()
    {
        m_button.Clicked.Add(OnClicked);
        m_tipWindow.WindowOpened += EnableButton;
        m_tipWindow.WindowClosed += EnableButton;
    }

    /// <summary>For the next film.</summary>
    protected override void OnEnable()
    {
        m_canSkip = false;
        EnableButton();
    }

    protected override void OnUpdate()
    {
        if (!m_canSkip) return;
        // Unscaled, because VideoPlayerPanel sets the time scale to 0 during the film and the
        // countdown would stand still.
        m_skipTimer -= Time.UnscaledDelta;
        if (m_skipTimer > 0) return;
        m_canSkip = false;
        m_tipWindow.CloseAsync().Forget(this);
    }

    protected override void OnDestroy()
    {
        m_tipWindow.WindowOpened -= EnableButton;
        m_tipWindow.WindowClosed -= EnableButton;
    }

    private void OnClicked()
    {
        if (m_canSkip)
        {
            m_tipWindow.CloseNow();
            SkipPerformed?.Invoke();
            m_canSkip = false;
            // This comes after CloseNow, since a WindowClosed raised in there would switch the
            // button on again.
            m_button.Interactable = false;
            return;
        }
        m_canSkip = true;
        m_skipTimer = m_skipThreshold;
        // The button rests until the tip reports that it has opened or closed, so a quick double
        // tap doesn't skip. The countdown is already running meanwhile.
        m_button.Interactable = false;
        m_tipWindow.OpenAsync().Forget(this);
    }

    private void EnableButton() => m_button.Interactable = true;
}
