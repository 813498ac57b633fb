using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Conditions;

/// <summary>What must hold before an object can be used. Authored on the object, or made from the settings of its kind.</summary>
public abstract class BaseInteractiveObjectCondition : IAuthoredRecord
{
    [Authored(Meaning = "What the player says while the condition doesn't hold")]
    private LocalizedString m_localizedMessage = new();

    public virtual string unavailableMessage => m_localizedMessage.ToString();

    public abstract InteractionConditionType type { get; }

    public abstract bool IsMet();

    /// <summary>Runs when the interaction is over.</summary>
    public virtual void Apply() { }

    public virtual void RestoreState(BaseInteractionCondition settings)
    {
        if (!string.IsNullOrEmpty(settings.unavailableMessage))
        {
            m_localizedMessage = LocalizationExtensions.CreateStringUI(settings.unavailableMessage);
        }
    }

    public override string ToString() => type.ToString();
}
