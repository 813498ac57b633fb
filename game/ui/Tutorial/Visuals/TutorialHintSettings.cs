using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>How the text of a lesson comes and goes, and where it stands.</summary>
public sealed class TutorialHintSettings : DataAsset
{
    /// <summary>For lessons that want nothing special.</summary>
    public static readonly TutorialHintSettings Default = new();

    [Authored(Meaning = "Seconds")] public float backgroundFadeInDuration { get; private set; } = 0.15f;
    [Authored(Meaning = "Seconds, once the background is there")] public float textFadeInDuration { get; private set; } = 0.1f;
    [Authored(Meaning = "Seconds")] public float textFadeOutDuration { get; private set; } = 0.1f;
    [Authored(Meaning = "Seconds, once the text is gone")] public float backgroundFadeOutDuration { get; private set; } = 0.15f;
    [Authored(Meaning = "Away from its usual place")] public Vector2 textOffset { get; private set; }
}
