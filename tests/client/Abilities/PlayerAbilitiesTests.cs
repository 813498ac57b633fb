using System.Numerics;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat.Abilities;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Abilities;

public class PlayerAbilitiesTests
{
    private const int Roll = 0;
    private const int Grenade = 1;

    private readonly Yard m_yard = new();
    private readonly Access m_game;

    public PlayerAbilitiesTests()
    {
        m_game = new SceneObject("Access").AddComponent<Access>();
        m_yard.Put(0, -8);
        m_yard.Run(0.5f);
    }

    private PlayerAbilityController Abilities => m_game.Abilities;

    [Fact]
    public void A_roll_carries_the_player_its_length_and_the_next_one_has_to_wait()
    {
        var start = m_yard.Position;
        Abilities.UseAbility(Roll);
        m_yard.Run(0.1f);
        Assert.True(m_game.Player.animationView!.isBusy);
        Assert.True(m_game.Player.abilities.ContainsEffect(6));
        Assert.InRange(Abilities.GetRemainingCooldown(Roll), 0.9f, 1);

        m_yard.Run(1.1f);
        Assert.True(Vector3.Distance(m_yard.Position, start + new Vector3(0, 0, 5)) < 0.1f, m_yard.Position.ToString());
        Assert.False(m_game.Player.animationView!.isBusy);
        Assert.True(Abilities.activeAbility == null, $"still {Abilities.activeAbility?.state}");

        Abilities.UseAbility(Roll);
        Assert.False(Abilities.hasQueuedAbilities);
        m_yard.Run(3);
        Abilities.UseAbility(Roll);
        Assert.True(Abilities.hasQueuedAbilities);
        Assert.Empty(m_yard.Complaints);
    }

    [Fact]
    public void A_roll_goes_where_the_player_steers()
    {
        m_yard.Hold(Key.D);
        m_yard.Run(0.1f);
        var start = m_yard.Position;
        Abilities.UseAbility(Roll);
        m_yard.Run(0.2f);
        m_yard.Hold();
        m_yard.Run(1);
        var way = m_yard.Position - start;
        Assert.True(way.X > 4.5f && MathF.Abs(way.Z) < 0.5f, way.ToString());
    }

    /// <summary>
    /// Daily quests ask the player to dodge, and to shove enemies.
    /// </summary>
    [Theory]
    [InlineData("Shotgun", "DailyTumbler", 0)]
    [InlineData("Shotgun", "DailyElbows", 2)]
    public void Dodges_and_pushes_count_for_quests(string weapon, string quest, int ability)
    {
        m_game.Rules.TryEquipDroppedItem(m_game.Items.GetConfig(weapon)!, 1);
        // The player may have this quest already, if it is one of today's.
        var quests = ((GameState)m_game.Rules.gameState).quests;
        Assert.True(quests.TryFindState(quest, out QuestState? state) || quests.TryAddQuest(quest, out state));
        m_yard.Run(0.5f);
        Abilities.UseAbility(ability);
        m_yard.Run(0.5f);
        Assert.Equal(1, state!.steps[0].value);
    }

    /// <summary>A weapon replaces all of the player's clips, also the one whose end would have ended the running ability.</summary>
    [Theory]
    [InlineData(Roll)]
    [InlineData(Grenade)]
    [InlineData(2)]
    public void An_ability_ends_also_when_the_player_gets_another_weapon_meanwhile(int ability)
    {
        m_game.Rules.TryDeleteItem(m_game.Rules.gameState.readOnlyEquipment.GetCellInfo(EquipmentCellType.PRIMARY));
        m_yard.Run(0.5f);
        if (ability == Grenade) Abilities.PrepareAbility(ability);
        Abilities.UseAbility(ability);
        m_yard.Run(0.25f);
        Assert.NotNull(Abilities.activeAbility);
        m_game.Rules.TryEquipDroppedItem(m_game.Items.GetConfig("Revolver")!, 1);
        m_yard.Run(4);
        Assert.True(Abilities.activeAbility == null, $"still {Abilities.activeAbility?.state}");
    }

    /// <summary>
    /// A dodge interrupts loading, and pressing R during a dodge doesn't interrupt the dodge. In both cases he loads afterwards.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dodge_comes_before_loading(bool isLoadingFirst)
    {
        Time.DriveUtc(new DateTime(2026, 1, 30, 12, 0, 0, DateTimeKind.Utc));
        m_game.Rules.TryDeleteItem(m_game.Rules.gameState.readOnlyEquipment.GetCellInfo(EquipmentCellType.PRIMARY));
        m_game.Rules.TryEquipDroppedItem(m_game.Items.GetConfig("Revolver")!, 1);
        var weapon = m_game.Rules.gameState.readOnlyWeaponState;
        m_yard.Run(0.5f);
        Assert.False(weapon.isMelee);
        // Fires one shot, so that there is something to load.
        m_game.Rules.TryStartAttack(m_game.Player, m_game.Player);
        Assert.False(weapon.isFullAmmo);
        var start = m_yard.Position;
        if (isLoadingFirst) Press(Key.R);
        m_yard.Hold(Key.D);
        m_yard.Run(0.05f);
        Abilities.UseAbility(Roll);
        m_yard.Run(0.2f);
        m_yard.Hold();
        if (!isLoadingFirst) Press(Key.R);
        m_yard.Run(1.2f);
        Assert.True(m_yard.Position.X - start.X > 4.5f, (m_yard.Position - start).ToString());
        m_yard.Run(4);
        Assert.True(weapon.isFullAmmo);

        void Press(Key key)
        {
            InputFeed.SetKey(key, true);
            m_yard.Run(0.1f);
            InputFeed.SetKey(key, false);
            m_yard.Run(0.05f);
        }
    }

