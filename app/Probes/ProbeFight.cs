using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Shared;
using AV.Q4.Shared.Core.Combat;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Character;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Utilities;
using KeelDI;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>
/// Makes a probe scene a place to fight in, with the enemies that stand in it. The key G
/// ends a fight with a finishing move, H takes a third of every enemy's health.
/// </summary>
public sealed class ProbeFight : KeelBehaviour
{
    [Authored(Meaning = "What the player holds")] private string m_weapon = "";

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private PlayerStateMachine playerStateMachine { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnStart()
    {
        serverApi.SetLastVisitedLocation(1, LocationUtils.HOME_LOCATION_ID);
        if (m_weapon.Length > 0)
        {
            // With the first slot empty, the new weapon goes into the player's hand and not into the second slot.
            serverApi.TryDeleteItem(serverApi.gameState.readOnlyEquipment.GetCellInfo(EquipmentCellType.PRIMARY));
            serverApi.TryEquipDroppedItem(itemConfigs.GetConfig(m_weapon)!, 1);
        }
        // Somebody who tries out enemies takes many blows, and a new player has too few bandages for that.
        serverApi.TryReceiveItem(itemConfigs.GetConfig("Bandage")!, 5, ItemGatheringType.DEFAULT_ITEM);
        combat.InitLocation(Scenes.Find<PlayerCombatCharacter>()!);
        foreach (var enemy in Scenes.FindAll<ProbeEnemy>()) enemy.Begin();
    }

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.H))
        {
            foreach (var enemy in Scenes.FindAll<MobCombatCharacter>()) serverApi.PerformDamage(enemy, enemy.health.maxHealth / 3f);
        }
        if (!Input.WentDown(Key.G)) return;
        targetDetector.UpdateState();
        if (targetDetector.mainTarget is { } target && combat.player!.attack.TryStartAttack(target))
            playerStateMachine.ChangeState(AIStateType.PERFORM_FATALITY);
    }
}

/// <summary>Registers the enemy on its object in the game state, which starts the enemy's AI.</summary>
public sealed class ProbeEnemy : KeelBehaviour
{
    [Authored(Meaning = "Its name in Enemies.json")] private string m_kind = "";
    [Authored] private EnemyStateMachineType m_mind;
    [Authored] private CharacterSide m_side = CharacterSide.ENEMY;
    [Authored(Meaning = "0 for that of its kind")] private int m_health;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IConfigStorage<CharacterConfig> characterConfigs { get; set; } = null!;

    public void Begin()
    {
        var kind = characterConfigs.GetConfig(m_kind)!;
        var state = new CharacterState
        {
            configId = kind.serverId,
            health = m_health > 0 ? m_health : kind.maxHealth,
            characterSide = m_side,
            enemyStateMachineType = m_mind,
            trapState = GetComponent<IPassiveExplosionTrapStateMachineSettings>() is { } trap
                ? TrapState.CreateExplosionTrapState(trap.explosionRange, 30, trap.explosionDelayTimeSec) : null,
        };
        serverApi.TryCreateEnemy(state, Transform.Position, Transform.Rotation.ToEuler().Y, out var id);
        foreach (var part in Object.Components.OfType<IRuntimeLocationObject>().ToArray())
        {
            part.RestoreStateFrom(id, serverApi.gameState.GetReadOnlyLocationState()!);
        }
    }
}
