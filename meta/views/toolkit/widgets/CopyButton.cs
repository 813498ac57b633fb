using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Copies a text that is on the screen.</summary>
public sealed class CopyButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private Label m_fieldToCopy = null!;

    /// <summary>Where the screen has room for a part of it only.</summary>
    public string? wholeText { get; set; }

    public void Copy()
    {
        Clipboard.Text = wholeText ?? m_fieldToCopy.Text;
        LogService.LogMessage($"Field {m_fieldToCopy.Object.Name} successfully copied: {Clipboard.Text}", nameof(CopyButton));
    }

    protected override void OnWake() => m_button.Clicked.Add(Copy);
}
