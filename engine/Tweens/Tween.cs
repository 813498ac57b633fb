using System.Runtime.CompilerServices;

namespace Quarry.Engine;

/// <summary>
/// A change over time. Delay and duration are one line with a position on it, which runs to either end and can turn
/// round anywhere. When its target dies, it ends without a word; whoever awaits it is cancelled.
/// </summary>
public abstract class Tween
{
    private Action? m_done;
    private TaskCompletionSource? m_task;
    private bool m_runsBackwards;

    private protected Tween(object? target)
    {
        Target = target;
        Tweens.Add(this);
    }

    public object? Target { get; }

    public float Delay { get; private set; }

    public virtual float Duration { get; protected set; }

    public Ease Ease { get; private set; }

    /// <summary>Seconds from the start of the delay.</summary>
    public float Position { get; private set; }

    public bool IsRunning { get; internal set; } = true;

    /// <summary>Goes on while game time stands still.</summary>
    public bool IsInRealTime { get; private set; }

    /// <summary>True if the tween is part of a sequence, which then moves it.</summary>
    internal bool IsLed { get; set; }

    internal bool IsListed { get; set; }

    /// <summary>Changes a value of a target from one end to the other; the first value is there at once.</summary>
    public static Tween Run<TTarget, TValue>(TTarget target, TValue from, TValue to, float seconds, Action<TTarget, TValue> set)
        where TTarget : class
    {
        set(target, from);
        return new ValueTween<TTarget, TValue>(target, null, to, seconds, set, from);
    }

    /// <summary>Changes a value of a target from whatever it is when the change begins.</summary>
    public static Tween To<TTarget, TValue>(TTarget target, Func<TTarget, TValue> get, TValue to, float seconds, Action<TTarget, TValue> set)
        where TTarget : class => new ValueTween<TTarget, TValue>(target, get, to, seconds, set, default!);

    public Tween After(float delay)
    {
        Delay = MathF.Max(0, delay);
        return this;
    }

    public Tween With(Ease ease)
    {
        Ease = ease;
        return this;
    }

    public Tween InRealTime(bool real = true)
    {
        IsInRealTime = real;
        return this;
    }

    /// <summary>Called at each end that it runs to.</summary>
    public Tween OnDone(Action done)
    {
        m_done += done;
        return this;
    }

    public void PlayForwards() => Play(backwards: false);

    public void PlayBackwards() => Play(backwards: true);

    /// <summary>Jumps to the end values now; the end is still told.</summary>
    public void Complete()
    {
        m_runsBackwards = false;
        MoveTo(Delay + Duration);
        Finish();
    }

    /// <summary>Jumps back to the start values and stands still.</summary>
    public void Rewind()
    {
        MoveTo(0);
        IsRunning = false;
    }

    /// <summary>Ends the tween where it is, or at its end values, without calling its listeners.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsRunning) return;
        IsRunning = false;
        if (complete && Target is null || complete && Target.IsAlive()) MoveTo(Delay + Duration);
        m_task?.TrySetCanceled();
    }

    public TaskAwaiter GetAwaiter() => AsTask().GetAwaiter();

    public Task AsTask()
    {
        if (!IsRunning && m_task == null) return Task.CompletedTask;
        return (m_task ??= new TaskCompletionSource()).Task;
    }

    internal void Retime(float delay, float duration) => (Delay, Duration) = (MathF.Max(0, delay), MathF.Max(0, duration));

    internal void Advance()
    {
        if (Target != null && !Target.IsAlive())
        {
            Kill();
            return;
        }
        var step = IsInRealTime ? Time.UnscaledDelta : Time.Delta;
        MoveTo(Position + (m_runsBackwards ? -step : step));
        if (m_runsBackwards ? Position <= 0 : Position >= Delay + Duration) Finish();
    }

    internal void MoveTo(float position)
    {
        // Counts as the end if it is only a rounding error away, since the time is a sum of many small steps.
        var end = Delay + Duration;
        Position = position >= end - 1e-5f ? end : position <= 1e-5f ? 0 : position;
        Apply(Position - Delay);
    }

    /// <param name="seconds">Since the end of the delay; negative before it.</param>
    private protected abstract void Apply(float seconds);

    private void Play(bool backwards)
    {
        m_runsBackwards = backwards;
        // Somebody who waits for this run must not get the finished task of the last one.
        if (m_task is { Task.IsCompleted: true }) m_task = null;
        IsRunning = true;
        Tweens.Add(this);
    }

    private void Finish()
    {
        IsRunning = false;
        var task = m_task;
        try
        {
            m_done?.Invoke();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, Target);
        }
        task?.TrySetResult();
    }
}
