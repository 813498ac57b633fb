using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Conditions;

/// <summary>Further conditions for the usable object beside it.</summary>
public sealed class InteractiveObjectConditionsProvider : KeelBehaviour
{
    [Authored] private SetupType m_setupType;
    [Authored] private List<BaseInteractiveObjectCondition> m_conditions = [];

    public enum SetupType
    {
        ADDITIVE,

        /// <summary>Instead of those of its kind.</summary>
        OVERRIDE,
    }

    [Dependency] private IBuilder<BaseInteractiveObjectCondition> builder { get; set; } = null!;

    protected override void OnStart()
    {
        if (GetComponent<IInteractiveObject>() is not { } target) return;
        var own = m_conditions.Select(c => builder.BuildUp(c));
        target.interactionConditions = m_setupType == SetupType.OVERRIDE ? [.. own] : [.. target.interactionConditions, .. own];
    }
}
