using Quarry.App.Drive;

namespace Quarry.App;

/// <summary>What the command line asks for.</summary>
internal sealed class Options
{
    /// <summary>Tells the script around this program to start it again, behind the line that asked for it.</summary>
    public const int RestartCode = 75;

    public string? DataPath { get; private set; }

    public string PicturePath { get; private set; } = Path.Combine("artifacts", "shots");

    /// <summary>Whether a script's "look" takes pictures only of what has a fault.</summary>
    public bool SparesPictures { get; private set; }

    public string? Scene { get; private set; }

    /// <summary>The hub alone, without the game: "hub", or "test" for testers of it.</summary>
    public string? Program { get; private set; }

    /// <summary>An invitation or another link that opens the game. The system passes it as an argument without an option name.</summary>
    public string? Link { get; private set; }

    public IEnumerable<ScriptLine>? Script { get; private set; }

    /// <summary>The seed of a script's random numbers; null for other ones in each run.</summary>
    public int? Seed { get; private set; }

    /// <summary>How many frames of a script make a second; null for as many as most players see.</summary>
    public int? FramesPerSecond { get; private set; }

    /// <summary>Where a script's run is written down, to compare it with another one.</summary>
    public string? TracePath { get; private set; }

    /// <summary>Lines come one by one while the game runs; a mistake doesn't end it.</summary>
    public bool IsLive { get; private set; }

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public static Options Parse(string[] args)
    {
        var options = new Options();
        var (file, from) = ("", 1);
        for (var i = 0; i < args.Length; i++)
        {
            var name = args[i];
            if (name.Contains("://") && Uri.TryCreate(name, UriKind.Absolute, out _))
            {
                options.Link = name;
                continue;
            }
            var value = args.ElementAtOrDefault(++i) ?? throw new ArgumentException($"{name} needs a value.");
            switch (name)
            {
                case "--data":
                    options.DataPath = value;
                    break;
                case "--out":
                    options.PicturePath = value;
                    break;
                case "--look":
                    options.SparesPictures = value == "faults" ? true : throw new ArgumentException("--look can only be faults.");
                    break;
                case "--scene":
                    options.Scene = "Scenes/Probe/" + value;
                    break;
                case "--program":
                    options.Program = CheckProgram(value);
                    break;
                case "--drive":
                    file = value;
                    break;
                case "--seed":
                    options.Seed = int.Parse(value);
                    break;
                case "--fps":
                    options.FramesPerSecond = int.Parse(value);
                    break;
                case "--trace":
                    options.TracePath = value;
                    break;
                case "--from":
                    from = int.Parse(value);
                    break;
                default:
                    throw new ArgumentException($"There is no option {name}.");
            }
        }
        if (file.Length > 0) options.ReadScript(file, from);
        return options;
    }

    private static string CheckProgram(string name) =>
        name is "hub" or "test" ? name : throw new ArgumentException($"There is no program {name}, only hub and test.");

    private void ReadScript(string file, int from)
    {
        if (file == "-")
        {
            IsLive = true;
            Script = Drive.Script.ReadLive(Console.OpenStandardInput());
            return;
        }
        var lines = Drive.Script.ReadFile(file).ToList();
        var seed = SeedOf(Path.GetFileNameWithoutExtension(file));
        // These lines say how the game starts, so they are also obeyed when the script goes on after a restart.
        foreach (var line in lines.TakeWhile(l => l.Verb is "seed" or "fps" or "scene" or "size" or "hubstart" or "link" or "program"))
        {
            if (line.Verb == "seed") seed = (int)line.Amount(0);
            else if (line.Verb == "fps") FramesPerSecond ??= (int)line.Amount(0);
            else if (line.Verb == "scene") Scene = "Scenes/Probe/" + line.Value(0);
            else if (line.Verb == "program") Program = CheckProgram(line.Value(0));
            else if (line.Verb == "link") Link = line.Value(0);
            else if (line.Verb == "hubstart") Environment.SetEnvironmentVariable("QUARRY_HUB_START", line.Value(0));
            else (Width, Height) = ((int)line.Amount(0), (int)line.Amount(1));
        }
        Seed ??= seed;
        Script = lines.Where(l => l.Number >= from).ToList();
    }

    /// <summary>Each script has its own seed, so that together they see more of the game.</summary>
    private static int SeedOf(string name) => name.Aggregate(0, static (sum, letter) => (sum * 31 + letter) % 9973);
}
