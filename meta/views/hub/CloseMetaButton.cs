using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Gives the screen back to the game. Where the hub is a program of its own there is none, and the button goes.</summary>
public sealed class CloseMetaButton : Component
{
    [Authored(Meaning = "What goes with it")] private List<SceneObject> m_additionalObjectsToDestroy = [];

    protected override void OnWake()
    {
        if (!ExternalLibrariesConstants.isMetaApp)
        {
            GetComponent<Button>()!.Clicked.Add(LodestarAPI.CloseMeta);
            return;
        }
        m_additionalObjectsToDestroy.ForEach(o => o.Destroy());
        Object.Destroy();
    }
}
