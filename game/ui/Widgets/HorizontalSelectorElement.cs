/*
 * One option of a selector row, with an image, a button and a text that change colours together.
 * The caller gives it a text and a click handler through SetValue and marks it through
 * SetSelection. It doesn't keep the selected state itself, so a click changes no colours until the
 * caller calls SetSelection.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.BaseComponents;

public sealed class HorizontalSelectorElement : Component
{
    [Authored] private Color m_selectedImageColor = Theme.Accent;
    [Authored] private Color m_deselectedImageColor = Color.Clear;
    [Authored] private Color m_selectedTextColor = Theme.OnAccent;
    [Authored] private Color m_deselectedTextColor = Theme.Text;

    private Image? m_image;
    private Button? m_button;
    private RichTextLocalization? m_text;

    public void SetValue(LocalizedString value, Action onClick)
    {
        m_text?.StringReference = value;
        m_button?.Clicked.Add(onClick);
    }

    public void SetValue(string value, Action onClick)
    {
        m_text?.SetManualText(value);
        m_button?.Clicked.Add(onClick);
    }

    public void SetSelection(bool isSelected)
    {
        m_image?.Color = isSelected ? m_selectedImageColor : m_deselectedImageColor;
        m_text?.color = isSelected ? m_selectedTextColor : m_deselectedTextColor;
    }

    protected override void OnWake()
    {
        m_image = GetComponent<Image>();
        m_button = GetComponent<Button>();
        // Inactive children are searched too, and unlike the image and the button a missing text
        // isn't checked.
        m_text = Object.GetComponentInChildren<RichTextLocalization>(includeInactive: true);
        this.CheckNotNull(m_image);
        this.CheckNotNull(m_button);
    }

    protected override void OnDestroy() => m_button?.Clicked.RemoveAll();
}
