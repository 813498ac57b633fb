using System.Diagnostics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;

namespace AV.Q4.Client;

/// <summary>
/// Compiles what scenes are drawn with behind the loading screen, so that nothing stutters at first sight. Each scene has a
/// list of its own, which the game writes itself while somebody plays there.
/// </summary>
public sealed class ShaderWarmupManager : Component
{
    private const string FOLDER = "Shaders";
    private const string CORE_SCENE = "_Core";

    private static readonly ILog m_log = new Log<ShaderWarmupManager>();

    private string? m_tracingFolder;
    private string m_tracingScene = CORE_SCENE;

    public Task WarmUp(string sceneName)
    {
        FinishTrace();
        m_tracingScene = sceneName;
        var start = Stopwatch.GetTimestamp();
        var variants = FindVariants(sceneName);
        foreach (var variant in variants) Prepare(variant);
        m_log.Debug($"{variants.Length} shaders for scene {sceneName} are ready after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:F0} ms");
        return Task.CompletedTask;
    }

    /// <summary>From here on, adds what each scene is drawn with to its list in this folder.</summary>
    public void Trace(string folder)
    {
        m_tracingFolder = folder;
        Shader.Used = [];
    }

    protected override void OnDestroy() => FinishTrace();

    /// <summary>What the lists say that nobody has written yet is drawn with what all places have in common.</summary>
    private static string[] FindVariants(string sceneName)
    {
        var address = $"{FOLDER}/{sceneName}";
        if (!Assets.Exists(address)) address = $"{FOLDER}/{CORE_SCENE}";
        if (Assets.Load<TextAsset>(address) is not { } list) return [];
        Assets.Release(list);
        return list.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    private static void Prepare(string variant)
    {
        try
        {
            Shader.Prepare(variant);
        }
        catch (Exception e)
        {
            m_log.Error("Shader warmup collection failed: " + e.Message);
        }
    }

    private void FinishTrace()
    {
        if (m_tracingFolder == null || Shader.Used is not { Count: > 0 } used) return;
        var file = Path.Combine(m_tracingFolder, m_tracingScene + ".txt");
        var known = FileReader.ReadText(file)?.Split('\n', StringSplitOptions.RemoveEmptyEntries) ?? [];
        AtomicFile.Write(file, string.Join('\n', known.Union(used).Order(StringComparer.Ordinal)) + "\n");
        m_log.Debug($"{used.Except(known).Count()} shaders were new in scene {m_tracingScene}");
        Shader.Used = [];
    }
}
