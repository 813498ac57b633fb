using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Abilities;

/// <summary>The stone columns of the Foreman's ring. When one of them throws stones, the other one answers.</summary>
public class ColumnTests
{
    private const string Stones = "FallingStones";

    private readonly Yard m_yard = new("Columns");
    private readonly ColumnBossEntity m_south;
    private readonly ColumnBossEntity m_north;

    public ColumnTests()
    {
        m_yard.Run(1);
        m_south = Scenes.FindAll<ColumnBossEntity>().Find(c => c.Name == "South")!;
        m_north = Scenes.FindAll<ColumnBossEntity>().Find(c => c.Name == "North")!;
    }

    [Fact]
    public void The_other_column_throws_back_once()
    {
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        m_yard.Put(3.8f, -5.8f);
        var throws = new Dictionary<ColumnBossEntity, int> { [m_south] = 0, [m_north] = 0 };
        var busy = new HashSet<ColumnBossEntity>();

        m_south.ReflectAbility(Stones, player);
        m_yard.Run(12, () =>
        {
            foreach (var column in (ColumnBossEntity[])[m_south, m_north])
            {
                if (column.GetComponent<EnemyAbilityController>()!.activeAbility == null) busy.Remove(column);
                else if (busy.Add(column)) throws[column]++;
            }
        });

        Assert.Equal((1, 1), (throws[m_south], throws[m_north]));
        Assert.True(player.health.health < player.health.maxHealth);
        Assert.Empty(m_yard.Complaints);
    }

    [Fact]
    public void One_throw_hits_the_player_once_also_beside_the_thrower()
    {
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        m_yard.Put(0, -7.9f);
        var blows = new List<int>();
        player.health.HealthChanged += blows.Add;
        m_south.ReflectAbility(Stones, player);
        m_yard.Run(2);
        Assert.Single(blows);
    }

    [Fact]
    public void Whoever_made_a_column_throw_is_forgotten_after_a_pause()
    {
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        var other = m_north.GetComponent<DummyCombatCharacter>()!;
        m_south.ReflectAbility("", player);
        m_yard.Run(4.9f);
        m_south.ReflectAbility("", other);
        Assert.Equal([player, other], m_south.reflectionInitiator);
        m_yard.Run(5.1f);
        m_south.ReflectAbility("", player);
        Assert.Equal([player], m_south.reflectionInitiator);
    }
}
