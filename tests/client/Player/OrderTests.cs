using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using KeelDI;
using Quarry.Client.Tests.Interactions;
using Quarry.Engine;
using static AV.Q4.Client.Core.OrderAnswer;
using static AV.Q4.Client.Core.PlayerDeed;

namespace Quarry.Client.Tests.Player;

/// <summary>Keys at the wrong moment: each is pressed while the player does something else, and then he is watched.</summary>
public class OrderTests
{
    private const int Grenade = 1;
    private const int LongStun = 7;

    private Yard m_yard = null!;
    private Access m_game = null!;

    [Theory]
    // Busy with, and what becomes of: a dodge, loading, the other weapon, using a chest.
    [InlineData(NOTHING, AT_ONCE, AT_ONCE, AT_ONCE, AT_ONCE)]
    [InlineData(BLOW, WAITS, AT_ONCE, WAITS, WAITS)]
    [InlineData(ABILITY, WAITS, WAITS, WAITS, WAITS)]
    [InlineData(RELOADING, AT_ONCE, null, AT_ONCE, WAITS)]
    [InlineData(WORK, AT_ONCE, REFUSED, WAITS, null)]
    [InlineData(CROSSING, WAITS, REFUSED, WAITS, null)]
    [InlineData(DAZED, REFUSED, REFUSED, REFUSED, REFUSED)]
    [InlineData(DEAD, REFUSED, REFUSED, REFUSED, REFUSED)]
    public void What_is_asked_of_a_busy_player_comes_at_once_or_afterwards_or_not_at_all(
        PlayerDeed deed, OrderAnswer dodge, OrderAnswer? load, OrderAnswer otherWeapon, OrderAnswer? use)
    {
        Check(Key.D1, dodge, () => m_game.Abilities.GetRemainingCooldown(0) > 0);
        if (load != null) Check(Key.R, load.Value, () => m_game.Rules.gameState.readOnlyWeaponState.isReloading);
        Check(Key.Q, otherWeapon, () => m_game.Rules.gameState.readOnlyEquipment.primary?.id == "Bat");
        if (use != null) Check(Key.E, use.Value, () => m_game.Things.interaction != null);

        void Check(Key key, OrderAnswer expected, Func<bool> hasBegun)
        {
            Enter();
            Begin(deed);
            if (key == Key.E) Place();
            Assert.Equal(deed, m_game.Orders.deed);
            Assert.False(hasBegun());
            Press(key);
            var answer = hasBegun() ? AT_ONCE : REFUSED;
            for (var i = 0; i < 60 && answer == REFUSED; i++)
            {
                m_yard.Run(0.1f);
                if (hasBegun()) answer = WAITS;
            }
            Assert.True(expected == answer, $"{deed}, {key}: {answer}");
        }
    }

    [Fact]
    public void Orders_that_wait_are_carried_out_in_their_turn()
    {
        Enter();
        Begin(ABILITY);
        Press(Key.D1);
        Press(Key.Q);
        for (var i = 0; i < 600 && m_game.Rules.gameState.readOnlyEquipment.primary?.id != "Bat"; i++) m_yard.Run(Yard.Frame);
        Assert.Equal("Bat", m_game.Rules.gameState.readOnlyEquipment.primary?.id);
        Assert.True(m_game.Abilities.GetRemainingCooldown(0) > 0);
        Assert.Null(m_game.Abilities.activeAbility);
    }

    [Theory]
    [InlineData(DAZED)]
    [InlineData(DEAD)]
    public void Whoever_lets_go_of_the_grenade_while_he_cannot_throw_it_is_free_afterwards(PlayerDeed deed)
    {
        Enter();
        InputFeed.SetKey(Key.D2, true);
        m_yard.Run(1);
        Assert.Equal(PrepareAbilityState.PREPARING, m_game.Abilities.prepareAbilityState);
        Begin(deed);
        InputFeed.SetKey(Key.D2, false);
        m_yard.Run(0.1f);
        if (deed == DEAD) Revive();
        for (var i = 0; i < 100 && m_game.Orders.deed != NOTHING; i++) m_yard.Run(0.1f);
        Assert.Equal(NOTHING, m_game.Orders.deed);
        Press(Key.D2);
        m_yard.Run(3);
        Assert.True(m_game.Abilities.GetRemainingCooldown(Grenade) > 0);
    }

    [Fact]
    public void Whoever_comes_to_with_the_grenade_key_held_throws_when_he_lets_go()
    {
        Enter();
        Begin(DAZED);
        InputFeed.SetKey(Key.D2, true);
        for (var i = 0; i < 100 && m_game.Orders.deed == DAZED; i++) m_yard.Run(0.1f);
        m_yard.Run(0.5f);
        InputFeed.SetKey(Key.D2, false);
        m_yard.Run(3);
        Assert.True(m_game.Abilities.GetRemainingCooldown(Grenade) > 0);
        Assert.Empty(m_yard.Complaints);
    }

