using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Shows and hides the 3D things behind the hub's screens.</summary>
public interface ISceneObjectViewService
{
    /// <summary>Whether the 3D scene is drawn at all. It stays on as long as one of its things is shown.</summary>
    bool enableCamera { get; set; }

    Camera sceneCamera { get; }

    Camera camera3d { get; }

    SceneObject backParticles { get; }

    void DisableAllScenesObjects();

    void DisableAllChests();

    /// <summary>Shows the thing of that kind; none when the scene has none.</summary>
    T? EnableScreen<T>() where T : Component;

    T? DisableScreen<T>() where T : Component;

    /// <summary>Shows a chest beside those that are there.</summary>
    T? EnableScreen<T>(string chestKey) where T : Component;

    T? DisableScreen<T>(string chestKey) where T : Component;

    /// <summary>Switches the host's cameras and lights off, and back to what they were.</summary>
    void PrepareSceneForMetaSwitch(bool isOpening);

    void LinkApplicationViewModel(ApplicationViewModel applicationViewModel);
}
