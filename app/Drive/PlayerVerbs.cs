using System.Numerics;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>A player's eyes and hands: these verbs look where things are, but do everything through keys and touches.</summary>
internal static class PlayerVerbs
{

    public static void Add(ScriptRunner runner)
    {
        runner.Add("walk", Walk);
        runner.Add("use", Use);
        runner.Add("fight", Fight);
        runner.Add("has", Has);
        runner.Add("quest", IsQuestDone);
    }

    /// <summary>walk NAME [WITHIN], walk X Z: on foot, round whatever is in the way.</summary>
    private static IEnumerable<bool> Walk(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        if (float.TryParse(line.Value(0), out _))
        {
            var point = new Vector3(line.Amount(0), player.Position.Y, line.Amount(1));
            return player.WalkTo(() => point, () => player.IsWithin(point, 0.4f));
        }
        var target = Find(line, player);
        var within = line.Count > 1 ? line.Amount(1) : 1.2f;
        return player.WalkTo(() => target.Transform.Position, () => player.IsWithin(target.Transform.Position, within));
    }

    /// <summary>use NAME [SECONDS]: walks up to a thing until its button is offered, and holds E until it is done or for so long.</summary>
    private static IEnumerable<bool> Use(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        var target = Find(line, player);
        foreach (var _ in player.WalkTo(() => ScriptedPlayer.PlaceToUse(target), () => player.IsOffered(target))) yield return true;
        // Nobody presses in the very frame in which a button lights up.
        foreach (var _ in ScriptRunner.Frames(0.25f)) yield return true;
        InputFeed.SetKey(Key.E, true);
        foreach (var _ in ScriptRunner.Frames(line.Count > 1 ? line.Amount(1) : 8))
        {
            yield return true;
            if (line.Count == 1 && player.HasUsed(target)) break;
        }
        InputFeed.SetKey(Key.E, false);
        yield return true;
    }

    /// <summary>fight SECONDS [WITHIN]: strikes at whoever is near until nobody is left; steps back to load and out of marks on the ground, and takes a bandage in time.</summary>
    private static IEnumerable<bool> Fight(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        var within = line.Count > 1 ? line.Amount(1) : 10;
        for (var left = line.Amount(0); left > 0 && player.FindEnemy(within) is { } enemy; left -= ScriptRunner.FrameTime)
        {
            if (player.IsDead) break;
            if (player.IsHurt && (int)(left * 60) % 120 == 0) InputFeed.SetKey(Key.F, true);
            else if ((int)(left * 60) % 120 == 60) InputFeed.SetKey(Key.F, false);
            InputFeed.SetKey(Key.D1, false);
            if (player.FindThreat(9) is { } threat)
            {
                InputFeed.SetKey(Key.Space, false);
                player.Dodge(threat);
                // He runs out of most marks; what comes close he rolls through.
                if (player.IsWithin(threat.pos, 3.5f)) InputFeed.SetKey(Key.D1, true);
            }
            else if (player.IsLoading && player.IsWithin(enemy.pos, 4))
            {
                InputFeed.SetKey(Key.Space, false);
                player.StepAwayFrom(enemy.pos);
            }
            else if (player.CanStrike(enemy))
            {
                InputFeed.MoveStick(Vector2.Zero);
                InputFeed.SetKey(Key.Space, true);
            }
            else
            {
                InputFeed.SetKey(Key.Space, false);
                player.StepTo(enemy.pos);
            }
            yield return true;
        }
        InputFeed.SetKey(Key.Space, false);
        InputFeed.SetKey(Key.F, false);
        InputFeed.SetKey(Key.D1, false);
        InputFeed.MoveStick(Vector2.Zero);
        yield return true;
        if (player.IsDead) throw new ScriptFailure("the player died");
        if (player.FindEnemy(within) != null) throw new ScriptFailure("somebody is left");
    }

    /// <summary>has ITEM [COUNT]: on him or in the bag.</summary>
    private static IEnumerable<bool> Has(ScriptLine line)
    {
        var count = new ScriptedPlayer().Count(line.Value(0));
        return count >= (line.Count > 1 ? line.Amount(1) : 1) ? [] : throw new ScriptFailure($"he has {count}");
    }

    /// <summary>quest NAME: it is done.</summary>
    private static IEnumerable<bool> IsQuestDone(ScriptLine line) =>
        new ScriptedPlayer().HasDone(line.Value(0)) ? [] : throw new ScriptFailure("it isn't done");

    /// <summary>"Chest*" means the nearest one that can still be used.</summary>
    private static SceneObject Find(ScriptLine line, ScriptedPlayer player) =>
        (line.Value(0).EndsWith('*') ? player.FindUsable(line.Value(0)[..^1]) : SceneQuery.Find(line.Value(0))) is { ActiveInHierarchy: true } found
            ? found
            : throw new ScriptFailure("there is no such thing to see");
}