    [Theory]
    [InlineData(DAZED)]
    [InlineData(DEAD)]
    public void The_other_weapon_waits_until_the_player_comes_to_and_is_forgotten_when_he_dies(PlayerDeed deed)
    {
        Enter();
        Begin(ABILITY);
        Press(Key.Q);
        Begin(deed);
        m_yard.Run(1);
        Assert.Equal("glock17", m_game.Rules.gameState.readOnlyEquipment.primary?.id);
        if (deed == DEAD) Revive();
        m_yard.Run(6);
        Assert.Equal(deed == DEAD ? "glock17" : "Bat", m_game.Rules.gameState.readOnlyEquipment.primary?.id);
    }

    /// <summary>What he would have thrown, he still has.</summary>
    [Theory]
    [InlineData(Key.D1)]
    [InlineData(Key.Escape)]
    public void Whoever_dodges_or_thinks_better_of_it_while_he_aims_throws_nothing(Key key)
    {
        Enter();
        InputFeed.SetKey(Key.D2, true);
        m_yard.Run(1);
        Assert.Equal(PrepareAbilityState.PREPARING, m_game.Abilities.prepareAbilityState);
        Press(key);
        m_yard.Run(1.5f);
        InputFeed.SetKey(Key.D2, false);
        m_yard.Run(2);
        Assert.Equal(0, m_game.Abilities.GetRemainingCooldown(Grenade));
        Assert.Equal(key == Key.D1, m_game.Abilities.GetRemainingCooldown(0) > 0);
        Press(Key.D2);
        m_yard.Run(3);
        Assert.True(m_game.Abilities.GetRemainingCooldown(Grenade) > 0);
    }

    /// <summary>A push reaches farther than fists do.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(180)]
    public void A_push_hits_whoever_stands_within_its_own_reach_also_behind_the_player(float yaw)
    {
        Enter();
        var equipment = m_game.Rules.gameState.readOnlyEquipment;
        m_game.Rules.TryDeleteItem(equipment.GetCellInfo(EquipmentCellType.PRIMARY));
        m_game.Rules.TryDeleteItem(equipment.GetCellInfo(EquipmentCellType.SECONDARY));
        m_yard.Run(0.5f);
        var sleeper = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Sleeper")!;
        sleeper.movementController.TeleportTo(m_yard.Position - new Vector3(0, 0, 2.7f), 0);
        m_yard.Player.TeleportTo(m_yard.Position, yaw);
        m_yard.Run(0.1f);
        var before = sleeper.character.health.health;
        Press(Key.D3);
        m_yard.Run(2);
        Assert.True(sleeper.character.health.health < before);
    }

    /// <summary>A mouse points from the player's chest, and beside somebody who stands there, it easily points past him.</summary>
    [Theory]
    [InlineData(1, 70, true)]
    [InlineData(3, 0, true)]
    [InlineData(1, 150, false)]
    [InlineData(3, 70, false)]
    public void Whoever_stands_at_arms_length_is_meant_though_the_mouse_points_beside_him(float distance, float beside, bool isHit)
    {
        Enter();
        var sleeper = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Sleeper")!;
        sleeper.movementController.TeleportTo(m_yard.Position + new Vector3(0, 0, distance), 0);
        m_yard.Player.TeleportTo(m_yard.Position, beside);
        m_yard.Run(0.1f);
        var before = sleeper.character.health.health;
        var chest = Quarry.Engine.Drawing.Camera.Main!.WorldToScreen(m_yard.Position + Vector3.UnitY);
        var (x, y) = MathF.SinCos(beside * Scalars.ToRadians);
        var mouse = new Vector2(chest.X + 250 * x, chest.Y + 250 * y);
        InputFeed.MovePointer(mouse);
        InputFeed.Touch(0, mouse);
        m_yard.Run(2);
        InputFeed.Lift(0);
        Assert.Equal(isHit, sleeper.character.health.health < before);
    }

    /// <summary>The way out is nearer than the chest, and would come next.</summary>
    [Theory]
    [InlineData(InteractionType.PICKUP_ITEM, 1)]
    [InlineData(InteractionType.USE_LADDER, 0)]
    [InlineData(InteractionType.TELEPORT_TO_LOCATION, 0)]
    [InlineData(InteractionType.COMPLETE_LEVEL, 0)]
    [InlineData(InteractionType.CRAFT_ITEM, 0)]
    public void With_the_key_held_the_player_takes_one_thing_after_the_other_and_goes_nowhere(InteractionType other, int used)
    {
        Enter();
        var chest = Place();
        var next = Place();
        next.Kind = other;
        var isWayOut = other is not (InteractionType.PICKUP_ITEM or InteractionType.CRAFT_ITEM);
        next.Transform.Position = m_yard.Position - new Vector3(isWayOut ? 0.8f : 1.1f, 0, 0);
        InputFeed.SetKey(Key.E, true);
        for (var i = 0; i < 60 && chest.FinishedCount == 0; i++) m_yard.Run(0.1f);
        Assert.Equal((1, 0), (chest.FinishedCount, next.FinishedCount));
        chest.IsReady = false;
        m_yard.Run(4);
        Assert.Equal(used, Math.Min(1, next.FinishedCount));
        InputFeed.SetKey(Key.E, false);
        m_yard.Run(0.2f);
        next.Kind = InteractionType.PICKUP_ITEM;
        InputFeed.SetKey(Key.E, true);
        m_yard.Run(4);
        Assert.True(next.FinishedCount > used);
    }

