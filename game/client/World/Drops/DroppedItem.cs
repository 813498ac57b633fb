using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Items;

/// <summary>Lies and turns until the player comes near, then flies to him and is taken.</summary>
public class DroppedItem : KeelBehaviour
{
    private const float ROTATION_SPEED = 90;

    /// <summary>More than things fly that the player throws off. Among weapons he shall not exchange one for the other at every step.</summary>
    private const float LEFT_DISTANCE = 5;

    [Authored(Meaning = "The part that turns")] private Transform m_rotationParent = null!;
    [Authored] private AuthoredEvents m_onDropStarted = new();
    [Authored] private AuthoredEvents m_onDropEnded = new();
    [Authored] private AuthoredEvents m_onDropReceiveStarted = new();
    [Authored] private AuthoredEvents m_onDropReceiveEnded = new();

    private DropState m_state;
    private ICombatCharacter m_owner = null!;
    private ItemConfig m_itemConfig = null!;
    private int m_itemsCount;
    private bool m_isReward;
    private float m_currentFlyTime;

    /// <summary>How far the player must have gone before this may be taken; 0 once he has.</summary>
    private float m_distanceToLeave;

    /// <summary>The player has it already, and only its picture still flies to him.</summary>
    private bool m_isReceived;

    private enum DropState
    {
        NONE,
        INITIALIZED,
        FALL_ANIMATED,
        RECEIVE_STARTED,
        RECEIVED,
    }

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public virtual void Init(ICombatCharacter owner, ItemConfig itemConfig, int count, bool isReward)
    {
        (m_owner, m_itemConfig, m_itemsCount, m_isReward) = (owner, itemConfig, count, isReward);
        ChangeState(DropState.INITIALIZED);
        // What lies in the yard when the player leaves or ends the game is gone, also a beginner's first shotgun. So what intruders
        // drop is his at once.
        // And so is the key to a victory, wherever he stands as its owner falls.
        m_isReceived = owner is BaseEnemyCombatCharacter
            && (gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID || gameState.HasKeyOf(owner.serverId)) && TryReceive();
        if (owner is PlayerCombatCharacter) OnWeaponExchanged(itemConfig, count);
    }

    protected override void OnCreated()
    {
        gameState.readOnlyInventory.StateUpdated += OnBagChanged;
        gameState.readOnlyEquipment.ItemDropped += OnWeaponExchanged;
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyInventory.StateUpdated -= OnBagChanged;
        gameState.readOnlyEquipment.ItemDropped -= OnWeaponExchanged;
    }

    protected override void OnUpdate()
    {
        if (m_state == DropState.NONE) return;
        if (m_currentFlyTime < gameSettings.dropItemFlyTime)
        {
            m_currentFlyTime += Time.Delta;
            return;
        }
        if (m_state == DropState.INITIALIZED) ChangeState(DropState.FALL_ANIMATED);
        m_rotationParent.Rotation *= Rotations.Yaw(ROTATION_SPEED * Time.Delta);
        if (m_distanceToLeave > 0 && !IsPlayerWithin(m_distanceToLeave)) m_distanceToLeave = 0;
        if (!m_isReceived && (m_distanceToLeave > 0 || !IsPlayerWithin(gameSettings.pickDropItemDistance))) return;
        ChangeState(DropState.RECEIVE_STARTED);
        var way = playerView.pos - Transform.Position;
        Transform.Position += way.Normalized() * MathF.Min(gameSettings.pickDropItemSpeed * Time.Delta, way.Length());
        if (!IsPlayerWithin(gameSettings.receiveDropItemDistance)) return;
        if (!m_isReceived && !TryReceive())
        {
            m_distanceToLeave = gameSettings.pickDropItemDistance;
            ChangeState(DropState.FALL_ANIMATED);
            return;
        }
        ChangeState(DropState.RECEIVED);
        Object.Destroy();
    }

    private void OnWeaponExchanged(ItemConfig thrownOff, int count)
    {
        if (m_state != DropState.NONE && m_itemConfig.IsWeapon()) m_distanceToLeave = LEFT_DISTANCE;
    }

    /// <summary>There may be room now.</summary>
    private void OnBagChanged()
    {
        if (m_state == DropState.FALL_ANIMATED && !m_itemConfig.IsWeapon()) m_distanceToLeave = 0;
    }

    private bool IsPlayerWithin(float distance) => Vector3.DistanceSquared(Transform.Position, playerView.pos) <= distance * distance;

    private void ChangeState(DropState state)
    {
        if (m_state == state) return;
        m_state = state;
        (state switch
        {
            DropState.INITIALIZED => m_onDropStarted,
            DropState.FALL_ANIMATED => m_onDropEnded,
            DropState.RECEIVE_STARTED => m_onDropReceiveStarted,
            _ => m_onDropReceiveEnded,
        }).Invoke();
    }

    private bool TryReceive()
    {
        if (Receive()) return true;
        windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
        return false;
    }

    private bool Receive()
    {
        var window = windowManager.FindWindow<ContainerPanel>();
        if (m_itemConfig.IsWeapon())
        {
            if (!serverApi.TryEquipDroppedItem(m_itemConfig, m_itemsCount)) return false;
            if (gameState.readOnlyEquipment.HasItem(m_itemConfig.id)) analyticEventSender.WeaponEquipped(m_itemConfig.id);
        }
        // Whoever has no bag puts on the one he finds, and carries home more from here on.
        else if (m_itemConfig.IsBag() && gameState.readOnlyEquipment.bag == null)
        {
            if (!serverApi.TryEquipDroppedItem(m_itemConfig, 1)) return false;
        }
        else if (m_isReward && m_itemConfig.type != ItemType.FOOD)
        {
            serverApi.PickupCharacterDrop(m_owner.serverId);
            if (gameState.GetReadOnlyLocationState()?.TryGetLocationItem(m_owner.serverId, out var item) == true) window?.OpenAsync(item!);
            return true;
        }
        else
        {
            if (!serverApi.TryReceiveItem(m_itemConfig, m_itemsCount, ItemGatheringType.ENEMY_DROP)) return false;
            if (m_itemConfig.type == ItemType.FOOD && gameState.CanHeal()) serverApi.UseItem(m_itemConfig);
        }
        window?.OpenAsync(m_itemConfig, m_itemsCount);
        return true;
    }
}

/// <summary>Shows the item's own icon.</summary>
public sealed class SpriteDroppedItem : DroppedItem
{
    [Authored] private AsyncSpriteRenderer m_renderer = null!;

    public override void Init(ICombatCharacter owner, ItemConfig itemConfig, int count, bool isReward)
    {
        base.Init(owner, itemConfig, count, isReward);
        m_renderer.SetSpriteAsync(itemConfig.icon).Forget(this);
    }
}
