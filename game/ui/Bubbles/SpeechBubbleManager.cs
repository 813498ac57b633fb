using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core.UI;

public interface ISpeechBubbleTrigger
{
    int id { get; }

    /// <summary>The line it says next.</summary>
    int textIndex { get; }

    bool isEnabled { get; }

    void RestoreState(SpeechBubbleState? state);
}

public interface ISpeechBubbleManager
{
    void RegisterBubbleTrigger(ISpeechBubbleTrigger trigger);

    void UnregisterBubbleTrigger(ISpeechBubbleTrigger trigger);

    void SaveChanges();
}

/// <summary>Lets the zones of a place remember across visits what they have said.</summary>
public sealed class SpeechBubbleManager : ISpeechBubbleManager, IInitializable, IDisposable
{
    private const string KEY_ENDING = "_bubbleSpeechData";

    private readonly List<ISpeechBubbleTrigger> m_bubbleTriggers = [];
    private string m_currentSceneId = "";

    [Dependency] private ISpeechBubbleStorage bubbleStorage { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker bubbleTracker { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public void Initialize()
    {
        // What was said in a game that the player has given up is new to the one who begins.
        if (gameState.sessionNumber == 1) bubbleStorage.DeleteStates(locationConfigs.GetConfigs().Select(l => l.id + KEY_ENDING));
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    public void RegisterBubbleTrigger(ISpeechBubbleTrigger trigger)
    {
        m_bubbleTriggers.Add(trigger);
        // A zone that appears after the others gets back what it has said already.
        if (m_currentSceneId.Length > 0 && bubbleStorage.currentIdSceneKey == m_currentSceneId)
            trigger.RestoreState(bubbleStorage.GetBubbleState(trigger.id));
    }

    public void UnregisterBubbleTrigger(ISpeechBubbleTrigger trigger) => m_bubbleTriggers.Remove(trigger);

    public void SaveChanges()
    {
        if (m_currentSceneId.Length > 0) bubbleStorage.SaveStates(m_currentSceneId, m_bubbleTriggers);
    }

    private void OnLocationInitialized(LocationInitialized signal)
    {
        m_currentSceneId = signal.locationConfig.id + KEY_ENDING;
        bubbleStorage.LoadStates(m_currentSceneId);
        foreach (var trigger in m_bubbleTriggers) trigger.RestoreState(bubbleStorage.GetBubbleState(trigger.id));
    }

    private void OnBeforeLocationUnload()
    {
        m_currentSceneId = "";
        // Lines from the old place must not be seen in the next one.
        bubbleTracker.HideAllBubbles();
    }
}
