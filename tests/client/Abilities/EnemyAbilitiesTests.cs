using System.Numerics;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using AV.Q4.Client.Core.Combat.Abilities.View;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat.Abilities;
using KeelDI;
using Quarry.App.Probes;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Abilities;

public class EnemyAbilitiesTests
{
    /// <summary>The player stands still here, so the attack must hit him. DodgingTests has the player who runs.</summary>
    [Theory]
    [InlineData("Hauler", -6, 0, 2.6f)]
    [InlineData("Keg", 2, 0, 1.9f)]
    [InlineData("Slinger", 0, 6, 2.4f)]
    [InlineData("Hopper", 0, 5, 2.4f)]
    public void Each_enemy_carries_out_its_attack_and_is_done_with_it(string name, float x, float z, float within)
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
        // Noted only while the ability runs: ordinary blows follow, and must not count as hits by it.
        var isHitByIt = false;
        yard.Run(within + 1.5f, () =>
        {
            if (abilities.activeAbility is not { } active) return;
            used++;
            isHitByIt |= player.health.health < player.health.maxHealth;
            ability = $"{active.config.id} {active.state}";
        });
        Assert.True(used > 30, $"{used} frames, {enemy.stateMachine!.currentStateType}");
        Assert.True(isHitByIt, ability);
        yard.Run(3);
        Assert.True(abilities.activeAbility == null, ability);
        Assert.Empty(yard.Complaints);
    }

    /// <summary>Sandbags: too low to hide anybody, but nobody runs through them.</summary>
    [Fact]
    public void A_low_wall_stops_a_charge_and_dazes_him_who_charged()
    {
        var yard = new Yard("Blows");
        yard.Run(4);
        var hauler = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Hauler")!;
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        var from = hauler.character.pos;
        var wall = new SceneObject("Wall");
        wall.Transform.Position = from - new Vector3(4, 0, 0);
        wall.AddComponent<NavObstacle>().Size = new Vector3(0.5f, 0.8f, 4);
        yard.Put(from.X - 6, from.Z);
        var (isDazed, strip) = (false, 0f);
        yard.Run(4, () =>
        {
            strip = MathF.Max(strip, hauler.GetComponentInChildren<DirectionVisualizer>()?.GetComponentInChildren<Projector>()?.Size.Y ?? 0);
            isDazed |= ((ICharacterAI)hauler).isDazed;
        });
        Assert.True(isDazed);
        Assert.InRange(strip, 2, 4);
        Assert.Equal(player.health.maxHealth, player.health.health);
    }

    [Fact]
    public void A_blast_sets_off_a_wired_body_and_that_hurts_whoever_is_beside_it()
    {
        var yard = new Yard("Blows");
        yard.Run(1);
        var rules = new SceneObject("Access").AddComponent<Access>().Rules;
        var duels = Scenes.FindAll<Duels>()[0];
        var body = duels.Object.Transform.Children.First(c => c.Object.Name == "WiredBody").Object;
        var sleeper = duels.Object.Transform.Children.First(c => c.Object.Name == "Sleeper").Object;
        sleeper.Transform.Position = body.Transform.Position + Vector3.UnitX;
        foreach (var enemy in new[] { body, sleeper })
        {
            enemy.SetActive(true);
            enemy.GetComponent<ProbeEnemy>()!.Begin();
        }
        yard.Run(0.2f);
        yard.Put(body.Transform.Position.X, body.Transform.Position.Z - 2.5f);
        var (player, beside) = (Scenes.Find<PlayerCombatCharacter>()!, sleeper.GetComponent<MobCombatCharacter>()!);
        var (before, besideBefore) = (player.health.health, beside.health.health);
        rules.PerformDamage(body.GetComponent<MobCombatCharacter>()!, 1000);
        yard.Run(0.1f);
        Assert.True(player.health.health < before);
        Assert.True(beside.health.health < besideBefore);
        Assert.DoesNotContain(body.GetComponentsInChildren<Light>(), l => l.Object.Name == "Wire");
    }

    [Fact]
    public void Whoever_blows_himself_up_is_dead_also_when_he_hits_nobody()
    {
        var yard = new Yard("Blows");
        yard.Run(4);
        var keg = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Keg")!;
        var abilities = keg.GetComponent<EnemyAbilityController>()!;
        var player = Scenes.Find<PlayerCombatCharacter>()!;
        yard.Put(keg.character.pos.X + 2, keg.character.pos.Z);
        for (var time = 0f; time < 5 && abilities.activeAbility == null; time += 0.1f) yard.Run(0.1f);
        Assert.False(keg.character.health.isDead);
        yard.Put(-10, 10);
        yard.Run(3);
        Assert.True(keg.character.health.isDead);
        Assert.Equal(player.health.maxHealth, player.health.health);
    }

    /// <summary>
    /// The keg is killed when its fuse begins to burn, and the player before it explodes. The keg must stay dead all the same.
    /// </summary>
    [Fact]
    public void A_body_whose_blast_finds_nobody_stays_dead()
    {
        var yard = new Yard("Blows");
        yard.Run(4);
        var rules = new SceneObject("Access").AddComponent<Access>().Rules;
        var keg = Scenes.FindAll<EnemyCharacterAI>().Find(e => e.Name == "Keg")!;
        var abilities = keg.GetComponent<EnemyAbilityController>()!;
        yard.Put(keg.character.pos.X + 2, keg.character.pos.Z);
        for (var time = 0f; time < 5 && abilities.activeAbility is not { state: IAbility.State.STARTED }; time += 0.05f) yard.Run(0.05f);
        rules.PerformDamage(keg.character, 1000);
        yard.Run(0.05f);
        rules.PerformDamage(Scenes.Find<PlayerCombatCharacter>()!, 1000);
        yard.Run(3);
        Assert.Equal((true, AIStateType.DEAD), (keg.character.health.isDead, keg.stateMachine!.currentStateType));
    }

    [Theory]
    [InlineData("ForemanCharge")]
    [InlineData("ForemanShock")]
    [InlineData("ForemanCall")]
    public void The_foreman_can_do_more_when_he_is_hurt(string name)
    {
        var yard = new Yard("Boss");
        // Keeps the player away until the boss is ready to use the ability.
        yard.Put(60, 60);
        yard.Run(1);
        var boss = Scenes.Find<EnemyCharacterAI>()!;
        var abilities = boss.GetComponent<EnemyAbilityController>()!;
        var stages = ((MobCombatCharacter)boss.character).config.stages!;
        boss.GetComponent<IAbilityResourceChanger>()!.SetStage(Array.FindLastIndex(stages, s => s.abilities!.Any(a => a.name == name)));
        yard.Run(15);
        abilities.EnqueueAbility(name);
        yard.Put(0, 6.5f);
        boss.character.attack.NotifyDamageReceived(Scenes.Find<PlayerCombatCharacter>());
        var states = new HashSet<string>();
        yard.Run(6, () => states.Add($"{abilities.activeAbility?.config.id} {abilities.activeAbility?.state}"));
        Assert.True(states.Contains(name + " PREPARING"), string.Join(", ", states) + string.Join("; ", yard.Complaints));
        Assert.DoesNotContain(yard.Complaints, c => c.Contains("Exception", StringComparison.Ordinal));
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public IServerApi Rules { get; private set; } = null!;
    }
}
