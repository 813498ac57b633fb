/*
 * Draws the palette and the part buttons of the colour screen and turns taps into
 * SelectSlotColorEvent. A palette row and a part button both use ColorButton; the command that
 * they hand it decides whether a tap picks a material for the part or picks the part itself. The
 * buttons don't change their own look on a tap, so they need Init again after each change.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>A material for one part of a piece; parts are numbered from 1.</summary>
public sealed record SelectSlotColorEvent(int m_slotIndex, MaterialConfig m_materialConfig);

/// <summary>One material of the palette.</summary>
public sealed class ColorButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private Image m_colorImage = null!;
    [Authored(Meaning = "Shown on what shines like metal")] private SceneObject m_metallicMarker = null!;
    [Authored(Meaning = "Shown on the piece's own colour")] private SceneObject m_defaultMarker = null!;
    [Authored] private SceneObject m_selectedBackground = null!;

    /// <summary>
    /// Kept from the last Init for the click handler, which is added once in OnWake.
    /// </summary>
    private MaterialConfig? m_material;
    private int m_slot;
    private Command<SelectSlotColorEvent>? m_command;

    /// <param name="material">None for a place without a material.</param>
    public void Init(MaterialConfig? material, List<ColorConfig> colors, int slot, Command<SelectSlotColorEvent> command, MaterialConfig? selected)
    {
        (m_material, m_slot, m_command) = (material, slot, command);
        // The default material counts as the piece's own colour: it gets a marker in place of a
        // swatch.
        var hasColor = material != null && material.id != AvatarConstants.DEFAULT_MATERIAL;
        m_button.Interactable = material != null;
        m_button.Object.Name = material?.id ?? "";
        m_defaultMarker.SetActive(material != null && !hasColor);
        m_colorImage.Object.SetActive(hasColor);
        m_metallicMarker.SetActive(hasColor && material!.metallic > 0);
        // The null check matters, since a missing material and a missing selection would otherwise
        // compare as equal.
        m_selectedBackground.SetActive(material != null && material.id == selected?.id);
        if (!hasColor) return;
        var color = colors.Find(c => c.id == material!.baseColor)?.rgba;
        if (color == null) LogService.LogError("Cant find color for " + material!.baseColor, nameof(ColorButton));
        // An unknown colour is logged and drawn white, and the button can still be tapped.
        m_colorImage.Color = color?.GetColor() ?? Color.White;
    }

    protected override void OnWake() => m_button.Clicked.Add(() =>
    {
        if (m_material != null) m_command?.Execute(new SelectSlotColorEvent(m_slot, m_material));
    });
}

/// <summary>One part of the piece with the material that it has now.</summary>
public sealed class ColorSlotButton : Component
{
    [Authored] private ColorButton m_swatch = null!;
    [Authored] private Label m_label = null!;
    [Authored] private string m_labelKey = "ui_nft_colorLabel";

    public void Init(MaterialConfig material, List<ColorConfig> colors, int slot, Command<SelectSlotColorEvent> slotCommand, int currentSlot)
    {
        // Passing the material as its own selection lights the background; other slots pass null
        // and stay unlit, even with the same material.
        m_swatch.Init(material, colors, slot, slotCommand, slot == currentSlot ? material : null);
        m_swatch.Object.Name = "Slot" + slot;
        m_label.Text = $"{ServiceLocator.Get<ILocalizationService>().GetStringById(m_labelKey)} {slot}";
    }
}

/// <summary>A row of the palette.</summary>
public sealed class AvatarChooseColorItemsRow : TableCell
{
    [Authored] private List<ColorButton> m_items = [];

    public void Init(IReadOnlyList<MaterialConfig> materials, List<ColorConfig> colors, int slot, Command<SelectSlotColorEvent> command,
        MaterialConfig? selected)
    {
        // Places past the end get null and show as empty: 14 materials at 6 to a row leave 4 such
        // places in the last row.
        for (var i = 0; i < m_items.Count; i++) m_items[i].Init(materials.ElementAtOrDefault(i), colors, slot, command, selected);
    }
}
