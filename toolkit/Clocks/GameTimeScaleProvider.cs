using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>
/// Glides into slow motion and back, in real seconds. Where a second glide
/// begins before the first has ended, only the second changes time.
/// </summary>
public interface IGameTimeScaleProvider
{
    /// <summary>From normal speed.</summary>
    Task ScaleIn(float targetScale, float duration);

    /// <summary>Back to normal speed.</summary>
    Task ScaleOut(float source, float duration);
}

public sealed class GameTimeScaleProvider : IGameTimeScaleProvider
{
    private const float BASE_SCALE = 1;

    private int m_glides;

    public Task ScaleIn(float targetScale, float duration) => Glide(BASE_SCALE, targetScale, duration);

    public Task ScaleOut(float source, float duration) => Glide(source, BASE_SCALE, duration);

    private async Task Glide(float from, float to, float duration)
    {
        var glide = ++m_glides;
        // With a duration of 0, the starting scale still lasts for one frame.
        for (var progress = 0f; progress <= 1; progress = duration > 0 ? progress + Time.UnscaledDelta / duration : 2)
        {
            if (glide == m_glides) Time.Scale = from + progress * (to - from);
            await Wait.Frame();
        }
        if (glide == m_glides) Time.Scale = to;
    }
}
