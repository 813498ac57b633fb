using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Makes the button on its object open a window.</summary>
public sealed class OpenWindowButton : KeelBehaviour
{
    [Authored(Meaning = "Name of the window's object")] private string m_window = "";

    [Authored(Meaning = "Off for windows that must stand at once")] private bool m_isAnimated = true;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated() => GetComponent<Button>()?.Clicked.Add(Open);

    private void Open()
    {
        if (m_isAnimated) windowManager.OpenWindowByName(m_window);
        else windowManager.FindWindowByName(m_window).OpenIfClosed();
    }
}
