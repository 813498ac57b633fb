using AV.Q4.Client.Content;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace AV.Q4.Client.Core.Cutscene;

public interface ICutscenePlayer
{
    /// <summary>Plays a cutscene. The caller has to switch back to the usual mode of play when it is over.</summary>
    /// <param name="address">A template with a timeline.</param>
    void PlayCutscene(string address, Transform parent, Action onCompleted);
}

/// <summary>Plays timelines that stand in no scene.</summary>
public sealed class CutscenePlayer : ICutscenePlayer
{
    private static readonly ILog m_log = new Log<CutscenePlayer>();

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    public void PlayCutscene(string address, Transform parent, Action onCompleted) => Play(address, parent, onCompleted).Forget();

    private async Task Play(string address, Transform parent, Action onCompleted)
    {
        var made = await resourceManager.InstantiateAsync(address, parent);
        if (made?.GetComponentInChildren<TimelinePlayer>() is not { } player)
        {
            m_log.Warning(made == null ? $"Timeline {address} was not instantiated" : $"Timeline {address} has no TimelinePlayer");
            // What comes after the film must come in any case.
            onCompleted();
            return;
        }
        gameplayStateMachine.SwitchTo(GameplayStateType.CUTSCENE);
        player.Play();
        await Wait.Seconds(player.Duration);
        onCompleted();
        if (player.IsAlive()) player.Destroy();
    }
}
