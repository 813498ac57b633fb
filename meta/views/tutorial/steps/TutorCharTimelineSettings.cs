using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>One way for the guide to appear and talk.</summary>
public sealed class TutorCharTimelineSettings : IAuthoredRecord
{
    [Authored(Meaning = "Under which steps ask for it")] public int AnimNumber { get; set; }

    [Authored] public Timeline? PlayableAsset { get; set; }

    [Authored(Meaning = "Where in it the guide is there already and only talks")] public float TalkingStartTime { get; set; }

    [Authored(Meaning = "Seconds until the step may go on")] public float CanSkipStepTime { get; set; }

    [Authored(Meaning = "Where in it the whole text can be read")] public float TextIsVisibleTime { get; set; }
}
