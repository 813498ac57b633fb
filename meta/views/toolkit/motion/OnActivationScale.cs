/*
 * Writes the authored scale to the referenced transform at each enabling, over whatever was there;
 * disabling doesn't put the old one back.
 */
using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Gives something a size whenever this appears.</summary>
public sealed class OnActivationScale : Component
{
    [Authored] private Transform m_transform = null!;
    [Authored] private Vector3 m_scale = Vector3.One;

    protected override void OnEnable() => m_transform.LocalScale = m_scale;
}
