using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Logs;
using KeelDI;
using Quarry.App;
using Quarry.Engine.Sound;
using Quarry.Engine;

namespace Quarry.Client.Tests.Player;

/// <summary>The yard of the scene "Walk" with the player in it, run frame by frame.</summary>
internal sealed class Yard
{
    public const float Frame = 1 / 60f;

    private readonly List<string> m_complaints = [];

    public Yard(string place = "Walk")
    {
        EngineStarter.Reset();
        EngineParts.Start();
        GameClasses.Register();
        // The first line of a run complains that there is no log file.
        new Log("Yard").Write(MessageType.DEBUG, "The yard opens", null, null);
        EngineLog.Sink = line =>
        {
            if (line.Type != LogType.Log) m_complaints.Add(line.Message);
        };
        Assets.AddFolder(Application.ContentPath);
        SoundEvents.LoadMasterBank("SFX/Master.bytes");
        var scene = Assets.Load<SceneContent>("Scenes/Probe/" + place)!;
        Scenes.Replace(scene.Name, scene.Roots);
        Player = Scenes.Find<PlayerMovementController>()!;
        Camera = Scenes.Find<CameraController>()!;
        Stick = Scenes.Find<JoystickController>()!;
        Run(0.1f);
    }

    public IReadOnlyList<string> Complaints => m_complaints;

    public PlayerMovementController Player { get; }

    public CameraController Camera { get; }

    public JoystickController Stick { get; }

    public Vector3 Position => Player.Transform.Position;

    public void Run(float seconds, Action? eachFrame = null)
    {
        // Otherwise the test runner would wait for ever for tasks that are unfinished after the last frame.
        MainThread.Adopt();
        for (var i = 0; i < MathF.Round(seconds / Frame); i++)
        {
            GameLoop.RunFrame(Frame);
            eachFrame?.Invoke();
        }
    }

    public void Hold(params Key[] keys)
    {
        foreach (var key in (Key[])[Key.W, Key.A, Key.S, Key.D]) InputFeed.SetKey(key, keys.Contains(key));
    }

    public void Put(float x, float z)
    {
        Hold();
        Player.TeleportTo(new Vector3(x, 0, z), 0);
        Run(0.3f);
    }
}
