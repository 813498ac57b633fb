namespace Quarry.Engine.Timelines;

/// <summary>What a clip of a timeline does while one player plays it.</summary>
public abstract class PlayableBehaviour
{
    /// <summary>The object that the clip's track names.</summary>
    public SceneObject Target { get; internal set; } = null!;

    /// <summary>Once, before anything else.</summary>
    public virtual void OnPlayableCreate() { }

    /// <summary>The timeline has come to the clip.</summary>
    public virtual void OnBegin() { }

    /// <summary>In every frame within the clip, and once more for its very end.</summary>
    /// <param name="time">Seconds since the clip's start.</param>
    /// <param name="weight">0 to 1, less while it fades in or out.</param>
    public virtual void ProcessFrame(float time, float weight) { }

    /// <summary>The timeline has left the clip or was stopped.</summary>
    public virtual void OnEnd() { }
}
