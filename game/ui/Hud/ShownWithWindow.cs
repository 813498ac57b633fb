using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>Comes and goes with a window that lies elsewhere.</summary>
public sealed class ShownWithWindow : KeelBehaviour
{
    [Authored(Meaning = "Name of the window's object")] private string m_window = "";
    [Authored] private SceneObject m_shown = null!;

    private IWindow? m_followed;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_followed = windowManager.FindWindowByName(m_window);
        this.CheckNotNull(m_followed);
        if (m_followed == null) return;
        m_followed.WindowOpening += Follow;
        m_followed.WindowOpened += Follow;
        m_followed.WindowClosed += Follow;
        Follow();
    }

    protected override void OnDestroy()
    {
        if (m_followed == null) return;
        m_followed.WindowOpening -= Follow;
        m_followed.WindowOpened -= Follow;
        m_followed.WindowClosed -= Follow;
    }

    private void Follow() => m_shown.SetActive(m_followed!.state != WindowState.Closed);
}
