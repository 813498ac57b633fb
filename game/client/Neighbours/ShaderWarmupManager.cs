using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Prepares what a scene is drawn with, so that it doesn't stutter at first sight.</summary>
[StandIn]
public sealed class ShaderWarmupManager : Component
{
    public void Initialize(KeelContainer container) { }

    public Task WarmUp(string sceneName) => Task.CompletedTask;
}
