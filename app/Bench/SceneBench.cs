using System.Numerics;
using System.Text;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Measuring;
using Quarry.Engine.Ui;

namespace Quarry.App.Bench;

/// <summary>What the engine itself costs: a full frame, a scene load and cloning, all without a window.</summary>
internal static class SceneBench
{
    private const float FrameTime = 1 / 60f;
    private const int Objects = 2000;
    private const int Drawn = 300;
    private const int Quads = 2000;

    /// <summary>Milliseconds a frame of 2,000 objects, 300 of them drawn, under 2,000 quads of interface.</summary>
    public static double Frame() => Measure.Milliseconds(OpenFullScene(), calls: 100);

    public static double Allocated() => Measure.AllocatedBytes(OpenFullScene(), calls: 300);

    /// <summary>Milliseconds from the text of a scene of 2,000 objects to all of them awake.</summary>
    public static double Load()
    {
        Start();
        var text = new StringBuilder("<scene>");
        for (var i = 0; i < Objects / 2; i++)
        {
            text.Append($"<object name=\"Thing{i}\" id=\"t{i}\" at=\"{i % 40} 0 {i / 40}\" yaw=\"{i % 360}\">");
            text.Append("<MeshRenderer mesh=\"Models/Crate\"/><object name=\"Lamp\" at=\"0 2 0\">"
                + "<Light color=\"#FFC987\" range=\"3\"/></object></object>");
        }
        var scene = text.Append("</scene>").ToString();
        return Measure.Milliseconds(() => Scenes.Replace("Load", new SceneReader("Load").ReadScene(scene).Roots));
    }

    /// <summary>Objects a second, cloned from a small template, woken, and destroyed again.</summary>
    public static double CloneRate()
    {
        Start();
        var template = Assets.Load<SceneObject>("Props/LampPost")!;
        const int Copies = 2000;
        var parent = new SceneObject("Copies");
        var milliseconds = Measure.Milliseconds(() =>
        {
            parent.Destroy();
            parent = new SceneObject("Copies");
            for (var i = 0; i < Copies; i++) template.Clone(parent.Transform);
            // The engine finishes destroying the previous copies at the end of the frame.
            GameLoop.RunFrame(FrameTime);
        });
        return Copies * (1 + template.Transform.Children.Count) / milliseconds * 1000;
    }

    private static void Start()
    {
        EngineParts.Start();
        Screen.SetWindowSize(1920, 1080);
        Assets.AddFolder(Application.ContentPath);
    }

    private static Action OpenFullScene()
    {
        Start();
        new SceneObject("Sun") { Transform = { EulerAngles = new Vector3(40, 30, 0) } }.AddComponent<Light>().Kind = LightKind.Sun;
        var crate = Assets.Load<SceneObject>("Models/Crate")!;
        var group = new SceneObject("Things").Transform;
        for (var i = 0; i < Objects; i++)
        {
            // Puts the objects that are to be drawn in front of the camera, and the others so far behind it that they throw no shadow.
            var isSeen = i < Drawn;
            var place = isSeen ? new Vector3(i % 20 - 10, 0, i / 20 + 14) : new Vector3(i % 40 * 2 - 40, 0, -60 - i / 40);
            crate.Clone(group).Transform.LocalPosition = place;
        }
        var camera = new SceneObject("Main Camera").AddComponent<Camera>().Transform;
        camera.Position = new Vector3(0, 6, 0);
        var marks = new SceneObject("Marks", camera) { Transform = { LocalPosition = new Vector3(0, 0, 20) } };
        marks.AddComponent<TrailRenderer>();
        marks.AddComponent<Projector>().Reach = 10;
        marks.Transform.Rotation = Rotations.Euler(90, 0, 0);
        AddInterface();
        var frame = 0;
        return () =>
        {
            camera.EulerAngles = new Vector3(12, MathF.Sin(frame++ * 0.1f), 0);
            GameLoop.RunFrame(FrameTime);
        };
    }

    private static void AddInterface()
    {
        var canvas = new SceneObject("Canvas", transform: new RectTransform());
        canvas.AddComponent<Canvas>();
        for (var i = 0; i < Quads; i++)
        {
            var rect = new RectTransform();
            new SceneObject("Quad", canvas.Transform, rect).AddComponent<Image>();
            rect.AnchoredPosition = new Vector2(i % 50 * 20 - 500, i / 50 * 20 - 400);
            rect.Size = new Vector2(16, 16);
        }
    }
}