    [Fact]
    public void A_tap_throws_the_grenade_a_few_steps_ahead()
    {
        Abilities.PrepareAbility(Grenade);
        Abilities.UseAbility(Grenade);
        var farthest = m_yard.Position;
        m_yard.Run(2.5f, () =>
        {
            if (Scenes.Find<GrenadeView>() is { } view && view.Transform.Position.Z > farthest.Z) farthest = view.Transform.Position;
        });
        Assert.True(Vector3.Distance(farthest, m_yard.Position + new Vector3(0, 0, 5)) < 0.3f, farthest.ToString());
        Assert.True(Abilities.activeAbility == null, $"still {Abilities.activeAbility?.state}");
        Assert.InRange(Abilities.GetRemainingCooldown(Grenade), 0.85f, 1);
        Assert.Equal(1, Time.Scale, 0.01f);
        Assert.Empty(m_yard.Complaints);
    }

    [Fact]
    public void Aiming_follows_the_finger_and_costs_nothing_when_it_is_called_off()
    {
        Abilities.PrepareAbility(Grenade);
        m_yard.Run(1);
        Assert.True(m_game.Arc.isActive);
        Assert.Equal(0.3f, Time.Scale, 0.01f);
        Abilities.UpdatePrepareAbility(new Vector3(0.9f, 0, 0.5f));
        m_yard.Run(1);
        Assert.True(m_game.Arc.endPosition.X > 7 && MathF.Abs(m_game.Arc.endPosition.Z - m_yard.Position.Z) < 0.1f, m_game.Arc.endPosition.ToString());
        Assert.True(m_game.Player.forward.X > 0.9f);

        Abilities.CancelPrepareAbility();
        m_yard.Run(1);
        Assert.False(m_game.Arc.isActive);
        Assert.Equal(1, Time.Scale, 0.01f);
        Assert.Equal(0, Abilities.GetRemainingCooldown(Grenade));
        Abilities.PrepareAbility(Grenade);
        Assert.True(Abilities.hasQueuedAbilities);
    }

    /// <summary>
    /// A throw is broken off when an enemy seizes the player. The next time he aims, the grenade must not fly by itself.
    /// </summary>
    [Fact]
    public void A_throw_that_was_broken_off_is_forgotten()
    {
        Abilities.PrepareAbility(Grenade);
        Abilities.UseAbility(Grenade);
        m_yard.Run(0.1f);
        var grenade = Abilities.activeAbility!;
        Assert.Equal(IAbility.State.STARTING, grenade.state);
        grenade.Cancel();
        m_yard.Run(1);
        Abilities.PrepareAbility(Grenade);
        m_yard.Run(1.5f);
        Assert.Equal(IAbility.State.PREPARING, grenade.state);
    }

    [Theory]
    [InlineData(0.5f, 0.5f, null, null)]
    [InlineData(0.55f, 0.5f, null, null)]
    [InlineData(1, 0.5f, 10, -8)]
    [InlineData(0.5f, 0, 0, -18)]
    public void The_landing_point_is_as_far_as_the_finger_says(float x, float z, int? landsX, int? landsZ)
    {
        m_game.Arc.SetPositions(new Vector3(0, 0, -8), new Vector3(0, 0, -3));
        var moved = m_game.Arc.TryMoveDestinationPoint(new Vector3(x, 0, z), out var end);
        Assert.Equal(landsX != null, moved);
        var expected = moved ? new Vector3(landsX!.Value, 0, landsZ!.Value) : new Vector3(0, 0, -3);
        Assert.True(Vector3.Distance(expected, m_game.Arc.endPosition) < 0.01f, end.ToString());
    }

    /// <summary>The wall of the house stands at z = 3.8.</summary>
    [Fact]
    public void Nothing_is_thrown_through_walls()
    {
        m_game.Arc.SetPositions(new Vector3(-7.6f, 0, 0), new Vector3(-7.6f, 0, 1));
        Assert.True(m_game.Arc.TryMoveDestinationPoint(new Vector3(0.5f, 0, 1), out var end));
        Assert.InRange(end.Z, 3, 4);
        Assert.InRange(AbilityUtils.CalculateCollisionPoint(new Vector3(-7.6f, 0, 0), new Vector3(-7.6f, 0, 8)).Z, 3.7f, 3.9f);
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public PlayerAbilityController Abilities { get; private set; } = null!;

        [Dependency] public PlayerCombatCharacter Player { get; private set; } = null!;

        [Dependency] public IServerApi Rules { get; private set; } = null!;

        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;

        [Dependency("GRENADE")] public IAbilityTrajectoryHelper Arc { get; private set; } = null!;
    }
}
