using System.Numerics;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.UI;
using Keel.UI;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>Turns a mounted gun to whoever is nearest, and shoots.</summary>
internal static class ScriptedGunner
{
    private static readonly Vector2 s_middle = new(960, 540);

    /// <summary>gun SECONDS: until the fight is over. Cools the barrel and takes every chance, unless he is a beginner.</summary>
    public static IEnumerable<bool> Shoot(ScriptLine line)
    {
        var barrel = Scenes.Find<StaticWeaponAim>()?.GetComponentInChildren<Quarry.Engine.Drawing.LineRenderer>()?.Transform;
        HordeCharacter? target = null;
        var (frame, slip) = (0, Vector3.Zero);
        for (var left = line.Amount(0); left > 0 && Scenes.Find<StaticWeaponPanel>()?.IsOpened() == true; left -= ScriptRunner.FrameTime, frame++)
        {
            // The horde may have torn the gun down.
            if (!barrel.IsAlive()) throw new ScriptFailure("there is no gun");
            // People keep to a target for a while, so a new one is chosen every 40 frames. A beginner also aims a little beside it.
            if (frame % 40 == 0 || (target is not { isDead: false } && !ScriptedPlayer.IsBeginner))
            {
                target = FindNearest(barrel.Position);
                if (ScriptedPlayer.IsBeginner) slip = new Vector3(Luck.Fate.NextSingle() - 0.5f, 0.2f * Luck.Fate.NextSingle(), 0) * 5;
            }
            InputFeed.Touch(0, s_middle);
            InputFeed.MovePointer(s_middle);
            InputFeed.MoveStick(target.IsAlive() ? Turn(barrel, target!.pos + Vector3.UnitY + slip) : Vector2.Zero);
            if (!ScriptedPlayer.IsBeginner)
            {
                InputFeed.SetKey(Key.E, frame % 60 < 6);
                InputFeed.SetKey(Key.D1, frame % 240 is > 200 and < 206);
            }
            yield return true;
        }
        InputFeed.Lift(0);
        InputFeed.MoveStick(Vector2.Zero);
        InputFeed.SetKey(Key.E, false);
        yield return true;
    }

    private static HordeCharacter? FindNearest(Vector3 gun) =>
        Scenes.FindAll<HordeCharacter>().Where(c => !c.isDead).MinBy(c => (c.pos - gun).LengthSquared());

    private static Vector2 Turn(Transform barrel, Vector3 target)
    {
        var wanted = (target - barrel.Position).Normalized();
        var aside = Vector3.Dot(wanted, barrel.Right);
        var up = wanted.Y - barrel.Forward.Y;
        return Vector2.Clamp(new Vector2(aside, up) * 8, -Vector2.One, Vector2.One);
    }
}
