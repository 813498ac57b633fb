using System.Reflection;

namespace Quarry.Engine;

/// <summary>The running program: where its files are and what it is.</summary>
public static class Application
{
    /// <summary>The player's own folder, writable and kept across starts.</summary>
    public static string DataPath
    {
        get => field ??= Prepare(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Quarry"));
        set => field = Prepare(value);
    }

    /// <summary>Where the program and its built-in content lie; never written to.</summary>
    public static string ProgramPath => AppContext.BaseDirectory;

    public static string Version { get; } =
        Assembly.GetEntryAssembly()?.GetName().Version is { } version ? $"{version.Major}.{version.Minor}.{version.Build}" : "1.0.0";

    private static string Prepare(string path) => Directory.CreateDirectory(path).FullName;
}
