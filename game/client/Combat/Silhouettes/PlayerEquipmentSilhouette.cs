/*
 * Applies one look to the whole player on waking, and again to each piece of clothing or weapon
 * when its instantiator reports it loaded. All parts share the one material that the base class
 * clones.
 */
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Shows the player through walls, with all he wears and holds, also what he puts on later.</summary>
public sealed class PlayerEquipmentSilhouette : BaseSilhouette
{
    [Authored] private Color m_color = Color.White;
    [Authored(Meaning = "How bright its stripes are")] private float m_power = 1;
    [Authored(Meaning = "How wide they are, from 0 to 1")] private float m_fill = 0.05f;

    private PlayerClothingInstantiator? m_clothing;
    private PlayerWeaponInstantiator? m_weapon;

    protected override void OnWake()
    {
        m_clothing = GetComponentInChildren<PlayerClothingInstantiator>();
        m_weapon = GetComponentInChildren<PlayerWeaponInstantiator>();
        m_clothing?.ClothLoaded += Apply;
        m_weapon?.WeaponLoaded += Apply;
        // Covers what hangs on the player already, inactive parts included; whatever is loaded
        // afterwards has new renderers and comes through the events.
        Apply(Object);
    }

    protected override void OnDestroy()
    {
        m_clothing?.ClothLoaded -= Apply;
        m_weapon?.WeaponLoaded -= Apply;
    }

    private void Apply(SceneObject part) => ApplyMaterials(part, m_color, m_power, m_fill);
}
