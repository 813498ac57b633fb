using System.Reflection;

namespace Quarry.Engine;

/// <summary>The running program: where its files are and what it is.</summary>
public static partial class Application
{
    /// <summary>Year and release of the engine: servers choose content by it.</summary>
    public const string EngineVersion = "2026.1";

    /// <summary>The player's own folder, writable and kept across starts.</summary>
    public static string DataPath
    {
        get => field ??= Prepare(Path.Combine(FindDataFolder(), "Quarry"));
        set => field = Prepare(value);
    }

    /// <summary>The last run ended in the middle: the program crashed, or the power went.</summary>
    public static bool HasCrashed { get; set; }

    /// <summary>Whether next to nothing fits on the disk with the player's folder.</summary>
    public static bool IsDiskFull => Directory.Exists(DataPath) && FreeSpace < 1 << 20;

    /// <summary>Bytes that fit on the disk with the player's folder. Where the system can't tell, as Windows of a network share, all do.</summary>
    public static long FreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Path.GetFullPath(DataPath)).AvailableFreeSpace;
            }
            catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
            {
                return long.MaxValue;
            }
        }
    }

    /// <summary>Where the game's servers keep what the player has, if they run on this machine.</summary>
    public static string ServersPath => Path.Combine(DataPath, "Servers");

    /// <summary>
    /// The servers' folder if it can't be written to, for example because it belongs to another user; otherwise null. The
    /// servers can't run without it.
    /// </summary>
    public static string? FindLockedFolder()
    {
        var folder = Directory.Exists(ServersPath) ? ServersPath : DataPath;
        try
        {
            var trial = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Options = FileOptions.DeleteOnClose };
            using var file = new FileStream(Path.Combine(folder, ".try"), trial);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return folder;
        }
    }

    /// <summary>Where the program and its built-in content lie; never written to.</summary>
    public static string ProgramPath => AppContext.BaseDirectory;

    /// <summary>The packed content that came with the program.</summary>
    public static string ContentPath
    {
        get => field ??= FindContent();
        set;
    }

    /// <summary>How stores and servers know the game.</summary>
    public static string Identifier { get; set; } = "test.quarry.game";

    public static string Version { get; } =
        Assembly.GetEntryAssembly()?.GetName().Version is { } version ? $"{version.Major}.{version.Minor}.{version.Build}" : "1.0.0";

    /// <summary>Finds the content folder: beside the program if that is installed, in a folder above it if it was built here.</summary>
    private static string FindContent()
    {
        for (var folder = ProgramPath; folder != null; folder = Path.GetDirectoryName(folder))
        {
            var content = Path.Combine(folder, "content");
            if (File.Exists(Path.Combine(content, "catalog.json"))) return content;
        }
        throw new DirectoryNotFoundException($"There is no packed content at or above {ProgramPath}.");
    }

    /// <summary>A new user may not have it yet. If it were verified, the system would then return an empty path.</summary>
    private static string FindDataFolder() =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>
    /// Makes the folder readable for this user alone, as it holds saves and accounts. The rights of an existing folder
    /// aren't changed. If it can't be made, the game's window will tell the player.
    /// </summary>
    private static string Prepare(string path)
    {
        try
        {
            if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
            else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
        }
        return Path.GetFullPath(path);
    }
}
