using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Drive;

/// <summary>
/// Plays a script against the running game, one step of <see cref="Steps"/> a frame. Every frame of a script lasts
/// the same time, so the same script gives the same run on any machine.
/// </summary>
/// <param name="isLive">Each line is answered, and one that fails doesn't end the script.</param>
public sealed class ScriptRunner(IEnumerable<ScriptLine> lines, ScriptHost host, bool isLive = false)
{
    // On a busy machine, answers take several times as long.
    private const int Patience = 4;

    private readonly LogRecord m_log = new();
    private readonly Dictionary<string, Func<ScriptLine, IEnumerable<bool>>> m_verbs = [];

    /// <summary>Seconds. Most players see 60 frames a second, but the game must also be right on slow machines and on fast screens.</summary>
    public static float FrameTime { get; set; } = 1 / 60f;

    /// <summary>What went wrong, in words for whoever wrote the script.</summary>
    public string? Failure { get; private set; }

    /// <summary>As fast as the machine allows, drawing only for pictures.</summary>
    public bool IsFast { get; private set; } = true;

    /// <summary>The line behind the one that asked for a restart, or 0.</summary>
    public int RestartFrom { get; private set; }

    /// <summary>That start comes after a power cut: nothing may be put in order before it.</summary>
    public bool IsPowerCut { get; private set; }

    /// <summary>Files below the player's folder that are to be damaged before the next start, and how.</summary>
    public (string Files, string How)? Spoilt { get; private set; }

    /// <summary>Teaches the runner a verb; each step of its answer is one frame.</summary>
    public void Add(string verb, Func<ScriptLine, IEnumerable<bool>> run) => m_verbs.Add(verb, run);

    /// <summary>Moves on by one frame a step; the script has ended when the steps have.</summary>
    public IEnumerable<bool> Steps()
    {
        AddVerbs();
        if (!isLive)
        {
            foreach (var line in lines) VerbOf(line);
        }
        foreach (var line in lines)
        {
            IEnumerator<bool>? steps = null;
            string? failure = null;
            while (true)
            {
                try
                {
                    steps ??= VerbOf(line)(line).GetEnumerator();
                    if (!steps.MoveNext()) break;
                }
                catch (Exception e) when (e is ScriptFailure || (e is ScriptException && isLive))
                {
                    failure = e.Message;
                    break;
                }
                Film(line);
                yield return true;
            }
            if (isLive)
            {
                Console.WriteLine(failure == null ? "ok" : "FAILED: " + failure);
            }
            else if (failure != null)
            {
                Fail(line, failure);
                // The picture shows what was on the screen when the line failed.
                host.RequestPicture($"failed-line-{line.Number}.png");
                yield return true;
                yield break;
            }
            if (RestartFrom > 0 || m_quit) yield break;
        }
    }

    private Func<ScriptLine, IEnumerable<bool>> VerbOf(ScriptLine line) =>
        m_verbs.GetValueOrDefault(line.Verb) ?? throw new ScriptException(line, "nobody knows this verb");

    private bool m_quit;
    private int m_filmEvery;
    private int m_filmedFrames;

    /// <summary>film SECONDS: a picture every so often, whatever the lines do meanwhile.</summary>
    private void Film(ScriptLine line)
    {
        if (m_filmEvery > 0 && ++m_filmedFrames % m_filmEvery == 0)
            host.RequestPicture($"film-{m_filmedFrames / m_filmEvery:0000}-line-{line.Number}.png");
    }

