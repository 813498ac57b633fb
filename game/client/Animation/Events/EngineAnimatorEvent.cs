/*
 * Pairs a moment of an animator state with authored operations, and runs them when AnimatorEvents
 * calls it as a handler.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.AnimEvents;

public sealed class EngineAnimatorEvent : IAuthoredRecord, IAnimatorEvent
{
    [Authored(Meaning = "Layer.Machine.State")] public string StateFullPath { get; set; } = "";

    [Authored] public AnimatorEventType Type { get; set; }

    [Authored(Meaning = "For ON_TIME: 0 at the start of the clip, 1 at its end")] public float NormalizedTime { get; set; }

    [Authored] public AuthoredEvents Event { get; set; } = new();

    public void Invoke() => Event.Invoke();
}
