using System.Numerics;
using AV.Q4.Client.Core.AI;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

public class HuntTests
{
    private readonly Arena m_arena = new();

    private AIStateType Sleeper => m_arena.Sleeper.stateMachine!.currentStateType;

    private AIStateType Player => m_arena.Player.stateMachine!.currentStateType;

    [Fact]
    public void An_enemy_comes_round_obstacles_and_strikes_until_the_player_is_dead()
    {
        m_arena.Put(m_arena.Player, -2.3f, -6.3f, 0);
        Assert.Equal(AIStateType.CHASE, Sleeper);
        m_arena.Put(m_arena.Player, -5, -6, 0);
        Assert.True(m_arena.RunUntil(() => Sleeper == AIStateType.ATTACK, 6) < 5);
        Assert.True(m_arena.RunUntil(() => Player == AIStateType.DEAD, 60) < 60);
        m_arena.Run(0.2f);
        Assert.Equal((AIStateType.IDLE, null), (Sleeper, m_arena.Sleeper.stateMachine!.target));
    }

    [Fact]
    public void What_is_out_of_sight_for_long_is_forgotten()
    {
        m_arena.Put(m_arena.Player, -2.3f, -6.3f, 0);
        // A place to which no way leads.
        m_arena.Put(m_arena.Player, 60, 60, 0);
        Assert.InRange(m_arena.RunUntil(() => Sleeper == AIStateType.IDLE, 20), 14.5f, 15.1f);
    }

    /// <summary>Otherwise the player would stand on a ledge, and they below it, for as long as he likes.</summary>
    [Fact]
    public void Whoever_cant_be_reached_is_left_alone_before_long()
    {
        var ledge = new SceneObject("Ledge");
        ledge.Transform.Position = new Vector3(-8, 2.5f, -6);
        ledge.AddComponent<NavGround>().Size = new Vector2(2, 2);
        m_arena.Put(m_arena.Player, -5, -6, 0);
        Assert.Equal(AIStateType.CHASE, Sleeper);
        m_arena.Player.movementController.TeleportTo(ledge.Transform.Position, 0);
        Assert.InRange(m_arena.RunUntil(() => m_arena.Sleeper.stateMachine!.target == null, 20), 4, 8);
    }

