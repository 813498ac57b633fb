/*
 * Measures the time and the allocated bytes of a frame with a crowd of animated figures. Frame and
 * Allocated both let MakeCrowd build the scene first, outside the measurement, and then hand
 * RunFrame to Measure.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>A frame with 100 enemies on the move, their bones handed to a device that does nothing.</summary>
internal static class FigureBench
{
    private const int Count = 100;

    public static double Frame()
    {
        MakeCrowd();
        return Measure.Milliseconds(RunFrame, 60);
    }

    public static double Allocated()
    {
        MakeCrowd();
        return Measure.AllocatedBytes(RunFrame);
    }

    private static void RunFrame() => GameLoop.RunFrame(1 / 60f);

    private static void MakeCrowd()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Screen.SetWindowSize(1920, 1080);
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(0, 12, -12), Rotations.Euler(45, 0, 0));
        var figure = Assets.Load<SceneObject>("Figures/Sleeper")!;
        var controller = Assets.Load<ControllerAsset>("Animators/Enemy")!;
        // Sets the crowd up as a grid of ten by ten around the origin, one unit apart: number 37
        // stands at x = 7 - 4.5 = 2.5 and z = 3 - 4.5 = -1.5. The speeds repeat every five
        // figures, from 0.5 to 0.9.
        for (var i = 0; i < Count; i++)
        {
            var animator = figure.Clone(new Vector3(i % 10 - 4.5f, 0, i / 10 - 4.5f), Quaternion.Identity).AddComponent<Animator>();
            animator.Controller = new OverrideController(controller);
            animator.SetBool("IsMove", true);
            // At speeds between walking and running, the animator has to blend two clips.
            animator.SetFloat("Speed", 0.5f + i % 5 * 0.1f);
        }
    }
}
