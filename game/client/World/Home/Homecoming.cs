using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core;

/// <summary>Tells the player what his last trip has brought, if no window has done so.</summary>
public sealed class Homecoming : KeelBehaviour
{
    private const float NOTICE_SECONDS = 6;
    private const float FILM_BEGINS_WITHIN = 1;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    protected override void OnCreated() => signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);

    protected override void OnDestroy() => signalBus?.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    private void OnLocationInitialized()
    {
        var news = Preferences.GetString(LocationPayout.NEWS);
        if (news.Length > 0 && windowManager.FindWindow<ToastPanel>() is { } toast) Tell(news, toast).Forget(toast);
    }

    /// <summary>Not over the film that may greet him.</summary>
    private async Task Tell(string news, ToastPanel toast)
    {
        // The hub's notices come up at the same place.
        var silence = new SceneObject("Homecoming");
        silence.AddComponent<HubSilence>();
        try
        {
            await Wait.Seconds(FILM_BEGINS_WITHIN, toast);
            await Wait.Until(() => gameplayStateMachine.currentGameplayType != GameplayStateType.CUTSCENE, toast);
            // Whoever has travelled on meanwhile is told where he is now, and only once.
            if (Preferences.GetString(LocationPayout.NEWS) != news) return;
            // Not before: whoever ends the game in that film hears of it at the next start.
            Preferences.Delete(LocationPayout.NEWS);
            Preferences.Save();
            await toast.ShowTextWithDelay(news, NOTICE_SECONDS);
        }
        finally
        {
            silence.Destroy();
        }
    }
}
