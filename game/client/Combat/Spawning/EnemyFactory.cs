/*
 * Has the server API enter an enemy into the game state, then loads its object and fills it from
 * that state under the same id. Both ways of making one end in Create. As loading takes time, each
 * Create remembers the visit it began in, and an unloading location raises that number, so
 * latecomers are thrown away. The result is null whenever a step fails.
 */
using System.Numerics;
using AV.Q4.Client.Content;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Makes enemies during play: first in the game state, then for the eye.</summary>
public sealed class EnemyFactory : IEnemyFactory, IInitializable, IDisposable
{
    private int m_visit;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize() => signalBus.Subscribe<BeforeLocationUnload>(OnLocationUnload);

    public void Dispose() => signalBus.Unsubscribe<BeforeLocationUnload>(OnLocationUnload);

    /// <summary>It comes out of the nest and goes for the player at once.</summary>
    public async Task<SceneObject?> TryCreateHiveEnemy(int hiveId, Vector3 position, Quaternion rotation)
    {
        // The server API also gives the id and the address of what to load; if it refuses, nothing
        // is loaded.
        if (!serverApi.TryCreateHiveEnemy(hiveId, position, rotation.ToEuler().Y, out var id, out var address)) return null;
        if (await Create(address, id, position, rotation) is not { } enemy) return null;
        // An enemy without an AI is still returned, only without entry and target.
        if (enemy.GetComponentInChildren<EnemyCharacterAI>()?.stateMachine is { } mind)
        {
            mind.PlayEntry();
            // The entry is begun before the target is given.
            mind.SetTarget(playerCharacter);
        }
        return enemy;
    }

    /// <summary>
    /// Here the caller names the address, and the enemy gets no target.
    /// </summary>
    public async Task<SceneObject?> TryCreateEnemy(string address, CharacterState template, Vector3 position, Quaternion rotation) =>
        serverApi.TryCreateEnemy(template, position, rotation.ToEuler().Y, out var id) ? await Create(address, id, position, rotation) : null;

    private async Task<SceneObject?> Create(string address, int serverId, Vector3 position, Quaternion rotation)
    {
        // Must be read before the wait. If it is 3 now and the location unloads during loading,
        // m_visit is 4 afterwards and the enemy is destroyed.
        var visit = m_visit;
        // The object is made inactive and gets its server id on the way, so it is not switched on
        // until the visit has been checked.
        var enemy = await resourceManager.LoadAsyncAndInstantiate(
            address, position, rotation, made => made.GetComponent<SynchronizableObjectId>()!.SetServerId(serverId), active: false);
        if (enemy == null) return null;
        if (visit != m_visit)
        {
            // The player has left, and elsewhere the same number is somebody else.
            enemy.Destroy();
            return null;
        }
        enemy.SetActive(true);
        // The id must be set by now, as it tells which entry of the location state belongs to this
        // enemy.
        enemy.GetComponent<SynchronizableObjectId>()!.RestoreStateFrom(gameState.GetReadOnlyLocationState()!);
        return enemy;
    }

    private void OnLocationUnload() => m_visit++;
}
