/*
 * Puts a scroll view at its top or bottom when a window opens, and turns scrolling off while the
 * window opens or closes. A SimpleUIWindow is served from OnEnable alone; for other windows four
 * events do the work, with the start of opening scrolling and locking, and its end unlocking and
 * scrolling again. The two async methods share m_isOpening, which tells the first whether the
 * second has begun during its wait.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Lets a list begin at its end when its window opens, and stand still while that comes and goes.</summary>
public sealed class ScrollRectComponent : Component
{
    [Authored] private BaseWindow m_window = null!;
    [Authored] private ScrollView m_scrollRect = null!;
    [Authored(Meaning = "It can be moved to the side")] private bool m_horizontal;
    [Authored(Meaning = "It can be moved up and down")] private bool m_vertical = true;
    [Authored(Meaning = "No: at the bottom")] private bool m_scrollToTop = true;

    private bool m_isOpening;

    private bool isSimpleWindow => m_window is SimpleUIWindow;

    protected override void OnWake()
    {
        if (isSimpleWindow) return;
        m_window.openStarted.Add(() => ScrollAndLock().Forget(this));
        m_window.closeStarted.Add(LockScroll);
        m_window.openFinished.Add(() => UnlockAndScroll().Forget(this));
        m_window.closeFinished.Add(UnlockScroll);
    }

    protected override void OnEnable()
    {
        if (isSimpleWindow) UnlockAndScroll().Forget(this);
    }

    private async Task ScrollAndLock()
    {
        m_isOpening = true;
        await Wait.EndOfFrame(this);
        Scroll(m_scrollToTop ? 1 : 0);
        // A window that opens at once is open by now.
        if (m_isOpening) LockScroll();
    }

    private async Task UnlockAndScroll()
    {
        // Cleared before the wait, so that a ScrollAndLock still waiting finds it and doesn't
        // lock.
        m_isOpening = false;
        UnlockScroll();
        await Wait.EndOfFrame(this);
        Scroll(m_scrollToTop ? 1 : 0);
    }

    private void Scroll(int position)
    {
        // Stopped first, or motion left over could carry the list away from the place set next.
        m_scrollRect.Stop();
        m_scrollRect.NormalizedPosition = position < 1 ? Vector2.Zero : Vector2.One;
    }

    private void LockScroll() => (m_scrollRect.Horizontal, m_scrollRect.Vertical) = (false, false);

    /// <summary>
    /// Gives back the authored directions rather than turning both on.
    /// </summary>
    private void UnlockScroll() => (m_scrollRect.Horizontal, m_scrollRect.Vertical) = (m_horizontal, m_vertical);
}
