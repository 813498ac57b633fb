/*
 * Draws a separate figure of the player into a texture that windows can show. Show creates the
 * texture, points the camera at it and switches the children on; Hide undoes this and disposes the
 * texture. Clothes and weapons that load later are moved to the preview's layer by events.
 * PlayerRotationHandler passes the drags on to Rotate.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Dressing;

/// <summary>The player's figure, as windows show it.</summary>
public interface IEquipmentView3D
{
    /// <summary>Draws the figure into this picture until <see cref="Hide"/>.</summary>
    Texture Show();

    /// <summary>
    /// The texture that Show returned is disposed here, so a window has to stop using it.
    /// </summary>
    void Hide();

    void Rotate(float delta);
}

/// <summary>Keeps a second figure, out of everyone's sight, for a camera of its own.</summary>
public sealed class EquipmentView3D : Component, IEquipmentView3D
{
    private const int RENDER_TEXTURE_WIDTH = 2048;
    private const int RENDER_TEXTURE_HEIGHT = 2048;

    [Authored(Meaning = "Degrees for each unit of a drag")] private float m_rotationMultiplier = 1;
    [Authored(Meaning = "Carries the figure")] private Transform? m_rotationRoot;
    [Authored] private Camera? m_equipmentCamera;

    private RenderTexture? m_renderTexture;
    private PlayerClothingInstantiator? m_clothingInstantiator;
    private PlayerWeaponInstantiator? m_weaponInstantiator;

    public Texture Show()
    {
        m_rotationRoot?.Rotation = System.Numerics.Quaternion.Identity;
        // Made on first need and kept until Release, so a second Show without a Hide returns the
        // same picture.
        m_renderTexture ??= new RenderTexture(RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT);
        m_equipmentCamera?.Target = m_renderTexture;
        // The mask has one bit for each layer: on layer 5 it is 32, and the camera sees that layer
        // alone.
        m_equipmentCamera?.Mask = 1 << Object.Layer;
        SetShown(true);
        return m_renderTexture.Texture;
    }

    public void Hide()
    {
        Release();
        SetShown(false);
    }

    /// <summary>
    /// Against the sign of the drag: with a multiplier of 1, a delta of 10 turns the figure by -10
    /// degrees about the vertical axis.
    /// </summary>
    public void Rotate(float delta) => m_rotationRoot?.LocalRotation *= Rotations.Euler(0, -m_rotationMultiplier * delta, 0);

    protected override void OnWake()
    {
        // The children may be switched off at this time, and a plain search would pass over them.
        m_clothingInstantiator = GetComponentInChildren<PlayerClothingInstantiator>(includeInactive: true);
        m_weaponInstantiator = GetComponentInChildren<PlayerWeaponInstantiator>(includeInactive: true);
        this.CheckNotNull(m_clothingInstantiator);
        this.CheckNotNull(m_weaponInstantiator);
        this.CheckNotNull(m_rotationRoot);
        // What hangs on the figure already is moved at once; parts loaded afterwards come through
        // the two events.
        if (m_rotationRoot != null) KeepForPreview(m_rotationRoot.Object);
        m_clothingInstantiator?.ClothLoaded += KeepForPreview;
        m_weaponInstantiator?.WeaponLoaded += KeepForPreview;
        SetShown(false);
    }

    protected override void OnDestroy()
    {
        m_clothingInstantiator?.ClothLoaded -= KeepForPreview;
        m_weaponInstantiator?.WeaponLoaded -= KeepForPreview;
        Release();
    }

    /// <summary>Only the preview's own camera may see it.</summary>
    private void KeepForPreview(SceneObject shown) => shown.SetLayerRecursively(Object.Layer);

    private void Release()
    {
        if (m_renderTexture == null) return;
        // On destruction the camera may be gone before this component. If it still lives, it must
        // let go of the texture before that is disposed.
        if (m_equipmentCamera.IsAlive()) m_equipmentCamera.Target = null;
        m_renderTexture.Dispose();
        m_renderTexture = null;
    }

    private void SetShown(bool isShown)
    {
        // Only the children are switched, so this object itself stays active.
        foreach (var child in Transform.Children) child.Object.SetActive(isShown);
    }
}

/// <summary>Turns the figure by dragging its picture.</summary>
public sealed class PlayerRotationHandler : KeelBehaviour, IPointerHandler
{
    /// <summary>
    /// Both kinds come to the same method, so the beginning of a drag turns the figure by its delta
    /// too.
    /// </summary>
    public PointerKinds Hears => PointerKinds.BeginDrag | PointerKinds.Drag;

    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;

    public void OnPointer(in PointerEvent e) => equipmentView.Rotate(e.Delta.X);
}
