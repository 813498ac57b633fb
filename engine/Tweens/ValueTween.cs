/*
 * Turns the seconds since the delay into a value between two ends and hands it to a setter.
 */
namespace Quarry.Engine;

internal sealed class ValueTween<TTarget, TValue> : Tween
    where TTarget : class
{
    private readonly TTarget m_target;
    private readonly Func<TTarget, TValue>? m_get;
    private readonly Action<TTarget, TValue> m_set;
    private readonly TValue m_to;
    private TValue m_from;
    private bool m_hasBegun;

    public ValueTween(TTarget target, Func<TTarget, TValue>? get, TValue to, float seconds, Action<TTarget, TValue> set, TValue from)
        : base(target)
    {
        (m_target, m_get, m_to, m_set, m_from) = (target, get, to, set, from);
        m_hasBegun = get == null;
        Duration = MathF.Max(0, seconds);
    }

    private protected override void Apply(float seconds)
    {
        if (!m_hasBegun)
        {
            // The start value is read only once the delay is over, so changes made to the target
            // until then count.
            if (seconds < 0) return;
            m_hasBegun = true;
            m_from = m_get!(m_target);
        }
        // With no duration it jumps: 0 during the delay, 1 from its end on.
        var t = Duration > 0 ? Math.Clamp(seconds / Duration, 0, 1) : seconds >= 0 ? 1 : 0;
        // Both ends are set exactly, past ease and blend.
        m_set(m_target, t <= 0 ? m_from : t >= 1 ? m_to : Blend<TValue>.Between(m_from, m_to, Ease.At(t)));
    }
}
