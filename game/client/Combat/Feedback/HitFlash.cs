using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>
/// Lights up the whole body for a moment, the clearest sign of a hit from this far away, and its edges for as long as he aims: by night
/// he would only be a shadow among others.
/// </summary>
public sealed class HitFlash : Component
{
    [Authored] private Color m_color = Color.White;
    [Authored(Meaning = "How bright it begins")] private float m_strength = 0.8f;
    [Authored(Meaning = "Seconds")] private float m_duration = 0.1f;
    [Authored(Meaning = "Of the edges while he aims")] private Color m_aimingColor = Color.White;
    [Authored(Meaning = "How bright they are")] private float m_aimingStrength;

    private readonly List<Material> m_skins = [];
    private float m_left;
    private bool m_isAiming;

    public void Show()
    {
        m_left = m_duration;
        Begin();
    }

    public void ShowAiming(bool isAiming)
    {
        if (m_isAiming == isAiming) return;
        m_isAiming = isAiming;
        Begin();
    }

    protected override void OnUpdate()
    {
        if (m_left <= 0) return;
        m_left -= Time.Delta;
        Apply();
    }

    private void Begin()
    {
        m_skins.Clear();
        // Looks for the renderers each time, since the player changes his clothes.
        foreach (var part in Object.GetComponentsInChildren<SkinnedMeshRenderer>()) m_skins.AddRange(part.Materials);
        Apply();
    }

    private void Apply()
    {
        var flash = m_strength * Math.Max(0, m_left / m_duration);
        var color = flash > 0 || !m_isAiming ? m_color : m_aimingColor;
        foreach (var skin in m_skins)
        {
            skin.SetVector("_SilhouetteColor", color.ToVector());
            skin.SetFloat("_SilhouettePower", flash > 0 || !m_isAiming ? flash : m_aimingStrength);
            skin.SetFloat("_SilhouetteFill", flash);
        }
    }
}
