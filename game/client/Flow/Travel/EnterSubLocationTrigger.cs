using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>Leads to another place, such as a cellar, without asking.</summary>
public sealed class EnterSubLocationTrigger : LeaveLocationTrigger
{
    [Authored] private string m_idLocation = "";
    [Authored] private StartPosMarker m_startPosMarker;

    private bool m_isTrevelTriggered;

    public string idLocation => m_idLocation;

    public override bool LeadsOut(Vector3 point) => IsInside(point);

    protected override void Check()
    {
        if (!isPlayerInside)
        {
            m_isTrevelTriggered = false;
            return;
        }
        if (m_isTrevelTriggered) return;
        // A refused travel may be tried again, but only after stepping back.
        m_isTrevelTriggered = true;
        travelMediator.TryTravelToLocationAsync(m_idLocation, m_startPosMarker).Forget(this);
    }
}