    private void AddVerbs()
    {
        Add("seed", _ => []);
        Add("fps", _ => []);
        Add("scene", _ => []);
        Add("hubstart", _ => isLive ? throw new ScriptFailure("the game runs already: start it with QUARRY_HUB_START=veteran ./drive -") : []);
        Add("link", _ => []);
        Add("program", _ => []);
        Add("portrait", _ => Do(() => Screen.Orientation = ScreenOrientation.Portrait));
        Add("fast", _ => Do(() => IsFast = true));
        Add("drawn", _ => Do(() => IsFast = false));
        Add("clock", line => Do(() => Time.ShiftUtc(TimeSpan.FromSeconds(line.Amount(0)))));
        Add("film", line => Do(() => m_filmEvery = (int)(line.Amount(0) / FrameTime)));
        Add("try", Try);
        Add("wait", line => Frames(line.Amount(0)));
        Add("until", Until);
        Add("expect", Expect);
        Add("key", line => Key(line));
        Add("type", line => Do(() => InputFeed.Type(line.Value(0))));
        Add("tap", line => Drag(At(line, 0), At(line, 0), 0.05f));
        Add("hold", line => Drag(At(line, 0), At(line, 0), line.Amount(2)));
        Add("drag", line => Drag(At(line, 0), At(line, 2), line.Amount(4)));
        Add("point", line => Do(() => InputFeed.MovePointer(At(line, 0))));
        Add("touch", line => Do(() => InputFeed.Touch((int)line.Amount(0), At(line, 1))));
        Add("lift", line => Do(() => InputFeed.Lift((int)line.Amount(0))));
        Add("stick", line => Do(() => InputFeed.MoveStick(At(line, 0))));
        Add("scroll", line => Do(() => InputFeed.Scroll(line.Amount(0))));
        Add("shot", Shot);
        Add("print", Print);
        Add("measure", _ => Measure());
        Add("restart", line => Do(() =>
        {
            RestartFrom = line.Number + 1;
            if (line.Count > 0) Spoilt = (line.Value(0), line.Value(1));
        }));
        Add("crash", line => Do(() => (RestartFrom, IsPowerCut) = (line.Number + 1, true)));
        Add("quit", _ => Do(() => m_quit = true));
    }

    /// <summary>try LINE: does the line if that is possible now; if it fails, the script goes on.</summary>
    private IEnumerable<bool> Try(ScriptLine line)
    {
        var tried = line with { Words = line.Words[1..] };
        IEnumerator<bool>? steps = null;
        while (MovesOn()) yield return true;

        bool MovesOn()
        {
            try
            {
                return (steps ??= VerbOf(tried)(tried).GetEnumerator()).MoveNext();
            }
            catch (ScriptFailure e)
            {
                Console.WriteLine($"line {line.Number}: {e.Message}");
                return false;
            }
        }
    }

    private static IEnumerable<bool> Do(Action action)
    {
        action();
        yield return true;
    }

    public static IEnumerable<bool> Frames(float seconds)
    {
        for (var left = (int)MathF.Round(seconds / FrameTime); left > 0; left--) yield return true;
    }

    private static Vector2 At(ScriptLine line, int index) => new(line.Amount(index), line.Amount(index + 1));

    private static IEnumerable<bool> Key(ScriptLine line)
    {
        // "W+D" presses both; "down" and "up" instead of a time leave other steps between.
        var keys = line.Value(0).Split('+').Select(Find).ToArray();
        if (line.Count > 1 && line.Value(1) is ("down" or "up"))
        {
            foreach (var key in keys) InputFeed.SetKey(key, line.Value(1) == "down");
            yield break;
        }
        foreach (var key in keys) InputFeed.SetKey(key, true);
        foreach (var _ in Frames(line.Count > 1 ? line.Amount(1) : 0.05f)) yield return true;
        foreach (var key in keys) InputFeed.SetKey(key, false);
        yield return true;

        Key Find(string name)
        {
            if (char.IsAsciiDigit(name[0])) name = "D" + name;
            return Enum.TryParse<Key>(name, ignoreCase: true, out var key) ? key : throw new ScriptException(line, "no such key");
        }
    }

