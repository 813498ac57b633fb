using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>The menu strip makes room for screens that need the whole height, and comes back.</summary>
public sealed class ButtonsContainerController : Component
{
    public static readonly Command m_openEvent = new();
    public static readonly Command m_closeEvent = new();

    [Authored] private TimelineHelper m_timelineHelper = null!;

    protected override void OnWake()
    {
        Hold(m_openEvent.Where(_ => !m_timelineHelper.opened).Subscribe(_ => m_timelineHelper.Open()));
        Hold(m_closeEvent.Where(_ => m_timelineHelper.opened).Subscribe(_ => m_timelineHelper.Close()));
    }
}
