using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Open for as long as the player looks at something.</summary>
public sealed class ExplorePanel : TweenedWindow
{
    private IExploredObject? m_exploredObject;

    public void SetExploredObject(IExploredObject exploredObject) => m_exploredObject = exploredObject;

    [AuthoredAction]
    public void MoveAway()
    {
        m_exploredObject?.EndExplore();
        m_exploredObject = null;
    }
}
