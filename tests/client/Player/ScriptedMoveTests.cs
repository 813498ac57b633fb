using System.Numerics;
using AV.Q4.Client.Core;
using Quarry.Engine;

namespace Quarry.Client.Tests.Player;

public class ScriptedMoveTests
{
    private readonly Yard m_yard = new();

    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.001f)]
    public void Moves_end_exactly_where_they_were_sent(float duration)
    {
        m_yard.Put(0, -7);
        m_yard.Player.Enabled = false;
        var walk = m_yard.Player.MoveFromTo(m_yard.Position, new Vector3(2, 0, -8), duration);
        var turn = m_yard.Player.RotateTo(Rotations.Yaw(120), duration);
        m_yard.Run(duration + 0.05f);
        Assert.True(walk.IsCompletedSuccessfully && turn.IsCompletedSuccessfully);
        Assert.True(Vector3.Distance(new Vector3(2, 0, -8), m_yard.Position) < 0.001f);
        Assert.Equal(120, m_yard.Player.Transform.Rotation.ToEuler().Y, 0.01f);

        Scenes.Find<NavAgent>()!.Enabled = false;
        var flight = m_yard.Player.MoveToDirection(new Vector3(2, 1.5f, -8), duration);
        m_yard.Run(duration + 0.05f);
        Assert.True(flight.IsCompletedSuccessfully);
        Assert.Equal(new Vector3(2, 1.5f, -8), m_yard.Position);
    }
}
