using System.Reflection;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Signals;
using AV.Q4.Shared;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>
/// Counts what must not grow each time the player comes home, or the game leaks memory: objects, loaded assets,
/// characters known to the fight, and listeners of the game state.
/// </summary>
internal static class SteadyCounts
{
    public static Dictionary<string, int> Take(IReadOnlyGameState state, ICombat combat, SignalBus signals)
    {
        object[] parts =
        [
            state.readOnlyPlayerProfile, state.readOnlyLocationsPassing, state.readOnlyPlayerState, state.readOnlyWeaponState,
                state.readOnlyInventory,
            state.readOnlyEquipment, state.readOnlyPlayerAbilityEffects, state.readOnlyRewards, state.readOnlyQuests, state.readOnlyCraftBonuses,
        ];
        var counts = parts.ToDictionary(p => "listeners of " + p.GetType().Name, CountListeners);
        counts["listeners before a place"] = signals.GetSubscribersCount<BeforeLocationInitialized>();
        counts["listeners to a new place"] = signals.GetSubscribersCount<LocationInitialized>();
        counts["listeners after a place"] = signals.GetSubscribersCount<BeforeLocationUnload>();
        counts["scene objects"] = Scenes.FindAll<Transform>(includeInactive: true).Count;
        counts["fighters"] = combat.characters.Count;
        counts["loaded assets"] = Assets.LoadedCount;
        return counts;
    }

    private static int CountListeners(object part) => part.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
        .Select(f => f.GetValue(part)).OfType<MulticastDelegate>().Sum(d => d.GetInvocationList().Length);
}
