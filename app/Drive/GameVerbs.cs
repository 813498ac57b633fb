using System.Net;
using System.Net.Sockets;
using AV.Q4.Client.Core.UI;
using AV.Q4.Client.Core;
using AV.Q4.Client;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Cutscene;
using AV.Q4.Client.Content;
using AV.Q4.Client.Settings;
using AV.Q4.Client.Signals;
using AV.Q4.Client.Traveling;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Combat;
using AV.Q4.Shared.Core.Combat;
using AV.Q4.Shared.Core.Location;
using Keel.UI;
using KeelDI;
using Quarry.App.Pages;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;
using Quarry.Engine.Net;
using Quarry.Engine.Ui;

namespace Quarry.App.Drive;

/// <summary>What scripts can do to the game itself, beyond its input.</summary>
internal static class GameVerbs
{
    private const string HostEnding = ".quarry.test";

    // For hosts that are switched off: the first takes connections and never answers, the second refuses them.
    private static TcpListener? s_silence;
    private static readonly Uri s_nowhere = new("http://127.0.0.1:1");

    private static readonly Dictionary<string, Uri> s_switchedOff = [];

    private static int s_lastHealth;

    private static readonly Dictionary<string, int> s_blows = [];

    private static int s_falls;

    private static IReadOnlyPlayerState? s_struck;

    private static Dictionary<string, int>? s_counts;

    private static bool s_showsOpening;

    private static VideoPlayerPanel? s_skipped;

    public static void Add(ScriptRunner runner)
    {
        runner.Add("travel", line => Travel(line, runner));
        runner.Add("host", SwitchHost);
        runner.Add("kill", KillBrowser);
        runner.Add("press", Press);
        runner.Add("stand", Stand);
        runner.Add("lost", ExpectLoss);
        runner.Add("blows", line => ScriptedPlayer.Await(PrintBlows, line));
        runner.Add("wound", Wound);
        runner.Add("give", Give);
        runner.Add("steady", ExpectNoGrowth);
        runner.Add("pass", Pass);
        runner.Add("open", Open);
        runner.Add("say", Say);
        runner.Add("pause", Pause);
        runner.Add("away", LookAway);
        runner.Add("event", WaitForEvent);
        runner.Add("tutorial", SetTutorial);
        runner.Add("shaders", TraceShaders);
        runner.Add("cutscene", PlayCutscene);
        runner.Add("opening", _ => { s_showsOpening = true; return []; });
        Scenes.ActiveChanged += _ => SkipOpening();
    }

    /// <summary>New players see a film first. Most scripts are about what comes after it.</summary>
    private static void SkipOpening()
    {
        if (s_showsOpening || s_skipped.IsAlive() || Scenes.FindAll<VideoPlayerPanel>(includeInactive: true).FirstOrDefault() is not { } panel)
            return;
        s_skipped = panel;
        panel.WindowOpened += panel.CloseNow;
    }

    public static IEnumerable<IWindow> Windows() => Scenes.FindAll<IWindow>(includeInactive: true);

    private static IEnumerable<bool> TraceShaders(ScriptLine line)
    {
        // The highest quality uses every shader that the lower ones use, too.
        Preferences.Set(SettingsController.QUALITY_KEY, Quality.Level = Quality.Levels.Count - 1);
        Scenes.Find<ShaderWarmupManager>()?.Trace(Path.Combine("content", "Shaders"));
        return [];
    }

    /// <summary>cutscene NAME</summary>
    private static IEnumerable<bool> PlayCutscene(ScriptLine line)
    {
        var cutscene = SceneQuery.Find(line.Value(0))?.GetComponentInChildren<CutsceneBehaviour>(includeInactive: true);
        if (cutscene == null) throw new ScriptFailure("there is no such cutscene");
        cutscene.PlayDebug();
        return [];
    }

