/*
 * Checks that BlendShapeAnimations takes the weight of a shape from the bone passed to Init, not
 * from the one set in its own data. Both bones are called smile, but only the figure's bone is
 * moved, so a weight above zero proves which one is followed.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.Views.Avatar;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Meta.Tests.Scene3D;

public sealed class BlendShapeTests
{
    /// <summary>
    /// The weight is the height without its sign times 100, capped at 100: -0.2 gives 20 and 1.5
    /// gives 100.
    /// </summary>
    [Theory]
    [InlineData(0.37f, 37)]
    [InlineData(1.5f, 100)]
    [InlineData(-0.2f, 20)]
    public void A_face_takes_on_a_shape_as_far_as_the_figures_own_bone_is_lifted(float height, float weight)
    {
        EngineParts.Start();
        GameLoop.Reset();
        var (own, figures) = (new SceneObject("smile"), new SceneObject("smile"));
        var head = new SceneObject("Head");
        var renderer = head.AddComponent<SkinnedMeshRenderer>();
        // The shape smile comes second in the mesh but first in the component's list, so it has to
        // be found by name.
        renderer.Mesh = new Mesh { Positions = [Vector3.Zero], BlendShapes = [new("frown", [Vector3.UnitX]), new("smile", [Vector3.UnitY])] };
        var face = head.AddComponent<BlendShapeAnimations>();
        Set(face, "skinnedMeshRenderer", renderer);
        var smile = new BlendShapeData { m_name = "smile", m_bone = own.Transform };
        Set(face, "blendShapes", new List<BlendShapeData> { smile });

        face.Init(new Dictionary<string, Transform> { ["smile"] = figures.Transform });
        face.UpdateWeights();
        // The bone moves after the weights were worked out for the first time. They must follow in the next frame.
        figures.Transform.LocalPosition = new Vector3(0, height, 0);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(weight, renderer.GetBlendShapeWeight(1), 0.01f);
        Assert.Equal(0, renderer.GetBlendShapeWeight(0));
    }

    /// <summary>
    /// Sets a field by its authored name, and Single throws if no such field exists.
    /// </summary>
    private static void Set(BlendShapeAnimations face, string field, object value) => AuthoredMember.Of(typeof(BlendShapeAnimations)).Single(m => m.Name == field).Set(face, value);
}
