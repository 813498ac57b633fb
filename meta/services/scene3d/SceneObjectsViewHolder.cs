/*
 * Holds the authored parts of the hub's 3D scene and keeps its background as large as the picture.
 * SceneObjectViewService calls Init once, which sets the layer and files the chests by key, and
 * then switches the objects through the properties. The background is fitted again on Init, on
 * enabling, whenever the screen changes, and when the service turns the camera on.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>The hub's own 3D scene, which lies behind its screens.</summary>
public sealed class SceneObjectsViewHolder : Component
{
    [Authored(Meaning = "Stands on the axis x = 0, y = 0 and looks along z")] private Camera m_camera = null!;
    [Authored] private Camera m_camera3d = null!;
    [Authored(Meaning = "Made as large as the picture")] private MeshRenderer m_background = null!;
    [Authored] private SceneObject m_backParticles = null!;
    [Authored(Meaning = "What screens bring up, one of each kind")] private List<SceneObject> m_sceneObjects = [];
    [Authored] private List<BaseGachaChestView> m_baseGachaChestViews = [];
    [Authored(Meaning = "Off: the background is stretched on both axes")] private bool m_keepBackgroundAspectRatio = true;
    [Authored(Meaning = "Shown only while the hub is open")] private SceneObject m_metaActiveObjectsHolder = null!;

    public Camera sceneCamera => m_camera;

    public Camera camera3d => m_camera3d;

    public SceneObject background => m_background.Object;

    public SceneObject backParticles => m_backParticles;

    public List<SceneObject> sceneObjects => m_sceneObjects;

    public Dictionary<string, BaseGachaChestView> gachaObjectViews { get; } = [];

    public void Init()
    {
        // The host's cameras never see it, and its own see nothing else.
        Object.SetLayerRecursively(Layers.FirstMeta);
        foreach (var chest in m_baseGachaChestViews)
        {
            // Keys should be unique: a later chest with the same key takes the earlier one's
            // place, which can then no longer be reached by key.
            gachaObjectViews[chest.key] = chest;
            chest.Object.SetActive(false);
        }
        ResizeBackground();
    }

    public void SetMetaActiveObjectsVisibility(bool isVisible) => m_metaActiveObjectsHolder.SetActive(isVisible);

    /// <summary>Lets the background fill the picture, whatever the screen's shape.</summary>
    public void ResizeBackground()
    {
        var quad = m_background.Transform;
        // Back to scale one before measuring, or the previous fit would enter the new one.
        quad.LocalScale = Vector3.One;
        var size = m_background.Bounds.Extents * 2;
        // The top right corner of the picture at the background's depth. With the camera on the
        // axis it is half the picture, hence the doubling below.
        var corner = m_camera.ViewportToWorld(Vector2.One, MathF.Abs(m_camera.Transform.Position.Z - quad.Position.Z));
        var (x, y) = (2 * corner.X / size.X, 2 * corner.Y / size.Y);
        // The larger factor covers both axes. With corner (8, 4.5) and size (10, 10) the factors
        // are 1.6 and 0.9; taking 1.6 for both gives 16 by 16, which fills a picture of 16 by 9.
        if (m_keepBackgroundAspectRatio) x = y = MathF.Max(x, y);
        quad.LocalScale = new Vector3(x, y, 1);
    }

    protected override void OnEnable()
    {
        // Changes of the screen go unheard while the component is disabled, so the fit is made up
        // for here.
        ResizeBackground();
        Screen.Changed += ResizeBackground;
    }

    protected override void OnDisable() => Screen.Changed -= ResizeBackground;
}
