using System.Numerics;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Shared.Combat.Abilities;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Abilities;

public class DodgingTests
{
    /// <summary>An attack marks its place on the ground first. That must leave the player enough time to run out of it.</summary>
    [Theory]
    [InlineData("Hauler", -6, 0, 1.1f, Key.S)]
    [InlineData("Keg", 2, 0, 0.3f, Key.W)]
    [InlineData("Slinger", 0, 6, 0.5f, Key.D)]
    [InlineData("Hopper", 0, 5, 0.9f, Key.W)]
    public void Whoever_runs_in_time_is_not_hit(string name, float x, float z, float hesitation, Key key)
    {
        var yard = new Yard("Blows");
        yard.Run(4);
        var enemy = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == name)!;
        var abilities = enemy.GetComponent<EnemyAbilityController>()!;
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        var place = enemy.character.pos + new Vector3(x, 0, z);
        yard.Put(place.X, place.Z);
        var warned = 0f;
        var isOver = false;
        yard.Run(5, () =>
        {
            if (isOver) return;
            if (abilities.activeAbility is { state: IAbility.State.PREPARING or IAbility.State.STARTED }) warned += Yard.Frame;
            else isOver = warned > 0;
            yard.Hold(warned > hesitation && !isOver ? [key] : []);
            if (isOver) Assert.Equal(player.health.maxHealth, player.health.health);
        });
        yard.Hold();
        Assert.True(isOver, $"warned for {warned} s");
    }
}
