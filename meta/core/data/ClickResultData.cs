using System.Numerics;

namespace Ambervale.Lodestar.DataModel.AggregateDataStructures.Clicker;

/// <summary>A tap that counted: where the finger was, and what it brought.</summary>
public sealed class ClickResultData(Vector3 touchPosition, int expCount)
{
    public Vector3 m_touchPosition = touchPosition;
    public int m_expCount = expCount;
}
