/*
 * Runs an iterator piece by piece across frames. Step advances the innermost iterator, and WaitFor
 * turns the value it yields into a condition that RunDue checks before stepping again. An
 * exception from an iterator or a condition is logged and ends the routine.
 */
using System.Collections;

namespace Quarry.Engine;

/// <summary>Handle of a running routine.</summary>
public sealed class Routine
{
    /// <summary>
    /// The innermost iterator is on top; those below go on once it runs out.
    /// </summary>
    private readonly Stack<IEnumerator> m_steps = new();
    private Func<bool>? m_due;
    private bool m_endOfFrame;

    internal Routine(IEnumerator steps, Component? owner)
    {
        m_steps.Push(steps);
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    /// <summary>
    /// A piece already under way still runs to its next yield.
    /// </summary>
    public void Stop() => IsDone = true;

    internal void RunDue(bool atEndOfFrame)
    {
        if (IsDone || m_endOfFrame != atEndOfFrame) return;
        try
        {
            if (m_due != null && !m_due()) return;
        }
        catch (Exception e)
        {
            Fail(e);
            return;
        }
        Step();
    }

    internal void Step()
    {
        try
        {
            while (!IsDone && m_steps.TryPeek(out var steps))
            {
                if (steps.MoveNext())
                {
                    if (steps.Current is IEnumerator inner)
                    {
                        // The inner iterator starts at once, without waiting for a frame.
                        m_steps.Push(inner);
                        continue;
                    }
                    WaitFor(steps.Current);
                    return;
                }
                m_steps.Pop();
            }
            IsDone = true;
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    private void WaitFor(object? what)
    {
        m_endOfFrame = what == Routines.EndOfFrame;
        // Read now, not inside the condition: a null yielded in frame 7 is due from frame 8 on.
        var frame = Time.Frame;
        m_due = what switch
        {
            float or double or int => DueAt(Time.Now + Convert.ToDouble(what)),
            Func<bool> condition => condition,
            Task task => () => task.IsCompleted,
            Routine other => () => other.IsDone,
            _ when m_endOfFrame => null,
            _ => () => Time.Frame > frame,
        };
    }

    private static Func<bool> DueAt(double time) => () => Time.Now >= time;

    private void Fail(Exception e)
    {
        IsDone = true;
        EngineLog.Exception(e, Owner);
    }
}