    private static IEnumerable<bool> Drag(Vector2 from, Vector2 to, float seconds)
    {
        var frames = Math.Max(1, (int)MathF.Round(seconds / FrameTime));
        for (var i = 0; i <= frames; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / frames);
            InputFeed.MovePointer(at);
            InputFeed.Touch(0, at);
            yield return true;
        }
        InputFeed.Lift(0);
        yield return true;
    }

    private IEnumerable<bool> Until(ScriptLine line)
    {
        Func<bool> test = line.Value(0) switch
        {
            "log" => () => m_log.Advance(line.Value(1)),
            "object" => () => SceneQuery.FindActive(line.Value(1)) != null,
            "window" => () => host.IsWindowOpen(line.Value(1)),
            "text" => () => SceneQuery.IsTextShown(line.Value(1)),
            _ => throw new ScriptException(line, "can wait for log, text, window or object"),
        };
        // Servers and other threads need real time, so a fast script waits until that has passed as well.
        var (start, left) = (Stopwatch.GetTimestamp(), line.Amount(2));
        while (!test())
        {
            if (left <= 0)
            {
                if (Stopwatch.GetElapsedTime(start).TotalSeconds > line.Amount(2) * Patience) throw new ScriptFailure("it didn't come in time");
                Thread.Sleep(TimeSpan.FromSeconds(FrameTime));
            }
            left -= FrameTime;
            yield return true;
        }
    }

    /// <summary>
    /// Marks everything logged so far as seen, up to the last line with this text. Later lines of the script wait for new events.
    /// </summary>
    public void PassLog(string text) => m_log.Pass(text);

    private IEnumerable<bool> Expect(ScriptLine line)
    {
        var holds = line.Words[1..] switch
        {
            ["log", var text] => m_log.Contains(text),
            ["no", "log", var text] => !m_log.Contains(text),
            ["no", "errors"] => m_log.FirstError is { } error ? throw new ScriptFailure("an error was logged: " + error) : true,
            ["object", var path] => SceneQuery.FindActive(path) != null,
            ["no", "object", var path] => SceneQuery.FindActive(path) == null,
            ["at", var path, _, _, _] => IsAt(SceneQuery.Find(path), new Vector2(line.Amount(2), line.Amount(3)), line.Amount(4)),
            _ => throw new ScriptException(line, "can expect log, no log, object, no object, no errors, at OBJECT X Z WITHIN"),
        };
        return holds ? [] : throw new ScriptFailure("it isn't so");
    }

    private static bool IsAt(SceneObject? target, Vector2 place, float within)
    {
        if (target == null) throw new ScriptFailure("no such object");
        var position = target.Transform.Position;
        var distance = Vector2.Distance(new Vector2(position.X, position.Z), place);
        return distance <= within ? true : throw new ScriptFailure($"it stands at {position.X:0.0#} {position.Z:0.0#}");
    }

    private IEnumerable<bool> Shot(ScriptLine line)
    {
        var name = line.Value(0);
        if (name.AsSpan().IndexOfAny(['/', '\\']) >= 0) throw new ScriptException(line, "a picture's name has no folders");
        host.RequestPicture(name + ".png");
        yield return true;
    }

    private IEnumerable<bool> Print(ScriptLine line)
    {
        switch (line.Words[1..])
        {
            case ["drawing"]:
                Console.WriteLine($"{Gpu.Current.DrawCalls} draw calls, {Gpu.Current.Triangles} triangles");
                break;
            case ["windows"]:
                host.PrintWindows();
                break;
            case ["objects"]:
                SceneQuery.PrintTree(null);
                break;
            case ["objects", var path]:
                SceneQuery.PrintTree(SceneQuery.Find(path) ?? throw new ScriptFailure("no such object"));
                break;
            case ["fields", var path]:
                SceneQuery.PrintFields(SceneQuery.Find(path) ?? throw new ScriptFailure("no such object"));
                break;
            default:
                throw new ScriptException(line, "can print drawing, windows, objects or fields");
        }
        return [];
    }

    /// <summary>measure: processor time of a drawn frame here, and the memory of the process.</summary>
    private IEnumerable<bool> Measure()
    {
        const int Count = 20;
        var wasFast = IsFast;
        IsFast = false;
        // From this frame on the game is drawn. Players had their memory tidied up while the place was loaded.
        yield return true;
        Assets.TidyUp();
        var best = double.MaxValue;
        // Takes the best of four rounds: other programs can only make a round slower, and so do the first frames.
        for (var round = 0; round < 4; round++)
        {
            var start = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Count; i++) yield return true;
            best = Math.Min(best, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / Count);
        }
        IsFast = wasFast;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"A frame takes {best:0.0} ms, the game {Environment.WorkingSet / 1e6:0} MB"));
    }

    private void Fail(ScriptLine line, string reason)
    {
        var log = string.Concat(m_log.Last(20).Select(l => $"  {l}\n"));
        Failure = $"The last lines of the log:\n{log}FAILED line {line.Number}: {line.Text}\n  {reason}";
    }
}

/// <summary>A line that was understood and doesn't hold.</summary>
public sealed class ScriptFailure(string reason) : Exception(reason);

/// <summary>What a script needs of the program around it.</summary>
public abstract class ScriptHost
{
    /// <summary>Writes what the next drawn frame shows into the folder for pictures.</summary>
    public abstract void RequestPicture(string fileName);

    public abstract bool IsWindowOpen(string name);

    public abstract void PrintWindows();
}