    [Fact]
    public void One_press_opens_a_bench_once()
    {
        Enter();
        var bench = Place();
        bench.Use = (factory, self) => factory.CreateFastInteraction(self, self.OnInteractionFinished);
        InputFeed.SetKey(Key.E, true);
        m_yard.Run(3);
        Assert.Equal(1, bench.FinishedCount);
        InputFeed.SetKey(Key.E, false);
        m_yard.Run(0.1f);
        Press(Key.E);
        m_yard.Run(1);
        Assert.Equal(2, bench.FinishedCount);
    }

    private void Enter()
    {
        m_yard = new Yard("Hunt");
        Time.DriveUtc(new DateTime(2026, 1, 30, 12, 0, 0, DateTimeKind.Utc));
        new SceneObject("Sounds").AddComponent<SoundEventsProvider>();
        m_game = new SceneObject("Access").AddComponent<Access>();
        m_game.Minds.PauseEnemies();
        m_yard.Run(0.5f);
        var equipment = m_game.Rules.gameState.readOnlyEquipment;
        m_game.Rules.TryDeleteItem(equipment.GetCellInfo(EquipmentCellType.PRIMARY));
        // A stronger gun might kill the one he shoots at, and then his blow would be over at once.
        Take("glock17");
        Take("Bat");
        m_yard.Run(0.5f);
        Assert.Equal(("glock17", "Bat"), (equipment.primary?.id, equipment.secondary?.id));
        // One shot, so that there is something to load.
        m_game.Rules.TryStartAttack(m_game.Player, m_game.Player);
    }

    private void Begin(PlayerDeed deed)
    {
        switch (deed)
        {
            case BLOW:
                var sleeper = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Sleeper")!;
                sleeper.movementController.TeleportTo(m_yard.Position + new Vector3(0, 0, 2), 0);
                InputFeed.SetKey(Key.Space, true);
                for (var i = 0; i < 60 && m_game.Orders.deed != BLOW; i++) m_yard.Run(Yard.Frame);
                InputFeed.SetKey(Key.Space, false);
                break;
            case ABILITY:
                m_game.Abilities.PrepareAbility(Grenade);
                m_game.Abilities.UseAbility(Grenade);
                m_yard.Run(0.2f);
                break;
            case RELOADING:
                Press(Key.R);
                break;
            case WORK or CROSSING:
                var usable = Place();
                var way = new MovingInteractionContext([m_yard.Position, m_yard.Position + Vector3.UnitZ], 0, 0, false);
                if (deed == WORK) usable.Use = null;
                else usable.Use = (factory, self) => factory.CreateSingleMovingInteraction(self, way, self.OnInteractionFinished);
                InputFeed.SetKey(Key.E, true);
                m_yard.Run(0.3f);
                InputFeed.SetKey(Key.E, false);
                usable.IsReady = false;
                break;
            case DAZED:
                m_game.Player.abilities.ApplyAbilityEffect(LongStun);
                m_yard.Run(0.1f);
                break;
            case DEAD:
                m_game.Rules.PerformDamage(m_game.Player, 1000);
                m_yard.Run(0.1f);
                break;
        }
    }

    private void Revive()
    {
        m_game.Rules.TrySpendResurrection();
        m_game.Mind.Reset();
    }

    private UsableThing Place()
    {
        var thing = new SceneObject("Thing");
        thing.Transform.Position = m_yard.Position + Vector3.UnitX;
        return thing.AddComponent<UsableThing>();
    }

    private void Take(string item) => m_game.Rules.TryEquipDroppedItem(m_game.Items.GetConfig(item)!, 1);

    private void Press(Key key)
    {
        InputFeed.SetKey(key, true);
        m_yard.Run(0.05f);
        InputFeed.SetKey(key, false);
        m_yard.Run(0.05f);
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public PlayerAbilityController Abilities { get; private set; } = null!;

        [Dependency] public PlayerCombatCharacter Player { get; private set; } = null!;

        [Dependency] public PlayerOrders Orders { get; private set; } = null!;

        [Dependency] public IInteractionManager Things { get; private set; } = null!;

        [Dependency] public IStateMachinesMediator Minds { get; private set; } = null!;

        [Dependency] public PlayerStateMachine Mind { get; private set; } = null!;

        [Dependency] public IServerApi Rules { get; private set; } = null!;

        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
    }
}
