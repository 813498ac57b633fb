namespace AV.Q4.Client.Core.Animation.AnimEvents;

/// <summary>Happens at a moment of an animation.</summary>
public interface IAnimatorEvent
{
    void Invoke();
}

public enum AnimatorEventType
{
    ON_ENTER,
    ON_LEAVE,
    ON_TIME,
}
