using System.Numerics;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Shared;
using KeelDI;
using Quarry.App;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

/// <summary>The scene "Hunt" with its enemies and the player, run frame by frame.</summary>
internal sealed class Arena
{
    private const float Frame = 1 / 60f;

    public Arena()
    {
        EngineStarter.Reset();
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        var scene = Assets.Load<SceneContent>("Scenes/Probe/Hunt")!;
        Scenes.Replace(scene.Name, scene.Roots);
        Run(0.1f);
        Player = Scenes.Find<PlayerCharacterAI>()!;
        Sleeper = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Sleeper")!;
        Roamer = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Roamer")!;
        Services = new SceneObject("Services").AddComponent<Access>();
        Follow(Sleeper, States);
    }

    public PlayerCharacterAI Player { get; }

    /// <summary>Stands north of the crates and looks south.</summary>
    public EnemyCharacterAI Sleeper { get; }

    public EnemyCharacterAI Roamer { get; }

    public Access Services { get; }

    /// <summary>All that the sleeper has been busy with.</summary>
    public List<AIStateType> States { get; } = [];

    public static void Follow(EnemyCharacterAI enemy, List<AIStateType> states) => enemy.stateMachine!.StateChanged += states.Add;

    public void Put(ICharacterAI who, float x, float z, float yaw)
    {
        who.movementController.TeleportTo(new Vector3(x, 0, z), yaw);
        Run(0.1f);
    }

    public void Run(float seconds)
    {
        // Otherwise the test runner would wait for ever for tasks that are unfinished after the last frame.
        MainThread.Adopt();
        for (var i = 0; i < MathF.Round(seconds / Frame); i++) GameLoop.RunFrame(Frame);
    }

    /// <summary>Runs frames until the condition holds or the limit is over. Returns the seconds that it took.</summary>
    public float RunUntil(Func<bool> condition, float limit)
    {
        MainThread.Adopt();
        var time = 0f;
        for (; time < limit && !condition(); time += Frame) GameLoop.RunFrame(Frame);
        return time;
    }

    internal sealed class Access : KeelBehaviour
    {
        [Dependency] public IStateMachinesMediator Minds { get; set; } = null!;
        [Dependency] public ICombatTargetDetector Detector { get; set; } = null!;
        [Dependency] public PlayerStateMachine PlayerMind { get; set; } = null!;
        [Dependency] public ICombat Combat { get; set; } = null!;
        [Dependency] public PlayerAbilityController Abilities { get; set; } = null!;
        [Dependency] public IServerApi Rules { get; set; } = null!;
    }
}
