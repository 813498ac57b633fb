/*
 * Tells the highlighters which colour to use, from lists authored on this component. Containers
 * are looked up by state and other objects by interaction type, while enemies have a single
 * colour. A missing entry is logged and answered with the default grey, so callers get a colour in
 * any case.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Chests;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.UI;

public interface IHighlightColorProvider
{
    Color GetContainerColor(IInteractiveObject interactiveObject);

    Color GetInteractionColor(InteractionType type);

    Color GetEnemyColor();
}

public sealed class HighlightColorProvider : Component, IHighlightColorProvider
{
    private static readonly ILog m_log = new Log<HighlightColorProvider>();
    private static readonly Color m_defaultColor = new(0.5f, 0.5f, 0.5f, 1);

    [Authored] private List<ContainerColor> m_containerColors = [];
    /// <summary>
    /// Starts as the default grey until another colour is authored.
    /// </summary>
    [Authored(Meaning = "Of a chest that was searched")] private Color m_emptyContainerColor = m_defaultColor;
    [Authored] private List<InteractionColor> m_interactionColor = [];
    [Authored] private Color m_enemyColor = new(1, 0, 0, 1);

    public Color GetContainerColor(IInteractiveObject interactiveObject)
    {
        switch (interactiveObject)
        {
            case CharacterTrapView:
                // A CharacterTrapView has no state that is asked for here, so it takes the colour
                // of a closed container.
                return GetStateColor(ContainerState.CLOSED);
            case LocationChestView chest:
                // A chest whose container isn't there counts as closed.
                var state = chest.readOnlyContainer?.containerState ?? ContainerState.CLOSED;
                // An opened chest has a field of its own, so an OPENED entry in the list has no
                // effect on chests.
                return state == ContainerState.OPENED ? m_emptyContainerColor : GetStateColor(state);
            default:
                m_log.Error("Not found correct view for container", this);
                return m_defaultColor;
        }
    }

    public Color GetInteractionColor(InteractionType type)
    {
        // Find takes the first match, so of two entries for one type the later is ignored. Without
        // a match it gives null and the default is used.
        if (m_interactionColor.Find(c => c.InteractionType == type) is { } found) return found.Color;
        m_log.Error($"Can't find highlight color for interaction {type}", this);
        return m_defaultColor;
    }

    public Color GetEnemyColor() => m_enemyColor;

    private Color GetStateColor(ContainerState state)
    {
        if (m_containerColors.Find(c => c.State == state) is { } found) return found.Color;
        m_log.Error($"Can't find highlight color for container with state {state}", this);
        return m_defaultColor;
    }

    /// <summary>
    /// A class and not a struct: for a missing entry Find then gives null, which the pattern in
    /// GetStateColor rejects. A struct would match with empty values.
    /// </summary>
    public sealed class ContainerColor : IAuthoredRecord
    {
        [Authored] public ContainerState State { get; set; }

        [Authored] public Color Color { get; set; }
    }

    public sealed class InteractionColor : IAuthoredRecord
    {
        [Authored] public InteractionType InteractionType { get; set; }

        [Authored] public Color Color { get; set; }
    }
}