    /// <summary>travel PLACE [easy|normal|hard]</summary>
    private static IEnumerable<bool> Travel(ScriptLine line, ScriptRunner runner)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        var location = game.Locations.GetConfig(line.Value(0)) ?? throw new ScriptException(line, "there is no such place");
        if (line.Count > 1 && !game.Rules.TrySetDifficult(location.serverId, Enum.Parse<LocationDifficultType>(line.Value(1), ignoreCase: true)))
        {
            game.Object.Destroy();
            throw new ScriptFailure("he hasn't passed the difficulty before it");
        }
        var travel = game.Travels.TryTravelToLocationAsync(location.id, StartPosMarker.MAIN);
        game.Object.Destroy();
        for (var left = 90f; !travel.IsCompleted; left -= ScriptRunner.FrameTime)
        {
            if (left < 0) throw new ScriptFailure("the travel never ends");
            yield return true;
        }
        if (!travel.Result) throw new ScriptFailure("the travel was refused or failed");
        runner.PassLog("Teleported to");
    }

    /// <summary>steady: counts what must not grow; from the second time on it may only have shrunk.</summary>
    private static IEnumerable<bool> ExpectNoGrowth(ScriptLine line)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        var (state, combat, signals, sprites) = (game.Rules.gameState, game.Combat, (SignalBus)game.Signals, game.Sprites);
        game.Object.Destroy();
        yield return true;
        var counts = SteadyCounts.Take(state, combat, signals);
        var grown = counts.Where(c => s_counts != null && c.Value > s_counts[c.Key])
            .Select(c => $"{c.Key}: {s_counts![c.Key]}, now {c.Value}").ToList();
        if (grown.Count > 0)
        {
            // Usually it is pictures that weren't released, so the log lists those that are loaded.
            sprites.DumpSprites();
            throw new ScriptFailure(string.Join("; ", grown));
        }
        s_counts ??= counts;
    }

    /// <summary>stand X Z: puts the player there, on whatever ground there is.</summary>
    private static IEnumerable<bool> Stand(ScriptLine line)
    {
        var player = Scenes.Find<PlayerMovementController>() ?? throw new ScriptFailure("there is no player");
        var wanted = new System.Numerics.Vector3(line.Amount(0), player.Transform.Position.Y, line.Amount(1));
        if (!Navigation.Sample(wanted, 3, out var place)) throw new ScriptFailure("nobody can stand there");
        player.TeleportTo(place, 0);
        yield return true;
    }

    /// <summary>lost MIN MAX: how much health the player lost since the last such line. Without numbers it only begins to count.</summary>
    private static IEnumerable<bool> ExpectLoss(ScriptLine line)
    {
        var health = (Scenes.Find<PlayerCombatCharacter>() ?? throw new ScriptFailure("there is no player")).health.health;
        var lost = s_lastHealth - health;
        s_lastHealth = health;
        if (line.Count == 0 || (lost >= line.Amount(0) && lost <= line.Amount(1))) return [];
        throw new ScriptFailure($"he lost {lost} and has {health}");
    }

    /// <summary>wound NAME HEALTH: an enemy, or the player, has so much left.</summary>
    private static IEnumerable<bool> Wound(ScriptLine line)
    {
        var fighter = SceneQuery.Find(line.Value(0))?.GetComponent<BaseCombatCharacter>() ?? throw new ScriptFailure("nobody of that name fights");
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        game.Rules.PerformDamage(fighter, fighter.health.health - line.Amount(1));
        game.Object.Destroy();
        return [];
    }

    /// <summary>blows NAME: prints what blows took since the last such line, healed or not, by whom, and how often he fell.</summary>
    private static IEnumerable<bool> PrintBlows(ScriptLine line)
    {
        var player = new ScriptedPlayer();
        var state = player.State;
        if (s_struck != state) state.DamageReceived += NoteBlow;
        s_struck = state;
        if (line.Count > 0)
        {
            var left = player.FindEnemy(30) is { } enemy ? $"; {enemy.attributes.characterId} has {enemy.health.health}" : "";
            Console.WriteLine($"{line.Value(0)}: lost {s_blows.Values.Sum()}, fell {s_falls} times "
                + $"({string.Join(", ", s_blows.Select(b => $"{b.Key} {b.Value}"))}){left}");
        }
        s_blows.Clear();
        s_falls = 0;
        yield return true;
    }

    private static void NoteBlow(AttackInfo blow)
    {
        var by = (blow.attacker as ICombatCharacter)?.attributes.characterId ?? "something";
        s_blows[by] = s_blows.GetValueOrDefault(by) + blow.healthDelta;
        if (blow.healthDelta > 0 && s_struck!.health == 0) s_falls++;
    }

    /// <summary>say TEXT: lets the player say something.</summary>
    private static IEnumerable<bool> Say(ScriptLine line)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        game.Bubbles.ShowPlayerSpeechBubble(new SpeechBubbleSettings(4, line.Value(0)));
        game.Object.Destroy();
        yield return true;
    }

    /// <summary>tutorial STEP: as if the player had come that far; COMPLETE for a game without it.</summary>
    private static IEnumerable<bool> SetTutorial(ScriptLine line)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        game.Rules.SetTutorialStep(Enum.Parse<TutorialStepType>(line.Value(0)));
        game.Object.Destroy();
        yield return true;
    }

    /// <summary>open WINDOW: at once, by its object's name.</summary>
    private static IEnumerable<bool> Open(ScriptLine line)
    {
        (Windows().FirstOrDefault(w => ((Component)w).Object.Name == line.Value(0)) ?? throw new ScriptFailure("there is no such window")).OpenNow();
        yield return true;
    }

    /// <summary>pass: counts this place as passed, which opens the way to the next one.</summary>
    private static IEnumerable<bool> Pass(ScriptLine line)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        var isPassed = game.Rules.TrySetMaxPassedLevel();
        game.Object.Destroy();
        return isPassed ? [] : throw new ScriptFailure("the place can't be passed");
    }

    /// <summary>give ITEM [COUNT]</summary>
    private static IEnumerable<bool> Give(ScriptLine line)
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        var item = game.Items.GetConfig(line.Value(0)) ?? throw new ScriptException(line, "there is no such item");
        var isTaken = game.Rules.TryReceiveItem(item, line.Count > 1 ? (int)line.Amount(1) : 1, ItemGatheringType.DEFAULT_ITEM);
        game.Object.Destroy();
        return isTaken ? [] : throw new ScriptFailure("the player has no room for it");
    }

    /// <summary>pause SECONDS: as if the window was minimised for so long.</summary>
    private static IEnumerable<bool> Pause(ScriptLine line)
    {
        GameLoop.SetPaused(true);
        for (var left = line.Amount(0); left > 0; left -= ScriptRunner.FrameTime) yield return true;
        GameLoop.SetPaused(false);
    }

    /// <summary>away SECONDS: as if another window had the focus for so long.</summary>
    private static IEnumerable<bool> LookAway(ScriptLine line)
    {
        GameLoop.SetFocused(false);
        for (var left = line.Amount(0); left > 0; left -= ScriptRunner.FrameTime) yield return true;
        GameLoop.SetFocused(true);
    }

    /// <summary>event NAME SECONDS: waits until the analytics server has one of that name.</summary>
    private static IEnumerable<bool> WaitForEvent(ScriptLine line)
    {
        var log = Path.Combine(Application.DataPath, "Servers", "events.log");
        for (var left = line.Amount(1); left > 0; left -= ScriptRunner.FrameTime)
        {
            if (File.Exists(log) && File.ReadAllText(log).Contains($"\"name\":\"{line.Value(0)}\"")) yield break;
            yield return true;
        }
        throw new ScriptFailure("the server hasn't got it");
    }

    /// <summary>host NAME off|silent|on: refuses, takes requests and never answers them, or works again.</summary>
    private static IEnumerable<bool> SwitchHost(ScriptLine line)
    {
        var name = line.Value(0);
        foreach (var host in name.EndsWith('*') ? HostMap.Hosts.Where(h => h.StartsWith(name[..^1], StringComparison.Ordinal))
            .ToList() : [name + HostEnding])
        {
            if (line.Value(1) == "on" && s_switchedOff.Remove(host, out var known)) HostMap.Set(host, known);
            if (line.Value(1) is "off" or "silent")
            {
                s_switchedOff.TryAdd(host, HostMap.Resolve(new Uri("https://" + host)).Uri);
                HostMap.Set(host, line.Value(1) == "off" ? s_nowhere : FindSilence());
            }
        }
        yield return true;
    }

    /// <summary>kill browser: the one that draws pages is gone from one moment to the next.</summary>
    private static IEnumerable<bool> KillBrowser(ScriptLine line)
    {
        Browser.Kill();
        yield return true;
    }

    /// <summary>An address that accepts connections and never answers.</summary>
    private static Uri FindSilence()
    {
        if (s_silence == null) (s_silence = new TcpListener(IPAddress.Loopback, 0)).Start();
        return HostMap.Silence = new Uri("http://" + s_silence.LocalEndpoint);
    }

    /// <summary>press NAME [TIMES]: touches the middle of a button, found by its object's name or path, or by its text.</summary>
    private static IEnumerable<bool> Press(ScriptLine line)
    {
        var target = SceneQuery.FindActive(line.Value(0)) ?? FindByText(line.Value(0));
        return target?.Transform is RectTransform rect
            ? Touch(rect, line.Count > 1 ? (int)line.Amount(1) : 1)
            : throw new ScriptFailure("there is no such button to see");
    }

    public static IEnumerable<bool> Touch(RectTransform rect, int times)
    {
        var middle = new System.Numerics.Vector2(rect.Position.X, rect.Position.Y) + rect.Rect.Center;
        for (; times > 0; times--)
        {
            foreach (var _ in HubVerbs.WaitWhileBusy()) yield return true;
            var wasFree = !HubVerbs.IsBusy;
            foreach (var _ in ScriptRunner.Frames(0.067f))
            {
                InputFeed.MovePointer(middle);
                InputFeed.Touch(0, middle);
                yield return true;
            }
            // While the finger was down, the hub covered its buttons to wait for its server. The press is lost and must be repeated.
            if (wasFree && HubVerbs.IsBusy && rect.Object.GetComponent<Button>() != null) times++;
            InputFeed.Lift(0);
            yield return true;
        }
    }

    private static SceneObject? FindByText(string text)
    {
        var buttons = Scenes.FindAll<Button>().FindAll(b => b.Object.GetComponentInChildren<Label>()?.Text == text);
        // A closed window may keep its buttons where nobody can touch them.
        if (buttons.Count > 1) buttons = buttons.FindAll(b => b.IsReachable);
        if (buttons.Count < 2) return buttons.FirstOrDefault()?.Object;
        throw new ScriptFailure($"several buttons say that: {string.Join(", ", buttons.Select(b => b.Object.Path))}");
    }
}

/// <summary>The services that scripts use.</summary>
internal sealed class GameAccess : KeelBehaviour
{
    [Dependency] public ITravelMediator Travels { get; private set; } = null!;

    [Dependency] public IServerApi Rules { get; private set; } = null!;

    [Dependency] public ICombat Combat { get; private set; } = null!;

    [Dependency] public IConfigStorage<LocationConfig> Locations { get; private set; } = null!;

    [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;

    [Dependency] public IConfigStorage<QuestConfig> Quests { get; private set; } = null!;

    [Dependency] public ISpeechBubblePresenter Bubbles { get; private set; } = null!;

    [Dependency] public ISignalBus Signals { get; private set; } = null!;

    [Dependency] public SpriteLoader Sprites { get; private set; } = null!;
}
