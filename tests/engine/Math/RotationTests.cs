using System.Numerics;

namespace Quarry.Engine.Tests.Maths;

public class RotationTests
{
    [Fact]
    public void Yaw_turns_forward_to_the_right()
    {
        Assert.True(Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(90)).IsSame(Vector3.UnitX));
        Assert.True((Vector3.Transform(Vector3.UnitZ, Rotations.Look(new Vector3(3, 0, -2))) - new Vector3(3, 0, -2).Normalized()).Length() < 1e-5f);
    }

    [Theory]
    [InlineData(20, 130, 0)]
    [InlineData(350, 10, 45)]
    [InlineData(0, 270, 180)]
    public void Euler_angles_read_back_make_the_same_rotation(float pitch, float yaw, float roll)
    {
        var q = Rotations.Euler(pitch, yaw, roll);
        Assert.True(Rotations.Angle(q, Rotations.Euler(q.ToEuler())) < 0.1f);
    }

    [Fact]
    public void Moving_to_another_parent_can_keep_the_place_in_the_world()
    {
        GameLoop.Reset();
        var parent = new SceneObject("parent").Transform;
        parent.SetPositionAndRotation(new Vector3(1, 2, 3), Rotations.Yaw(90));
        parent.LocalScale = new Vector3(2);
        var child = new SceneObject("child").Transform;
        child.SetPositionAndRotation(new Vector3(5, 0, 0), Rotations.Yaw(30));
        child.SetParent(parent);
        Assert.True((child.Position - new Vector3(5, 0, 0)).Length() < 1e-4f);
        Assert.True(Rotations.Angle(child.Rotation, Rotations.Yaw(30)) < 0.1f);
        Assert.Equal(1, child.WorldScale.X, 3);
    }
}
