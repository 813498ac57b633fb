using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>
/// Leads a place from day to night: its light, its haze, and the sky, which water and glass mirror as it is at the moment.
/// Timelines move it.
/// </summary>
public sealed class CustomCubeReflection : Component
{
    [Authored] private WorldLightMapBlend m_blend = null!;
    [Authored] private Light m_directionGlobalLight = null!;

    private Atmosphere? m_air;
    private (Color Top, Color Horizon, Color Glow) m_day;

    [Authored(Meaning = "0 by day, 1 by night")]
    public float DayToNight
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Apply();
        }
    }

    protected override void OnWake()
    {
        m_air = GetComponent<Atmosphere>();
        this.CheckNotNull(m_air);
        if (m_air == null) return;
        m_day = (m_air.SkyTop, m_air.SkyHorizon, m_air.FogSunColor);
        m_blend.Prepare();
        if (m_blend.Maps is [var map, ..]) m_air.LightMap = new LightMap(map.TargetMap, m_blend.Corner, m_blend.LampColor);
        Apply();
    }

    private void Apply()
    {
        if (m_air == null) return;
        m_directionGlobalLight.Color = Blend(m_blend.GlobalLight);
        (m_air.AmbientSky, m_air.SkyTop) = (Blend(m_blend.Sky), Tint(m_day.Top, m_blend.Sky));
        (m_air.FogColor, m_air.SkyHorizon, m_air.FogSunColor) =
            (Blend(m_blend.Equator), Tint(m_day.Horizon, m_blend.Equator), Tint(m_day.Glow, m_blend.Equator));
        m_air.AmbientGround = Blend(m_blend.Ground);
        m_blend.Render(DayToNight);
    }

    private Color Blend(List<Color> colors) => Color.Lerp(colors[0], colors[1], DayToNight);

    /// <summary>Changes a colour of the day as much as the colours beside it change.</summary>
    private Color Tint(Color day, List<Color> like)
    {
        var now = Blend(like);
        return new Color(day.R * now.R / like[0].R, day.G * now.G / like[0].G, day.B * now.B / like[0].B, day.A);
    }
}
