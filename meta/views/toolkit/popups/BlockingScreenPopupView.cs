using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Holds the player back while the hub is busy. With a delay it appears late, so that short waits don't flicker.</summary>
public sealed class BlockingScreenPopupView : BasePopupView, IPopup<bool>
{
    private static readonly int s_skip = Animator.Hash("skip");

    [Authored] private Animator m_animator = null!;

    private bool m_needDelay = true;

    public void Init(bool needDelay)
    {
        BaseInit();
        m_needDelay = needDelay;
        if (IsActiveAndEnabled) SkipDelay();
    }

    protected override void OnEnable() => SkipDelay();

    private void SkipDelay()
    {
        if (!m_needDelay) m_animator.SetTrigger(s_skip);
    }
}
