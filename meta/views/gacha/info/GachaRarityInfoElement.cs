/*
 * Shows one rarity in the list of chances, with values that GachaInfoPopup hands to each clone
 * through Init.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>One rarity and its chance.</summary>
public sealed class GachaRarityInfoElement : Component
{
    [Authored(Meaning = "In the rarity's colour")] private Image m_icon = null!;
    [Authored] private AVLocalisedRichText m_labelText = null!;
    [Authored] private Label m_percentText = null!;
    [Authored] private LayoutHint? m_layoutElement;

    public LayoutHint? LayoutElement => m_layoutElement;

    public void Init(GachaUiRarityData data, Color color)
    {
        m_icon.Color = color;
        m_labelText.SetKey(data.popupLocaleId);
        // The chance is taken as a percentage already, so 12.5 becomes "12.5%". The invariant
        // culture keeps the decimal point the same whatever the device's language.
        m_percentText.Text = data.dropChance.ToString(CultureInfo.InvariantCulture) + "%";
    }
}
