namespace AV.Q4.Client.Core.Items;

/// <summary>Lets an enemy drop what it carried when it dies.</summary>
public sealed class CharacterItemDropper : KeelBehaviour
{
    private const int NULL_DROP_ID = 0;

    private static readonly ILog m_log = new Log<CharacterItemDropper>();

    private ICombatCharacter? m_character;
    private ItemConfig? m_droppedItemConfig;
    private int m_dropItemsCount;
    private int m_rewardId;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IItemDropper itemDropper { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void Init(ICombatCharacter character, IReadOnlyLocationState locationState)
    {
        if (!locationState.TryGetCharacterState(character.serverId, out var state))
        {
            m_log.Error($"Can't find container state for character #{character.serverId}");
            return;
        }
        if (character.health.isDead)
        {
            m_log.Info($"Character #{character.serverId} is already dead");
            return;
        }
        m_character = character;
        m_rewardId = state!.rewardConfigId;
        if (state.dropItemId != NULL_DROP_ID)
        {
            m_droppedItemConfig = itemConfigs.GetConfig(state.dropItemId);
            m_dropItemsCount = state.dropItemCount;
            if (m_droppedItemConfig == null) m_log.Error($"Can't find config for drop item #{state.dropItemId}");
        }
        character.health.Dead += OnCharacterDead;
    }

    protected override void OnDestroy()
    {
        if (m_character != null) m_character.health.Dead -= OnCharacterDead;
    }

    private void OnCharacterDead()
    {
        m_character!.health.Dead -= OnCharacterDead;
        if (m_droppedItemConfig != null && m_dropItemsCount > 0)
            itemDropper.DropItem(m_character, m_droppedItemConfig, m_dropItemsCount, isReward: true);
        if (m_rewardId < 1) return;
        var rewards = new Dictionary<ItemConfig, int>();
        serverApi.GetEnemyRewards(m_character.serverId, rewards);
        foreach (var (item, count) in rewards) itemDropper.DropItem(m_character, item, count, isReward: false);
    }
}
