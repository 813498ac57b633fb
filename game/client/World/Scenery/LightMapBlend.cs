/*
 * Mixes a day and a night texture into a third. Prepare must run before Render, since it reads the
 * pixels and creates the target.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>What of the light arrives where: by day, by night, and in between.</summary>
public sealed class LightMapBlend : IAuthoredRecord
{
    private byte[] m_day = [];
    private byte[] m_night = [];
    private byte[] m_blend = [];

    [Authored(Meaning = "The day's")] public Texture ColorMap { get; set; } = null!;

    [Authored(Meaning = "The night's")] public Texture NewColorMap { get; set; } = null!;

    /// <summary>The one in use.</summary>
    public Texture TargetMap { get; private set; } = null!;

    internal void Prepare()
    {
        (m_day, m_night) = (ColorMap.Read().Pixels, NewColorMap.Read().Pixels);
        // A copy, so that Render can overwrite it and still start from the untouched day.
        m_blend = [.. m_day];
        TargetMap = new Texture(ColorMap.Width, ColorMap.Height, TextureFormat.Rgba8, TextureFilter.Live, repeat: false, m_blend);
    }

    internal void Render(float lerp)
    {
        // In 256ths, for whole-number mixing: day 100, night 200 and lerp 0.5 give 100 + (100 *
        // 128 >> 8) = 150. At 1 the share is 256 and yields exactly the night.
        var share = (int)(lerp * 256);
        for (var i = 0; i < m_blend.Length; i++) m_blend[i] = (byte)(m_day[i] + ((m_night[i] - m_day[i]) * share >> 8));
        TargetMap.Update(0, 0, TargetMap.Width, TargetMap.Height, m_blend);
    }
}
