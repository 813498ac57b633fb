using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Copies a text that is on the screen.</summary>
public sealed class CopyButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private Label m_fieldToCopy = null!;

    public void Copy()
    {
        Clipboard.Text = m_fieldToCopy.Text;
        LogService.LogMessage($"Field {m_fieldToCopy.Object.Name} successfully copied: {m_fieldToCopy.Text}", nameof(CopyButton));
    }

    protected override void OnWake() => m_button.Clicked.Add(Copy);
}
