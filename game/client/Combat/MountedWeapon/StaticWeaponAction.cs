/*
 * Runs authored events when StaticWeapon is taken and when DisableWeapon ends its use; the
 * player's death goes through Dismount alone and runs none.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Whatever else belongs to taking the weapon and leaving it.</summary>
public sealed class StaticWeaponAction : Component, IInteractionListener
{
    [Authored] private AuthoredEvents m_onStartInteraction = new();
    [Authored] private AuthoredEvents m_onEndInteraction = new();

    public void OnInitialize() { }

    public void OnStartInteraction() => m_onStartInteraction.Invoke();

    public void OnEndInteraction() => m_onEndInteraction.Invoke();
}