    [Fact]
    public void An_enemy_sees_nothing_behind_him_but_hears_it()
    {
        m_arena.Put(m_arena.Sleeper, -2, -4, 0);
        m_arena.Put(m_arena.Player, 0, -11, 0);
        m_arena.Run(1);
        Assert.Equal(AIStateType.IDLE, Sleeper);

        m_arena.Sleeper.stateMachine!.Investigate(new Vector3(2, 0, -1));
        m_arena.RunUntil(() => Sleeper != AIStateType.INVESTIGATION, 10);
        Assert.True(Vector3.Distance(m_arena.Sleeper.character.pos, new Vector3(2, 0, -1)) < 0.3f);

        m_arena.Sleeper.character.attack.NotifyDamageReceived(m_arena.Player.character);
        Assert.Equal((AIStateType.CHASE, m_arena.Player.character), (Sleeper, m_arena.Sleeper.stateMachine.target));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_sneaks_behind_a_back_isnt_heard(bool isSneaking)
    {
        m_arena.Put(m_arena.Sleeper, -2, -4, 0);
        m_arena.Put(m_arena.Player, 0, -9, 0);
        InputFeed.SetKey(Key.C, isSneaking);
        m_arena.Run(0.1f);
        InputFeed.SetKey(Key.W, true);
        m_arena.Run(0.5f);
        InputFeed.SetKey(Key.W, false);
        InputFeed.SetKey(Key.C, false);
        Assert.Equal(isSneaking, Sleeper == AIStateType.IDLE);
        Assert.Equal(isSneaking, m_arena.Player.character.pos.Z < -7);
    }

    [Fact]
    public void One_who_roams_stays_near_home_and_comes_back_from_a_hunt()
    {
        var home = m_arena.Roamer.character.pos;
        m_arena.Put(m_arena.Player, 60, 60, 0);
        var farthest = 0f;
        m_arena.RunUntil(
            () =>
            {
                farthest = MathF.Max(farthest, Vector3.Distance(home, m_arena.Roamer.character.pos));
                return false;
            },
            15);
        Assert.InRange(farthest, 0.3f, 1.6f);

        m_arena.Put(m_arena.Player, 5, -10, 0);
        m_arena.Roamer.stateMachine!.SetTarget(m_arena.Player.character);
        m_arena.RunUntil(() => m_arena.Roamer.stateMachine.currentStateType == AIStateType.ATTACK, 5);
        m_arena.Put(m_arena.Player, 60, 60, 0);
        m_arena.Run(25);
        Assert.True(Vector3.Distance(home, m_arena.Roamer.character.pos) < 1.6f);
    }

    [Fact]
    public void A_finishing_move_kills_and_leaves_nothing_behind()
    {
        m_arena.Put(m_arena.Player, -5, -0.2f, 0);
        m_arena.Services.Detector.UpdateState();
        var target = m_arena.Services.Detector.mainTarget!;
        Assert.Equal(m_arena.Sleeper.character, target);
        Assert.True(m_arena.Player.character.attack.TryStartAttack(target));
        m_arena.Services.PlayerMind.ChangeState(AIStateType.PERFORM_FATALITY);
        Assert.Equal(AIStateType.RECEIVE_FATALITY, Sleeper);
        m_arena.Run(0.7f);
        Assert.True(Time.Scale < 0.5f);
        Assert.False(target.health.isDead);

        Assert.True(m_arena.RunUntil(() => Player == AIStateType.IDLE, 8) < 7);
        m_arena.Run(1);
        Assert.Equal((AIStateType.DEAD, true, 1f), (Sleeper, target.health.isDead, Time.Scale));
        Assert.True(m_arena.Player.movementController.Enabled);
        Assert.DoesNotContain(m_arena.Services.Minds.aliveEnemyStateMachines, m => m.characterAI.character == target);
    }

    /// <summary>It would fall over at the blow, and the player would strike the air for the rest of the move.</summary>
    [Fact]
    public void Whoever_dies_during_a_finishing_move_plays_it_to_the_end()
    {
        m_arena.Put(m_arena.Player, -5, -0.2f, 0);
        m_arena.Services.Detector.UpdateState();
        m_arena.Services.PlayerMind.ChangeState(AIStateType.PERFORM_FATALITY);
        m_arena.Run(0.5f);
        var victim = m_arena.Sleeper.character;
        m_arena.Services.Rules.PerformDamage(victim, victim.health.health);
        m_arena.Run(0.3f);
        Assert.Equal((true, AIStateType.RECEIVE_FATALITY), (victim.health.isDead, Sleeper));
        Assert.True(m_arena.RunUntil(() => Sleeper == AIStateType.DEAD, 8) < 7);
    }

    /// <summary>The enemy was dazed or killed before its move.</summary>
    [Fact]
    public void Whoever_is_spared_a_finishing_move_can_walk_again()
    {
        m_arena.Put(m_arena.Player, -5, -0.2f, 0);
        var killer = (BaseEnemyStateMachine)m_arena.Sleeper.stateMachine!;
        killer.SetTarget(m_arena.Player.character);
        killer.ChangeState(AIStateType.PERFORM_FATALITY);
        m_arena.Run(0.05f);
        Assert.Equal(AIStateType.RECEIVE_FATALITY, Player);

        killer.ChangeState(AIStateType.IDLE);
        m_arena.Run(0.05f);
        var before = m_arena.Player.character.pos;
        InputFeed.SetKey(Key.D, true);
        m_arena.Run(0.5f);
        InputFeed.SetKey(Key.D, false);
        Assert.InRange(Vector3.Distance(before, m_arena.Player.character.pos), 1, 4);
    }

    [Fact]
    public void The_button_strikes_who_is_in_front_and_a_pause_stops_everybody()
    {
        m_arena.Put(m_arena.Player, -5, -1, 0);
        m_arena.Services.Minds.PauseAll();
        InputFeed.SetKey(Key.Space, true);
        m_arena.Run(1);
        Assert.Equal((AIStateType.IDLE, 100), (Player, m_arena.Player.character.health.health));
        m_arena.Services.Minds.UnpauseAll();
        // The last enemy may die by a finishing move, which takes longer than a blow.
        Assert.True(m_arena.RunUntil(() => m_arena.Sleeper.character.health.isDead, 8) < 8);
        Assert.True(m_arena.RunUntil(() => Player == AIStateType.IDLE, 4) < 4);
    }

    [Fact]
    public void Whoever_comes_during_a_pause_waits_for_its_end()
    {
        var (minds, newcomer) = (m_arena.Services.Minds, m_arena.Sleeper.stateMachine!);
        minds.UnregisterStateMachine(newcomer);
        minds.PauseAll();
        minds.RegisterStateMachine(newcomer);
        m_arena.Put(m_arena.Player, -5, -1, 0);
        m_arena.Run(5);
        Assert.Equal(100, m_arena.Player.character.health.health);
        minds.UnpauseAll();
        Assert.True(m_arena.RunUntil(() => m_arena.Player.character.health.health < 100, 10) < 10);
    }
}
