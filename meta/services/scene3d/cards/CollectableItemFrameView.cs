/*
 * Colours a card's frame, its particles and its rarity label from the rarity config.
 * BaseCardController calls Init on the fresh clone and then CloseCanvas, so the label is filled in
 * but hidden until ShowCanvas.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>The frame of a card, in the colours of its rarity.</summary>
public sealed class CollectableItemFrameView : Component
{
    [Authored] private List<MeshRenderer> m_frameRenderers = [];
    [Authored] private List<ParticleSystem> m_frameParticleSystems = [];
    [Authored] private Label? m_rarityLabel;

    /// <returns>False when the config lacks colours for this level.</returns>
    public bool Init(RarityConfig? rarity, int level)
    {
        // All three colours are looked up before anything is changed: a missing rarity, level or
        // colour returns false and leaves the frame untouched, never half coloured.
        if (rarity?.colorsByLevel.GetValueOrDefault(level) is not { } colors
            || colors.GetValueOrDefault(RarityConstants.FRAME_COLOR_LABEL) is not { } frame
            || colors.GetValueOrDefault(RarityConstants.PARTICLE_COLOR_LABEL) is not { } particles
            || colors.GetValueOrDefault(RarityConstants.TEXT_COLOR_LABEL) is not { } text)
        {
            return false;
        }
        if (m_rarityLabel != null) (m_rarityLabel.Text, m_rarityLabel.Color) = (GetTitle(rarity), text.GetColor());
        foreach (var effect in m_frameParticleSystems)
        {
            effect.StartColor = particles.GetColor();
            // Restarted after the colour is set, so that the effect begins again with it.
            effect.Stop();
            effect.Play();
        }
        foreach (var material in m_frameRenderers.SelectMany(r => r.Materials)) material.SetColor("_BaseColor", frame.GetColor());
        return true;
    }

    public void ShowCanvas() => m_rarityLabel?.Object.SetActive(true);

    public void CloseCanvas() => m_rarityLabel?.Object.SetActive(false);

    /// <summary>
    /// Without a localization service, or without a text for the id, the id itself becomes the
    /// title. Upper case is made by invariant rules, so it doesn't depend on the device's language.
    /// </summary>
    private static string GetTitle(RarityConfig rarity) =>
        (ServiceLocator.Find<ILocalizationService>()?.GetStringById(rarity.localeId) ?? rarity.localeId).ToUpperInvariant();
}
