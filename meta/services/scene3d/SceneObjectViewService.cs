/*
 * Switches the objects of the hub's 3D scene on and off, and puts the host's cameras and lights to
 * rest meanwhile. Init has to succeed before anything else is used, because the other members work
 * on the holder it stores. Screens find their object by component type, chests by key, and both
 * ways end in Switch. PrepareSceneForMetaSwitch records the host's state on opening and restores
 * it from the two dictionaries on closing.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using R3;

namespace Ambervale.Lodestar.Services.Scene3D;

public sealed class SceneObjectViewService : ISceneObjectViewService
{
    /// <summary>
    /// Whether each host camera was enabled when the hub opened; the lights are kept likewise.
    /// </summary>
    private readonly Dictionary<Component, bool> m_hostCameras = [];
    private readonly Dictionary<Component, bool> m_hostLights = [];
    private SceneObjectsViewHolder m_holder = null!;

    public bool enableCamera
    {
        get => sceneCamera.Object.ActiveSelf;
        set
        {
            // A screen has to hide its own object before it asks for the camera to go off. If
            // another screen's object is still active, the request is dropped without notice.
            if (!value && HasActiveObjects()) return;
            sceneCamera.Object.SetActive(value);
            m_holder.background.SetActive(value);
            if (value) m_holder.ResizeBackground();
        }
    }

    public Camera sceneCamera => m_holder.sceneCamera;

    public Camera camera3d => m_holder.camera3d;

    public SceneObject backParticles => m_holder.backParticles;

    /// <returns>What is wrong, if anything.</returns>
    public string? Init(SceneObject container, SceneObjectsViewHolder? holder)
    {
        if (holder == null) return "Cant find SceneObjectsViewHolder";
        m_holder = holder;
        holder.Transform.SetParent(container.Transform);
        holder.Init();
        holder.SetMetaActiveObjectsVisibility(false);
        return null;
    }

    /// <summary>
    /// The first value is skipped, so the objects stay hidden, as Init left them, until a later one
    /// arrives.
    /// </summary>
    public void LinkApplicationViewModel(ApplicationViewModel applicationViewModel) =>
        applicationViewModel.isMetaOpened.Skip(1).Subscribe(isOpened => m_holder.SetMetaActiveObjectsVisibility(isOpened));

    public void DisableAllScenesObjects()
    {
        foreach (var shown in m_holder.sceneObjects) shown.SetActive(false);
    }

    public void DisableAllChests()
    {
        foreach (var chest in m_holder.gachaObjectViews.Values) chest.Object.SetActive(false);
    }

    public T? EnableScreen<T>() where T : Component => Switch<T>(m_holder.sceneObjects.Find(o => o.GetComponent<T>() != null), true);

    public T? DisableScreen<T>() where T : Component => Switch<T>(m_holder.sceneObjects.Find(o => o.GetComponent<T>() != null), false);

    /// <summary>
    /// An unknown key switches nothing and gives null. A chest without a T is switched all the
    /// same, though the result is null.
    /// </summary>
    public T? EnableScreen<T>(string chestKey) where T : Component => Switch<T>(m_holder.gachaObjectViews.GetValueOrDefault(chestKey)?.Object, true);

    public T? DisableScreen<T>(string chestKey) where T : Component =>
        Switch<T>(m_holder.gachaObjectViews.GetValueOrDefault(chestKey)?.Object, false);

    public bool HasActiveObjects() => m_holder.sceneObjects.Exists(o => o.ActiveSelf);

    public void PrepareSceneForMetaSwitch(bool isOpening)
    {
        // The hub's two cameras are left out by reference, its lights by the layer that the
        // holder's Init gives them.
        SwitchHost(m_hostCameras, isOpening, Scenes.FindAll<Camera>(includeInactive: true).Where(c => c != sceneCamera && c != camera3d));
        sceneCamera.Enabled = isOpening;
        SwitchHost(m_hostLights, isOpening, Scenes.FindAll<Light>(includeInactive: true).Where(l => l.Object.Layer < Layers.FirstMeta));
    }

    /// <summary>Remembers on the way in what to bring back on the way out.</summary>
    private static void SwitchHost(Dictionary<Component, bool> known, bool isOpening, IEnumerable<Component> present)
    {
        // Openings and closings must alternate: a second opening in a row would record the
        // components as already switched off, and closing would leave them so.
        if (isOpening)
        {
            known.Clear();
            foreach (var component in present) known[component] = component.Enabled;
        }
        foreach (var (component, wasEnabled) in known)
        {
            // A lamp that was on goes off and comes back; one that was off stays off both times.
            // Components destroyed meanwhile are passed over.
            if (component.IsAlive()) component.Enabled = wasEnabled && !isOpening;
        }
    }

    private static T? Switch<T>(SceneObject? target, bool isOn) where T : Component
    {
        target?.SetActive(isOn);
        return target?.GetComponent<T>();
    }
}
