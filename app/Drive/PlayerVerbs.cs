using System.Numerics;
using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.UI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Drive;

/// <summary>A player's eyes and hands: these verbs look where things are, but do everything through keys and touches.</summary>
internal static class PlayerVerbs
{
    // In seconds. A whole batch takes several times as long as one piece.
    private const float LONGEST_CRAFT = 3600;

    private static (string? First, string? Second) s_weapons;

    public static void Add(ScriptRunner runner)
    {
        runner.Add("walk", line => ScriptedPlayer.Await(Walk, line));
        runner.Add("use", line => ScriptedPlayer.Await(Use, line));
        runner.Add("fight", line => ScriptedPlayer.Await(Fight, line));
        runner.Add("dodge", line => ScriptedPlayer.Await(Dodge, line));
        runner.Add("go", line => ScriptedPlayer.Await(Go, line));
        runner.Add("gun", line => ScriptedPlayer.Await(ScriptedGunner.Shoot, line));
        runner.Add("beginner", BecomeBeginner);
        runner.Add("has", line => ScriptedPlayer.Await(Has, line));
        runner.Add("armed", line => ScriptedPlayer.Await(IsArmedAsBefore, line));
        runner.Add("energy", line => ScriptedPlayer.Await(HasEnergy, line));
        runner.Add("quest", line => ScriptedPlayer.Await(IsQuestDone, line));
        runner.Add("choose", Choose);
        runner.Add("make", Make);
        runner.Add("wear", Wear);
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
        var hasBegun = false;
        for (var tries = 0; tries < 4 && !hasBegun; tries++)
        {
            // The game refuses to let the player use things while enemies chase him, so he fights before the next try.
            foreach (var _ in ScriptRunner.Frames(tries > 0 ? 20 : 0))
            {
                if (player.IsDead || player.FindEnemy(20) is not { } enemy) break;
                player.Fight(enemy);
                yield return true;
            }
            player.LetGo();
            foreach (var _ in player.WalkTo(() => ScriptedPlayer.PlaceToUse(target), () => player.IsOffered(target))) yield return true;
            // A person needs a moment between seeing the button and pressing it.
            foreach (var _ in ScriptRunner.Frames(0.25f)) yield return true;
            InputFeed.SetKey(Key.E, true);
            foreach (var _ in ScriptRunner.Frames(line.Count > 1 ? line.Amount(1) : 5))
            {
                yield return true;
                hasBegun |= player.IsUsing;
                if (line.Count == 1 && hasBegun && !player.IsUsing) break;
            }
            InputFeed.SetKey(Key.E, false);
            yield return true;
            if (line.Count > 1) break;
        }
    }

    /// <summary>
    /// fight SECONDS [WITHIN]: strikes at whoever is near until nobody is left; steps back
    /// to load and out of marks on the ground, and takes a bandage in time.
    /// </summary>
    private static IEnumerable<bool> Fight(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        var within = line.Count > 1 ? line.Amount(1) : 10;
        var left = line.Amount(0);
        for (; left > 0 && !player.IsDead && player.FindEnemy(within) is { } enemy; left -= ScriptRunner.FrameTime)
        {
            player.Fight(enemy);
            yield return true;
        }
        player.LetGo();
        yield return true;
        if (player.IsDead) throw new ScriptFailure("the player died");
        // Not by looking once more: his last step may have brought the next enemy within reach.
        if (left <= 0) throw new ScriptFailure("somebody is left");
    }

    /// <summary>dodge SECONDS: strikes at nobody, but steps out of marks on the ground and away from whoever comes near.</summary>
    private static IEnumerable<bool> Dodge(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        foreach (var _ in ScriptRunner.Frames(line.Amount(0)))
        {
            if (player.FindEnemy(20) is { } enemy) player.Evade(enemy);
            yield return true;
        }
        player.LetGo();
        yield return true;
    }

    /// <summary>go X Z: as walk, but fights whoever comes near.</summary>
    private static IEnumerable<bool> Go(ScriptLine line)
    {
        const float TooNear = 9;
        var player = new ScriptedPlayer();
        var point = new Vector3(line.Amount(0), player.Position.Y, line.Amount(1));
        for (var left = 180f; !player.IsWithin(point, 0.6f); left -= ScriptRunner.FrameTime)
        {
            if (player.IsDead || left < 0) break;
            if (player.FindEnemy(TooNear) is { } enemy) player.Fight(enemy);
            else player.StepTo(point);
            yield return true;
        }
        player.LetGo();
        yield return true;
        if (!player.IsWithin(point, 0.6f)) throw new ScriptFailure(player.IsDead ? "the player died" : "he doesn't get there");
    }

