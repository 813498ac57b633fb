using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Gives the screen back to the game. Where the hub is a program of its own there is none, and the button goes.</summary>
public sealed class CloseMetaButton : Component
{
    [Authored(Meaning = "What goes with it")] private List<SceneObject> m_additionalObjectsToDestroy = [];
    [Authored(Meaning = "As soon as it goes down: what the button lies on may be gone before it is up")] private bool m_closesOnPress;

    protected override void OnWake()
    {
        if (!ExternalLibrariesConstants.isMetaApp)
        {
            var button = GetComponent<Button>()!;
            if (m_closesOnPress) button.Pressed += LodestarAPI.CloseMeta;
            else button.Clicked.Add(LodestarAPI.CloseMeta);
            return;
        }
        m_additionalObjectsToDestroy.ForEach(o => o.Destroy());
        Object.Destroy();
    }
}
