using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

public class EffectTests
{
    private const int Slowdown = 2;
    private const int Unseen = 5;
    private const int LongStun = 7;
    private const int Grenade = 1;

    private readonly Arena m_arena = new();

    public EffectTests() => Time.DriveUtc(new DateTime(2026, 1, 30, 12, 0, 0, DateTimeKind.Utc));

    private int Health => m_arena.Player.character.health.health;

    [Fact]
    public void A_dazed_enemy_strikes_nobody_until_the_time_is_over()
    {
        m_arena.Put(m_arena.Player, -2.3f, -6.3f, 0);
        m_arena.Put(m_arena.Player, -5, -6, 0);
        var before = Health;
        Assert.True(m_arena.RunUntil(() => Health < before, 10) < 10);

        // In the middle of his next blow.
        var sleeper = m_arena.Sleeper.baseAnimationView;
        Assert.True(m_arena.RunUntil(() => !sleeper.isAttacking, 3) < 3);
        Assert.True(m_arena.RunUntil(() => sleeper.isAttacking, 3) < 3);
        before = Health;
        Assert.True(m_arena.Services.Rules.TryApplyAbilityEffect(m_arena.Sleeper.character, LongStun));
        m_arena.Run(2.8f);
        Assert.Equal(before, Health);
        Assert.True(m_arena.RunUntil(() => Health < before, 6) < 6);
    }

    [Fact]
    public void Whoever_was_dazed_walks_as_fast_as_before()
    {
        var before = m_arena.Player.movementController.GetMovementSpeed(1);
        Assert.True(m_arena.Services.Rules.TryApplyAbilityEffect(m_arena.Player.character, Slowdown));
        m_arena.Run(0.5f);
        Assert.True(m_arena.Services.Rules.TryApplyAbilityEffect(m_arena.Player.character, LongStun));
        // The slowdown ends before the daze does.
        m_arena.Run(3.8f);
        Assert.Equal(before, m_arena.Player.movementController.GetMovementSpeed(1));
    }

    /// <summary>After getting up again, the player is invisible to enemies for a few seconds, to get away.</summary>
    [Fact]
    public void Whoever_cant_be_seen_is_left_alone_until_the_time_is_over()
    {
        Assert.True(m_arena.Services.Rules.TryApplyAbilityEffect(m_arena.Player.character, Unseen));
        m_arena.Put(m_arena.Player, -5, -1, 180);
        m_arena.Run(4.5f);
        Assert.Equal((AIStateType.IDLE, 100), (m_arena.Sleeper.stateMachine!.currentStateType, Health));
        Assert.True(m_arena.RunUntil(() => Health < 100, 9) < 9);
    }

    [Fact]
    public void A_throw_hurts_and_leaves_the_weapon_in_the_hand()
    {
        m_arena.Put(m_arena.Player, -5, -5.5f, 0);
        m_arena.Run(1);
        Assert.True(IsArmed());
        var before = m_arena.Sleeper.character.health.health;
        m_arena.Services.Abilities.PrepareAbility(Grenade);
        m_arena.Run(0.1f);
        Assert.False(IsArmed());
        m_arena.Services.Abilities.UseAbility(Grenade);
        Assert.True(m_arena.RunUntil(() => m_arena.Sleeper.character.health.health < before, 5) < 5);
        m_arena.Run(0.5f);
        Assert.True(IsArmed());

        bool IsArmed() => m_arena.Player.GetComponentInChildren<CharacterWeapon>() != null;
    }
}
