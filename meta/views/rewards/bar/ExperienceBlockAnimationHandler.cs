using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Keeps the boxes of a bar in step: the bar's animation calls it once a round.</summary>
public sealed class ExperienceBlockAnimationHandler : Component
{
    [Authored] public AuthoredEvents m_animationBegin { get; private set; } = new();

    [AuthoredAction]
    public void OnAnimationEventHandled() => m_animationBegin.Invoke();
}