    /// <summary>beginner SHARE: from here on he plays as most people do at first, and steps out of that share of marks.</summary>
    private static IEnumerable<bool> BecomeBeginner(ScriptLine line)
    {
        (ScriptedPlayer.IsBeginner, ScriptedPlayer.StepsOutOf) = (true, line.Amount(0));
        return [];
    }

    /// <summary>has ITEM [COUNT], has no ITEM: on him or in the bag.</summary>
    private static IEnumerable<bool> Has(ScriptLine line)
    {
        var isNo = line.Value(0) == "no";
        var count = new ScriptedPlayer().Count(line.Value(isNo ? 1 : 0));
        var isSo = isNo ? count == 0 : count >= (line.Count > 1 ? line.Amount(1) : 1);
        return isSo ? [] : throw new ScriptFailure($"he has {count}");
    }

    /// <summary>
    /// armed: notes the player's two weapons. The next time each must be where it was; a hand that was empty may hold something by then.
    /// </summary>
    private static IEnumerable<bool> IsArmedAsBefore(ScriptLine line)
    {
        var (before, now) = (s_weapons, new ScriptedPlayer().Weapons);
        s_weapons = now;
        return (before.First ?? now.First, before.Second ?? now.Second) == now ? [] : throw new ScriptFailure($"he had {before}, and has {now}");
    }

    /// <summary>energy MIN MAX: how much he has left for travelling.</summary>
    private static IEnumerable<bool> HasEnergy(ScriptLine line)
    {
        var energy = new ScriptedPlayer().Energy;
        return energy >= line.Amount(0) && energy <= line.Amount(1) ? [] : throw new ScriptFailure($"he has {energy}");
    }

    /// <summary>quest NAME: fails unless the player has completed this quest.</summary>
    private static IEnumerable<bool> IsQuestDone(ScriptLine line) =>
        new ScriptedPlayer().HasDone(line.Value(0)) ? [] : throw new ScriptFailure("it isn't done");

    /// <summary>choose ITEM: at the open bench, what is to be made.</summary>
    private static IEnumerable<bool> Choose(ScriptLine line) =>
        GameVerbs.Touch(Rect(Scenes.FindAll<RecipeButton>().Find(b => b.recipeId == line.Value(0) + "Recipe")), 1);

    /// <summary>make ITEM: at the open bench, from choosing it to taking it.</summary>
    private static IEnumerable<bool> Make(ScriptLine line)
    {
        foreach (var _ in Choose(line).Concat(ScriptRunner.Frames(0.4f))) yield return true;
        if (SceneQuery.Find("StartCraft")?.GetComponent<Button>() is not { IsActiveAndEnabled: true, IsInteractable: true } start)
        {
            throw new ScriptFailure("he lacks something for it");
        }
        foreach (var _ in GameVerbs.Touch(start.Rect, 1)) yield return true;
        foreach (var _ in ScriptRunner.Frames(LONGEST_CRAFT).TakeWhile(_ => !CanTake())) yield return true;
        if (!CanTake()) throw new ScriptFailure("the bench never finishes");
        foreach (var _ in ScriptRunner.Frames(0.4f)) yield return true;
        foreach (var _ in GameVerbs.Touch(Rect(SceneQuery.Find("Take")?.Transform), 1)) yield return true;
        foreach (var _ in ScriptRunner.Frames(0.4f)) yield return true;
    }

    private static bool CanTake() => SceneQuery.FindActive("Take") != null;

    /// <summary>wear ITEM...: a double tap in the open bag on the first of these that is there.</summary>
    private static IEnumerable<bool> Wear(ScriptLine line)
    {
        var cells = Scenes.FindAll<InventoryCellView>();
        return GameVerbs.Touch(Rect(line.Words[1..].Select(item => cells.Find(c => c.itemView?.item?.id == item)).FirstOrDefault(c => c != null)), 2);
    }

    private static RectTransform Rect(Component? seen) =>
        seen?.Transform as RectTransform ?? throw new ScriptFailure("there is no such thing to see");

    /// <summary>"Chest*" means the nearest one that can still be used.</summary>
    private static SceneObject Find(ScriptLine line, ScriptedPlayer player) =>
        (line.Value(0).EndsWith('*') ? player.FindUsable(line.Value(0)[..^1]) : SceneQuery.Find(line.Value(0))) is { ActiveInHierarchy: true } found
            ? found
            : throw new ScriptFailure("there is no such thing to see");
}
