using Ambervale.Lodestar;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.AVMeta;

/// <summary>Gives the screen to the hub and takes it back, each behind a dark screen.</summary>
public sealed class HubScreenSwitch(IGameplayStateMachine gameplayStateMachine, IFadeController fadeController)
{
    /// <summary>The screen turns meanwhile.</summary>
    private const float SWITCH_SECONDS = 0.5f;

    /// <summary>Whoever reads the log looks for everything about the hub under the module's name.</summary>
    private static readonly ILog m_log = new Log<AVMetaModule>();

    /// <summary>Stops the game from the moment the screen darkens until the player sees it again.</summary>
    private SceneObject? m_timeStop;

    private GameplayStateType m_prevState;
    private Task m_opening = Task.CompletedTask;

    public bool isOpened { get; private set; }

    /// <summary>The hub changes nothing on screen before this has ended.</summary>
    public Task Open()
    {
        m_opening = MakeRoom();
        HearSecondThoughts().Forget();
        return m_opening;
    }

    public async Task Close()
    {
        try
        {
            // If the hub is closed while it is still opening, closing must wait, or the opening would switch to the hub's mode after it.
            await Wait.Until(() => m_opening.IsCompleted);
            m_log.Info("Closing started");
            isOpened = false;
            gameplayStateMachine.StateChanged -= KeepScreen;
            await Wait.EndOfFrame();
            gameplayStateMachine.SwitchTo(m_prevState);
            m_log.Info("Wait for end of screen switch animation...");
            await Wait.RealSeconds(SWITCH_SECONDS);
            m_log.Info("Fade out");
            await fadeController.FadeOut();
            m_log.Info("Closed");
        }
        catch (OperationCanceledException) when (isOpened)
        {
            m_log.Info("Opened again before the game was to be seen");
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
        finally
        {
            // The player may have opened the hub again meanwhile.
            if (!isOpened) m_timeStop?.Destroy();
        }
    }

    /// <summary>H leads back as well while nothing of the hub is there yet that could hear it.</summary>
    private async Task HearSecondThoughts()
    {
        while (!m_opening.IsCompleted)
        {
            // The hub hears nothing yet in the frame in which the opening ends.
            await Wait.Frame();
            if (Input.WentDown(Key.H)) LodestarAPI.CloseMeta();
        }
    }

    private async Task MakeRoom()
    {
        m_log.Info("Opening started");
        isOpened = true;
        StopTime();
        m_log.Info("Fade In");
        await fadeController.FadeIn();
        gameplayStateMachine.StateChanged -= KeepScreen;
        gameplayStateMachine.StateChanged += KeepScreen;
        KeepScreen();
        m_log.Info("Wait for end of screen switch animation...");
        await Wait.RealSeconds(SWITCH_SECONDS);
        m_log.Info("Opened");
    }

    private void StopTime()
    {
        if (m_timeStop.IsAlive()) return;
        m_timeStop = new SceneObject("HubOverGame");
        m_timeStop.Keep();
        m_timeStop.AddComponent<TimeStop>();
    }

    /// <summary>A fight or a scene may end below the hub: the mode that the game goes on to waits until the hub has gone.</summary>
    private void KeepScreen()
    {
        var mode = gameplayStateMachine.currentGameplayType;
        if (mode == GameplayStateType.AV_META) return;
        m_prevState = mode;
        gameplayStateMachine.SwitchTo(GameplayStateType.AV_META);
    }
}
