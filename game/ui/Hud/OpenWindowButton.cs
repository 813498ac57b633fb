using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Makes the button on its object open a window.</summary>
public sealed class OpenWindowButton : KeelBehaviour
{
    [Authored(Meaning = "Name of the window's object")] private string m_window = "";

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated() => GetComponent<Button>()?.Clicked.Add(() => windowManager.OpenWindowByName(m_window));
}
