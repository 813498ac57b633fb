namespace AV.Q4.Client.Traveling;

/// <summary>Offers to leave when the player walks into it.</summary>
public sealed class EnterLocationTrigger : LeaveLocationTrigger
{
    protected override void Check() => Offer(isPlayerInside);
}
