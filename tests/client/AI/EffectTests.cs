using AV.Q4.Client.Core.AI;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

public class EffectTests
{
    private const int LongStun = 7;

    private readonly Arena m_arena = new();

    private int Health => m_arena.Player.character.health.health;

    [Fact]
    public void ADazedEnemyStrikesNobodyUntilTheTimeIsOver()
    {
        Time.DriveUtc(new DateTime(2026, 1, 30, 12, 0, 0, DateTimeKind.Utc));
        m_arena.Put(m_arena.Player, -2.3f, -6.3f, 0);
        m_arena.Put(m_arena.Player, -5, -6, 0);
        var before = Health;
        Assert.True(m_arena.RunUntil(() => Health < before, 10) < 10);

        Assert.True(m_arena.Services.Rules.TryApplyAbilityEffect(m_arena.Sleeper.character, LongStun));
        m_arena.Run(0.2f);
        before = Health;
        m_arena.Run(2.5f);
        Assert.Equal(before, Health);
        Assert.True(m_arena.RunUntil(() => Health < before, 6) < 6);
    }
}
