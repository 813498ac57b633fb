using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Items;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Utilities;
using KeelDI;
using Quarry.App;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.Client.Tests.Combat;

/// <summary>Whom the player's weapon hits, on a range with people who stand still.</summary>
public class ShootingTests
{
    [Fact]
    public void A_heavy_bullet_goes_through_people_but_not_through_the_hauler()
    {
        var range = new Range("HuntingRifle", ("Sleeper", 0, 3), ("Hauler", 0, 8), ("Sprinter", 0.2f, 5), ("Sleeper", 0, 11));
        range.Detector.UpdateState();
        // The targets are still known when the shot arrives, a while after aiming.
        range.Run(5);
        Assert.Equal([3, 5, 8], range.Detector.allTargets.Select(t => MathF.Round(t.pos.Z)).Order());
        Assert.Equal([1, 2, 3], range.Detector.allTargets.OrderBy(t => t.pos.Z).Select(t => t.health.throughOrder));
    }

    [Fact]
    public void The_nearest_in_front_is_the_target_unless_a_wall_hides_him()
    {
        var range = new Range("", ("Sleeper", 0, 6), ("Sleeper", 1, 4), ("Sleeper", 0, -2));
        range.Detector.UpdateState();
        Assert.Equal(4, range.Detector.mainTarget!.pos.Z, 0.01f);

        var wall = new SceneObject("Wall") { Layer = Layers.Wall };
        wall.Transform.Position = new(0.8f, 1, 3);
        wall.AddComponent<BoxCollider>().Size = new(0.4f, 2, 0.2f);
        range.Detector.UpdateState();
        Assert.Equal(6, range.Detector.mainTarget!.pos.Z, 0.01f);
    }

    [Fact]
    public void Shots_keep_their_time_and_end_with_the_target()
    {
        var range = new Range("", ("Sleeper", 0, 3));
        range.Detector.UpdateState();
        var target = range.Detector.mainTarget!;
        var shots = 0;
        var started = Time.Now;
        while (!target.health.isDead && Time.Now - started < 10)
        {
            if (range.Player.attack.TryStartAttack(target) && range.Player.attack.TryPerformAttack([target])) shots++;
            range.Run(1);
        }
        // 60 health and 14 a shot, a few of which are critical.
        Assert.InRange(shots, 3, 5);
        Assert.True(Time.Now - started > (shots - 1) * range.Player.attributes.fireRate);
        range.Detector.UpdateState();
        Assert.Null(range.Detector.mainTarget);
        Assert.DoesNotContain(target, range.Combat.characters);
    }

    [Fact]
    public void One_tap_is_one_shot()
    {
        var range = new Range("glock17", ("Hauler", 0, 4));
        var shots = 0;
        range.Player.attack.ViewDamagePerformed += () => shots++;
        InputFeed.SetKey(Key.Space, true);
        range.Run(4);
        InputFeed.SetKey(Key.Space, false);
        range.Run(180);
        Assert.Equal(1, shots);

        InputFeed.SetKey(Key.Space, true);
        range.Run(90);
        InputFeed.SetKey(Key.Space, false);
        Assert.InRange(shots, 3, 5);
    }

    [Fact]
    public void Bare_hands_are_no_quicker_after_a_club()
    {
        var range = new Range("Bat");
        var animator = Scenes.Find<PlayerCombatCharacter>()!.GetComponentInChildren<Animator>()!;
        range.Disarm();
        range.Run(20);
        // A punch lasts 0.62 seconds, and there are 0.6 between two.
        Assert.InRange(animator.GetFloat(Animator.Hash("AttackSpeedMultiplier")), 1, 1.1f);
    }

    [Fact]
    public void What_the_dead_drop_lies_side_by_side()
    {
        var range = new Range("", ("Sleeper", 0, 6));
        range.LeaveHome();
        var dead = range.Combat.characters.Single(c => c != range.Player);
        foreach (var name in new[] { "Steel", "Cloth", "Rope", "Nails", "Planks" }) range.Dropper.DropItem(dead, range.Items.GetConfig(name)!, 1, isReward: false);
        range.Run(150);
        var places = Scenes.FindAll<DroppedItem>().Select(i => i.Transform.Position).ToList();
        Assert.Equal(5, places.Count);
        Assert.All(places, a => Assert.Equal(1, places.Count(b => System.Numerics.Vector3.Distance(a, b) < 0.8f)));
    }

