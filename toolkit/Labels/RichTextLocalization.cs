using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Scripts.Client.Core.UI;

/// <summary>Shows a localized text in a label, and the new one when the language or the arguments change.</summary>
public sealed class RichTextLocalization : Component
{
    /// <summary>Shown in place of an empty text, which would make the label lose its height.</summary>
    private const string Blank = " ";

    [Authored(Meaning = "The label on the same object unless set")]
    private Label? m_textMesh;

    private LocalizedString? m_stringReference;
    private bool m_isManual;

    [Authored]
    public LocalizedString? StringReference
    {
        get => m_stringReference;
        set
        {
            m_stringReference = value;
            m_isManual = false;
            if (HasWoken) ForceUpdateText();
        }
    }

    public Label textMesh => (m_textMesh ??= GetComponent<Label>())
        ?? throw new InvalidOperationException($"{Object.Path} has no label for its localized text.");

    public Color color
    {
        get => textMesh.Color;
        set => textMesh.Color = value;
    }

    /// <summary>Shows a text that doesn't follow the language.</summary>
    public void SetManualText(string text)
    {
        ClearReference(keepText: true);
        textMesh.Text = text;
    }

    public void ClearReference(bool keepText)
    {
        m_stringReference = null;
        m_isManual = true;
        if (!keepText) textMesh.Text = Blank;
    }

    public void SetArguments(object? argument)
    {
        if (m_stringReference != null) m_stringReference.Arguments = [argument];
        ForceUpdateText();
    }

    public void ForceUpdateText() => textMesh.Text = m_stringReference is { IsEmpty: false } text ? text.ToString() : Blank;

    protected override void OnWake()
    {
        Localization.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => Localization.LanguageChanged -= Refresh;

    private void Refresh()
    {
        if (!m_isManual) ForceUpdateText();
    }
}
