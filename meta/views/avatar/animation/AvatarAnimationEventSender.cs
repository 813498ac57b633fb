using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Sends the avatar one trigger, from a button or an event of an animation.</summary>
public sealed class AvatarAnimationEventSender : Component
{
    [Authored] private string m_trigger = "";

    [AuthoredAction]
    public void SendEvent() => ServiceLocator.Get<AvatarViewModel>().animationEventCommand.Execute(new AvatarAnimationEventData(m_trigger));
}