    /// <summary>Or it would be gone when he leaves, or ends the game while it still flies to him.</summary>
    [Fact]
    public void What_intruders_drop_at_home_is_the_players_at_once()
    {
        var range = new Range("", ("Sleeper", 0, 6));
        var dead = range.Combat.characters.Single(c => c != range.Player);
        range.Dropper.DropItem(dead, range.Items.GetConfig("Shotgun")!, 1, isReward: false);
        range.Run(30);
        Assert.True(range.State.readOnlyEquipment.HasItem("Shotgun"));
    }

    [Fact]
    public void Whoever_has_no_bag_puts_on_the_one_he_finds()
    {
        var range = new Range("", ("Sleeper", 0, 6));
        var dead = range.Combat.characters.Single(c => c != range.Player);
        foreach (var name in new[] { "Backpack_02", "Backpack_03" })
        {
            range.Dropper.DropItem(dead, range.Items.GetConfig(name)!, 1, isReward: false);
            range.Run(150);
            foreach (var item in Scenes.FindAll<DroppedItem>()) item.Transform.Position = range.Player.pos;
            range.Run(20);
        }
        Assert.Equal("Backpack_02", range.State.readOnlyEquipment.bag?.id);
        Assert.Equal((0, 1), (range.State.GetAvailableItemsCount("Backpack_02"), range.State.GetAvailableItemsCount("Backpack_03")));
    }

    private sealed class Range
    {
        public Range(string weapon, params (string Kind, float X, float Z)[] people)
        {
            EngineStarter.Reset();
            EngineParts.Start();
            GameClasses.Register();
            Assets.AddFolder(Application.ContentPath);
            var enemies = string.Concat(people.Select(p =>
                $"""<use template="Enemies/{p.Kind}" at="{p.X} 0 {p.Z}" yaw="180"><ProbeEnemy kind="{p.Kind}" mind="NON_AGGRESSIVE"/></use>"""));
            var scene = new SceneReader("Range").ReadScene($"""
                <scene name="Range">
                  <object name="Starter" keep="yes"><PlayerStarter/></object>
                  <object name="WindowManager" keep="yes"><WindowManager/></object>
                  <use template="Player/Player"/>
                  <use template="Player/CameraRig"/>
                  <use template="Player/FightServices"/>
                  <use template="World/Signs"/>
                  <object name="Things"><ItemDropper/><PlayerItemUsageView/></object>
                  <object name="StickCanvas" rect="fill"><Canvas/><use template="Player/WalkingStick"/></object>
                  <object name="PlayCanvas" rect="fill"><Canvas/><WindowCanvas/><use template="Player/InteractionPanel"/></object>
                  <object name="Ground"><NavGround size="30 40"/></object>
                  <object name="Fight"><ProbeFight weapon="{weapon}"/></object>
                  {enemies}
                </scene>
                """);
            Scenes.Replace(scene.Name, scene.Roots);
            Run(20);
            // Only visible characters can be aimed at, and nothing is drawn here that would make them so.
            foreach (var character in Combat.characters) character.isVisible = true;
        }

        public ICombatTargetDetector Detector => m_services.Detector;

        public ICombat Combat => m_services.Combat;

        public ICombatCharacter Player => Combat.player!;

        public IItemDropper Dropper => m_services.Dropper;

        public IReadOnlyGameState State => m_services.Rules.gameState;

        public IConfigStorage<ItemConfig> Items => m_services.Items;

        private Access m_services => field ??= new SceneObject("Services").AddComponent<Access>();

        public void Disarm() => m_services.Rules.TryDeleteItem(m_services.Rules.gameState.readOnlyEquipment.GetCellInfo(EquipmentCellType.PRIMARY));

        public void LeaveHome() => m_services.Rules.SetLastVisitedLocation(1, LocationUtils.TUTORIAL_LOCATION_ID);

        public void Run(int frames)
        {
            MainThread.Adopt();
            for (var i = 0; i < frames; i++) GameLoop.RunFrame(1 / 60f);
        }
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public ICombatTargetDetector Detector { get; set; } = null!;
        [Dependency] public ICombat Combat { get; set; } = null!;
        [Dependency] public IServerApi Rules { get; set; } = null!;
        [Dependency] public IItemDropper Dropper { get; set; } = null!;
        [Dependency] public IConfigStorage<ItemConfig> Items { get; set; } = null!;
    }
}
