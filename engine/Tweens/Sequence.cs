namespace Quarry.Engine;

/// <summary>Several tweens on one line of time: one after the other, or together.</summary>
public sealed class Sequence(object? owner = null) : Tween(owner)
{
    private readonly List<(Tween Tween, float Start)> m_parts = [];
    private readonly List<(Action Call, float At)> m_calls = [];
    private float m_lastStart;
    private float m_end;
    private float m_reached = -1;

    public override float Duration => m_end;

    /// <summary>Begins when everything before it has ended.</summary>
    public Sequence Then(Tween tween)
    {
        m_lastStart = m_end;
        return Together(tween);
    }

    /// <summary>Begins with the one before it.</summary>
    public Sequence Together(Tween tween)
    {
        tween.IsLed = true;
        m_parts.Add((tween, m_lastStart));
        m_end = MathF.Max(m_end, m_lastStart + tween.Delay + tween.Duration);
        return this;
    }

    public Sequence Pause(float seconds)
    {
        m_end += seconds;
        m_lastStart = m_end;
        return this;
    }

    public Sequence Call(Action call)
    {
        m_calls.Add((call, m_end));
        return this;
    }

    private protected override void Apply(float seconds)
    {
        var forwards = seconds >= m_reached;
        // Backwards, the tweens run in reverse order. Where two change the same value, the earlier one must then have the last word.
        for (var i = 0; i < m_parts.Count; i++)
        {
            var (tween, start) = m_parts[forwards ? i : m_parts.Count - 1 - i];
            var (length, before, now) = (tween.Delay + tween.Duration, m_reached - start, seconds - start);
            if (now < 0 && before < 0 || now > length && before > length) continue;
            if (tween.Target == null || tween.Target.IsAlive()) tween.MoveTo(now);
        }
        foreach (var (call, at) in m_calls)
        {
            if (m_reached < at && seconds >= at) call();
        }
        m_reached = seconds;
    }
}
