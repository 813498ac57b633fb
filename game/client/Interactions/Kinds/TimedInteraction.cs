using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Lasts a while, during which the player turns to the object.</summary>
public abstract class TimedInteraction(IInteractiveObject target, float duration, Action? finishCallback) : IInteraction
{
    private float m_time;

    public bool isFinished { get; private set; }

    public float progress => isFinished ? 1 : duration > 0 ? m_time / duration : 0;

    [Dependency] private PlayerMovementController playerMovement { get; set; } = null!;

    public void Update()
    {
        // A window that opens in this frame stops the time only from the next one on. If the work ended now, the bench's window would open
        // over that one, and the film of what is built there would stay dark for good.
        if (isFinished || Time.IsStopped) return;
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
