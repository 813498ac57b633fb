using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Where the counter is on these screens.</summary>
public sealed class TicketTargetScreenData : IAuthoredRecord
{
    [Authored] public List<BaseWindow> windows { get; set; } = [];

    [Authored] public RectTransform target { get; set; } = null!;
}

/// <summary>Stands where tickets fly to. Some screens have the counter elsewhere, and it goes there with them.</summary>
public sealed class TicketsAnimationTargetSelector : Component
{
    [Authored] private RectTransform m_defaultTarget = null!;
    [Authored] private List<TicketTargetScreenData> m_targetForWindow = [];

    protected override void OnWake()
    {
        MoveTo(m_defaultTarget);
        foreach (var place in m_targetForWindow)
        {
            foreach (var window in place.windows)
            {
                window.openStarted.Add(() => MoveTo(place.target));
                window.closeFinished.Add(() => MoveTo(m_defaultTarget));
                if (window.state == WindowState.OPEN) MoveTo(place.target);
            }
        }
    }

    private void MoveTo(RectTransform target) => Transform.SetParent(target, keepWorld: false);
}
