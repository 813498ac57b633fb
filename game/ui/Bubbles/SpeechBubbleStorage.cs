using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core.UI;

/// <summary>What a zone that makes the player speak has said already, as it is stored.</summary>
public sealed class SpeechBubbleState
{
    [JsonProperty(Order = 0)] public int id { get; set; }

    [JsonProperty(Order = 1)] public bool isEnabled { get; set; }

    [JsonProperty(Order = 2)] public int textIndex { get; set; }
}

public interface ISpeechBubbleStorage
{
    string currentIdSceneKey { get; }

    void LoadStates(string key);

    void SaveStates(string key, IReadOnlyList<ISpeechBubbleTrigger> triggers);

    void DeleteStates(IEnumerable<string> keys);

    SpeechBubbleState? GetBubbleState(int id);
}

public sealed class SpeechBubbleStorage : ISpeechBubbleStorage
{
    private List<SpeechBubbleState> m_speechBubbleData = [];

    public string currentIdSceneKey { get; private set; } = "";

    [Dependency] private JsonObjectReader jsonReader { get; set; } = null!;

    public void LoadStates(string key)
    {
        m_speechBubbleData = [];
        if (!Preferences.Has(key)) return;
        currentIdSceneKey = key;
        m_speechBubbleData = jsonReader.LoadListFromJsonLine<SpeechBubbleState>(Preferences.GetString(key));
    }

    public void SaveStates(string key, IReadOnlyList<ISpeechBubbleTrigger> triggers)
    {
        var states = triggers.Select(t => new SpeechBubbleState { id = t.id, isEnabled = t.isEnabled, textIndex = t.textIndex });
        Preferences.Set(key, JsonConvert.SerializeObject(states, Formatting.None));
        Preferences.Save();
    }

    public void DeleteStates(IEnumerable<string> keys)
    {
        foreach (var key in keys) Preferences.Delete(key);
        Preferences.Save();
    }

    public SpeechBubbleState? GetBubbleState(int id) => m_speechBubbleData.Find(s => s.id == id);
}
