using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Interactions;

public class SignPlaceTests
{
    private readonly Camera m_camera;

    public SignPlaceTests()
    {
        GameLoop.Reset();
        Screen.SetWindowSize(1600, 900);
        m_camera = new SceneObject("Camera").AddComponent<Camera>();
        m_camera.Transform.Position = new Vector3(0, 12, -8);
        m_camera.Transform.Rotation = Rotations.Euler(55, 0, 0);
    }

    /// <summary>Where the thing stands whose sign is 1.2 above its foot, and whether the player at the origin would be covered.</summary>
    [Theory]
    [InlineData(0, 0.4f, true)]
    [InlineData(0.2f, 0.8f, true)]
    [InlineData(3, 0.4f, false)]
    [InlineData(0, 4, false)]
    [InlineData(0, -3, false)]
    public void A_sign_stands_above_the_player_instead_of_on_him(float x, float z, bool isMoved)
    {
        var place = m_camera.WorldToScreen(new Vector3(x, 1.2f, z));
        var head = m_camera.WorldToScreen(new Vector3(0, 1.9f, 0));

        var sign = m_camera.KeepOffPlayer(place, Vector3.Zero);

        if (isMoved) Assert.True(sign.Y > head.Y + 28, $"{sign} covers the head at {head}");
        else Assert.Equal(place, sign);
    }
}
