/*
 * Passes the completion of the neighbouring interactive object on to events set up by authors, but
 * only while this component is enabled.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Lets authors attach something to the use of the object beside it.</summary>
public sealed class InteractiveObjectCallback : Component
{
    [Authored] private AuthoredEvents m_onInteractionCompleted = new();

    private IInteractiveObject? m_interactiveObject;

    protected override void OnWake()
    {
        m_interactiveObject = GetComponent<IInteractiveObject>();
        this.CheckNotNull(m_interactiveObject);
    }

    protected override void OnEnable()
    {
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted += m_onInteractionCompleted.Invoke;
    }

    protected override void OnDisable()
    {
        // Removal works although the method group makes a new delegate, because delegates compare
        // by target and method.
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted -= m_onInteractionCompleted.Invoke;
    }
}
