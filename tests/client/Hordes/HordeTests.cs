using System.Numerics;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.UI;
using AV.Q4.Client.Core.UpgradableEnvironment;
using AV.Q4.Client.Signals;
using Keel.UI;
using Quarry.Engine;

namespace Quarry.Client.Tests.Hordes;

/// <summary>A fight against a horde, from both ends of the gun.</summary>
public class HordeTests
{
    [Fact]
    public void Left_alone_a_horde_tears_down_the_barricade_and_then_the_gun()
    {
        var field = new HordeField();
        var barricade = Find("Barricade");
        var gun = Find("Gun");
        var isLost = false;
        field.Manager.PlayerDead += () => isLost = true;

        field.RunUntil(() => barricade.durability == 0, 90);
        Assert.Equal((0, gun.maxDurability), (barricade.durability, gun.durability));
        Assert.False(HordeField.Find("Barricade").FindDescendant("Whole")!.ActiveInHierarchy);

        field.RunUntil(() => isLost, 90);
        Assert.True(isLost);
        Assert.Equal(HordeField.Count, field.Manager.aliveCount);

        static DestroyableObject Find(string name) => HordeField.Find(name).GetComponentInChildren<DestroyableObject>()!;
    }

    [Fact]
    public void Twice_as_many_wear_down_the_barricade_twice_as_fast()
    {
        Assert.InRange(Damage(10) / Damage(5), 1.7f, 2.3f);

        static float Damage(int units)
        {
            var field = new HordeField();
            foreach (var unit in field.Units.Skip(units)) unit.SetDamage(unit.health);
            var barricade = HordeField.Find("Barricade").GetComponentInChildren<DestroyableObject>()!;
            field.RunUntil(() => barricade.durability < barricade.maxDurability, 90);
            // Waits until all of them have arrived at the barricade.
            field.Run(20);
            var before = barricade.durability;
            field.Run(20);
            Assert.True(barricade.durability > 0);
            return before - barricade.durability;
        }
    }

    [Fact]
    public void The_last_one_to_fall_ends_the_horde()
    {
        var field = new HordeField();
        var (removed, ends, leftAtEnd) = (0, 0, false);
        field.Manager.HordeCharacterRemoved += () => removed++;
        field.Manager.HordeDead += () =>
        {
            ends++;
            leftAtEnd = IsHordeLeft();
        };

        foreach (var unit in field.Units)
        {
            unit.SetDamage(unit.health - 1);
            Assert.False(unit.isDead);
            // The first of these kills; the second hits a dead unit, which must not count again.
            unit.SetDamage(1);
            unit.SetDamage(1);
        }

        Assert.Equal((HordeField.Count, 1, 0), (removed, ends, field.Manager.aliveCount));
        // The save still holds the horde while listeners hear of its end, and is cleaned after that.
        Assert.True(leftAtEnd);
        Assert.False(IsHordeLeft());

        bool IsHordeLeft() => HordeModeManager.HasHordeCharacters(field.Services.Rules.gameState.GetReadOnlyLocationState()!);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_whoever_stays_is_told_that_he_has_won(bool leaves)
    {
        var field = new HordeField();
        var window = Scenes.FindAll<HordeWinPanel>(includeInactive: true).Single();
        foreach (var unit in field.Units) unit.SetDamage(unit.health);
        field.Run(1);
        if (leaves) field.Services.Signals.Fire(new BeforeLocationUnload());
        field.Run(2);
        Assert.Equal(!leaves, window.IsOpened());
    }

    [Fact]
    public void One_barrel_sets_off_the_next_and_whoever_is_near()
    {
        var field = new HordeField();
        field.Run(2);
        var (first, second) = (HordeField.Find("Barrel1"), HordeField.Find("Barrel2"));
        var (near, far) = (field.Units[0], field.Units[1]);
        Put(near, second.Transform.Position + new Vector3(0, 0, 3.5f));
        Put(far, first.Transform.Position + new Vector3(12, 0, 0));

        first.GetComponent<IHordeDamageTarget>()!.SetDamage(1);

        Assert.Equal((true, false), (near.isDead, far.isDead));
        Assert.False(second.GetComponent<BoxCollider>()!.Enabled);
    }

    [Fact]
    public void The_gun_kills_in_its_line_and_rests_when_it_is_too_hot()
    {
        var field = new HordeField();
        field.Run(2);
        var weapon = Scenes.Find<StaticWeapon>()!;
        weapon.EnableWeapon();
        field.Run(0.2f);
        var muzzle = weapon.Object.FindDescendant("Muzzle")!.Transform;
        var target = field.Units[0];
        // Puts the target where the line of fire is as high as its chest.
        Put(target, (muzzle.Position + muzzle.Forward * ((muzzle.Position.Y - 1.2f) / -muzzle.Forward.Y)).WithY(0));

        weapon.weaponOutput.Press();
        field.Run(0.2f);
        Assert.True(target.isDead);

        Assert.InRange(field.RunUntil(() => weapon.overheatController.isOverheated, 20), 5, 10);
        var before = field.Manager.aliveCount;
        Assert.InRange(field.RunUntil(() => !weapon.overheatController.isOverheated, 20), 1.5f, 4);
        Assert.Equal(before, field.Manager.aliveCount);
    }

    private static void Put(HordeCharacter unit, Vector3 place)
    {
        unit.GetComponent<NavAgent>()!.Warp(place);
        unit.GetComponent<NavAgent>()!.Speed = 0;
    }
}
