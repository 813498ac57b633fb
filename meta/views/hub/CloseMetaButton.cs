using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Gives the screen back to the game. Where the hub is a program of its own there is none, and the button goes.</summary>
public sealed class CloseMetaButton : Component
{
    [Authored(Meaning = "What goes with it")] private List<SceneObject> m_additionalObjectsToDestroy = [];
    [Authored(Meaning = "Seconds without effect after it came up: a double click on what stood there before means only that")]
    private float m_pause;

    private double m_cameUpAt;

    protected override void OnWake()
    {
        if (!ExternalLibrariesConstants.isMetaApp)
        {
            GetComponent<Button>()!.Clicked.Add(() =>
            {
                if (Time.RealNow >= m_cameUpAt + m_pause) LodestarAPI.CloseMeta();
            });
            return;
        }
        m_additionalObjectsToDestroy.ForEach(o => o.Destroy());
        Object.Destroy();
    }

    protected override void OnEnable() => m_cameUpAt = Time.RealNow;
}
