using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Stands at the top of the hub's objects and says which are which.</summary>
public sealed class MetaSceneObjectLinker : Component
{
    [Authored] private SceneObjectsViewHolder? m_sceneObjectsViewHolder;
    [Authored] private ControllerComponentConnector? m_mainUiController;

    public SceneObjectsViewHolder? sceneObjectsViewHolder => m_sceneObjectsViewHolder;

    public ControllerComponentConnector? mainUiController => m_mainUiController;
}
