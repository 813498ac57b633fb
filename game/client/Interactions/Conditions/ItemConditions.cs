using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Conditions;

/// <summary>The player carries an item, or has found it here: what was in a crate comes into his bag only when he leaves.</summary>
public class ContainsItemInteractiveObjectCondition : BaseInteractiveObjectCondition
{
    [Authored(Meaning = "Name of an item")] private string m_requiredItem = "";

    public override InteractionConditionType type => InteractionConditionType.CONTAINS_ITEM;

    public string requiredItem => m_requiredItem;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public override bool IsMet() =>
        string.IsNullOrEmpty(m_requiredItem)
        || gameState.CountCarried(m_requiredItem) > 0
        || gameState.GetReadOnlyLocationState()?.CanUseLocationItem(m_requiredItem) == true
        || itemConfigs.GetConfig(m_requiredItem) is { } item && gameState.CountFound(item) > 0;

    public override void RestoreState(BaseInteractionCondition settings)
    {
        base.RestoreState(settings);
        m_requiredItem = ((ItemInteractionCondition)settings).requiredItem;
    }
}

/// <summary>Uses the item up.</summary>
public sealed class ConsumeItemInteractiveObjectCondition : ContainsItemInteractiveObjectCondition
{
    public override InteractionConditionType type => InteractionConditionType.CONSUME_ITEM;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override void Apply() => serverApi.ConsumeItem(requiredItem);
}
