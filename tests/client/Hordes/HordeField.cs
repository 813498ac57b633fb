using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Signals;
using AV.Q4.Shared;
using KeelDI;
using Quarry.App;
using Quarry.Engine;

namespace Quarry.Client.Tests.Hordes;

/// <summary>The probe scene "Horde": 60 units that come after a second, a barricade, two barrels and the gun.</summary>
internal sealed class HordeField
{
    public const int Count = 60;

    private const float Frame = 1 / 60f;

    public HordeField()
    {
        EngineStarter.Reset();
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        var scene = Assets.Load<SceneContent>("Scenes/Probe/Horde")!;
        Scenes.Replace(scene.Name, scene.Roots);
        Services = new SceneObject("Services").AddComponent<Access>();
        RunUntil(() => Services.Manager.aliveCount == Count, 5);
    }

    public Access Services { get; }

    public HordeModeManager Manager => Services.Manager;

    public List<HordeCharacter> Units => Scenes.FindAll<HordeCharacter>(includeInactive: true);

    public static SceneObject Find(string name) => Scenes.Active.Roots.First(r => r.Name == name);

    public void Run(float seconds) => RunUntil(() => false, seconds);

    /// <summary>Runs frames until it is so, or until the seconds are over. Returns the seconds that it took.</summary>
    public float RunUntil(Func<bool> isDone, float seconds)
    {
        MainThread.Adopt();
        var time = 0f;
        for (; time < seconds && !isDone(); time += Frame) GameLoop.RunFrame(Frame);
        return time;
    }

    internal sealed class Access : KeelBehaviour
    {
        [Dependency] public HordeModeManager Manager { get; private set; } = null!;

        [Dependency] public IServerApi Rules { get; private set; } = null!;

        [Dependency] public ISignalSender Signals { get; private set; } = null!;
    }
}
