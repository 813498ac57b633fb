/*
 * Sets the outline layer on the mesh renderers under this object when it wakes, and again on each
 * mesh or weapon that the clothing and weapon instantiators report through their events. Either
 * instantiator may be missing; its changes are then not followed.
 */
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Puts the player, and all he wears and holds, also later, on the layer that is drawn with an outline.</summary>
public sealed class PlayerEquipmentOutline : Component
{
    /// <summary>
    /// Scratch list reused by each call of ApplyLayer; it holds nothing of meaning between calls.
    /// </summary>
    private readonly List<Renderer> m_found = [];
    private PlayerClothingInstantiator? m_clothing;
    private PlayerWeaponInstantiator? m_weapon;

    protected override void OnWake()
    {
        m_clothing = GetComponentInChildren<PlayerClothingInstantiator>();
        m_weapon = GetComponentInChildren<PlayerWeaponInstantiator>();
        m_clothing?.ClothLoaded += ApplyLayer;
        m_weapon?.WeaponLoaded += ApplyLayer;
        ApplyLayer(Object);
    }

    protected override void OnDestroy()
    {
        m_clothing?.ClothLoaded -= ApplyLayer;
        m_weapon?.WeaponLoaded -= ApplyLayer;
    }

    private void ApplyLayer(SceneObject part)
    {
        m_found.Clear();
        part.GetComponentsInChildren(m_found);
        foreach (var renderer in m_found)
        {
            // Renderers of other kinds keep the layer they have.
            if (renderer is MeshRenderer or SkinnedMeshRenderer) renderer.Object.Layer = Layers.Outline;
        }
    }
}
