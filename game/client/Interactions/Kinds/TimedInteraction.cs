using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Lasts a while, during which the player turns to the object.</summary>
public abstract class TimedInteraction(IInteractiveObject target, float duration, Action? finishCallback) : IInteraction
{
    private float m_time;

    public bool isFinished { get; private set; }

    public float progress => isFinished ? 1 : duration > 0 ? m_time / duration : 0;

    [Dependency] private PlayerMovementController playerMovement { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public void Update()
    {
        // If the work ended now, the bench's window would open over the one that is open, or come along to the next place. Not every window
        // stops the time, and one that does stops it only from the next frame on.
        if (isFinished || Time.IsStopped || windowManager.GetTopmostOpenedFullscreenWindow() != null) return;
        playerMovement.RotateTo(target.pos);
        m_time += Time.Delta;
        if (m_time < duration) return;
        isFinished = true;
        OnEnded();
        finishCallback?.Invoke();
    }

    public virtual bool TryInterrupt() => false;

    public virtual void Abort()
    {
        if (isFinished) return;
        isFinished = true;
        OnEnded();
    }

    protected virtual void OnEnded() { }
}
