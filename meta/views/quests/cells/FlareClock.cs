namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>Goes round and round while its screen is there.</summary>
public sealed class FlareClock(float period) : IAnimationTimer
{
    private float m_time;

    public float currentAnimTime => period > 0 ? m_time / period : 0;

    public void Advance(float seconds)
    {
        m_time += seconds;
        if (m_time >= period) m_time = 0;
    }
}
