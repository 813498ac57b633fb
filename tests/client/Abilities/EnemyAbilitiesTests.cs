using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Abilities;

public class EnemyAbilitiesTests
{
    /// <summary>Who stands still is hit; who has left the marked place in time is not.</summary>
    [Theory]
    [InlineData("Hauler", -6, 0, 2.6f)]
    [InlineData("Keg", 2, 0, 1.9f)]
    [InlineData("Slinger", 0, 6, 2.4f)]
    [InlineData("Hopper", 0, 5, 2.4f)]
    public void EachCarriesOutItsAttackAndIsDoneWithIt(string name, float x, float z, float within)
    {
        var yard = new Yard("Blows");
        yard.Run(4);
        var enemy = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == name)!;
        var abilities = enemy.GetComponent<EnemyAbilityController>()!;
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        var place = enemy.character.pos + new Vector3(x, 0, z);
        yard.Put(place.X, place.Z);
        var used = 0;
        var ability = "";
        yard.Run(within + 1.5f, () =>
        {
            if (abilities.activeAbility is not { } active) return;
            used++;
            ability = $"{active.config.id} {active.state}";
        });
        Assert.True(used > 30, $"{used} frames, {enemy.stateMachine!.currentStateType}");
        Assert.True(player.health.health < player.health.maxHealth, ability);
        yard.Run(3);
        Assert.True(abilities.activeAbility == null, ability);
        Assert.Empty(yard.Complaints);
    }
}
