using System.Diagnostics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Compiles what scenes are drawn with behind the loading screen, so that nothing stutters at first sight.</summary>
public sealed class ShaderWarmupManager : Component
{
    private static readonly ILog m_log = new Log<ShaderWarmupManager>();

    [Authored(Meaning = "Names of the shader files")] private List<string> m_shaders = [];

    public Task WarmUp(string sceneName)
    {
        try
        {
            var start = Stopwatch.GetTimestamp();
            foreach (var shader in m_shaders) Shader.Prepare(shader);
            m_log.Debug($"Shaders for scene {sceneName} are ready after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:F0} ms");
        }
        catch (Exception e)
        {
            m_log.Error("Shader warmup collection failed: " + e.Message);
        }
        return Task.CompletedTask;
    }
}
