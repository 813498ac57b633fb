using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Lights up the whole body for a moment: the clearest sign of a hit from this far away.</summary>
public sealed class HitFlash : Component
{
    [Authored] private Color m_color = Color.White;
    [Authored(Meaning = "How bright it begins")] private float m_strength = 0.8f;
    [Authored(Meaning = "Seconds")] private float m_duration = 0.1f;

    private readonly List<Material> m_skins = [];
    private float m_left;

    public void Show()
    {
        m_skins.Clear();
        // Looks for the renderers at each hit, since the player changes his clothes.
        foreach (var part in Object.GetComponentsInChildren<SkinnedMeshRenderer>()) m_skins.AddRange(part.Materials);
        foreach (var skin in m_skins) skin.SetVector("_SilhouetteColor", m_color.ToVector());
        m_left = m_duration;
        Apply();
    }

    protected override void OnUpdate()
    {
        if (m_left <= 0) return;
        m_left -= Time.Delta;
        Apply();
    }

    private void Apply()
    {
        var strength = m_strength * Math.Max(0, m_left / m_duration);
        foreach (var skin in m_skins)
        {
            skin.SetFloat("_SilhouettePower", strength);
            skin.SetFloat("_SilhouetteFill", strength);
        }
    }
}
