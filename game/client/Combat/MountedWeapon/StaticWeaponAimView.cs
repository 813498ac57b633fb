/*
 * Draws a straight line as long as the weapon shoots, hidden until somebody takes the gun.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Shows where the barrel points.</summary>
public sealed class StaticWeaponAimView : Component, IInteractionListener
{
    [Authored] private LineRenderer m_aimHelper = null!;

    public void OnInitialize()
    {
        // The length is an authored value of StaticWeaponShoot, so it can be read before that
        // component has been set up.
        m_aimHelper.SetPoints([Vector3.Zero, new Vector3(0, 0, GetComponentInParent<StaticWeaponShoot>()!.shootDistance)]);
        m_aimHelper.Enabled = false;
    }

    public void OnStartInteraction() => m_aimHelper.Enabled = true;

    public void OnEndInteraction() => m_aimHelper.Enabled = false;
}
