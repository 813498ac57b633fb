/*
 * Keeps a list of scene objects per group and turns a whole group on or off in one call. Elements
 * register first, and screens then switch by group without knowing the objects. No on or off state
 * is stored, so a switch reaches only what is registered at that moment.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.UISwitchServices;

/// <summary>Parts of the hub's frame that screens show and hide together.</summary>
public enum UIElement
{
    MENU_PANELS,
    PROFILE_PANELS,
    TOP_PANEL,
    BOTTOM_HUB_BUTTON,
    TICKET_VIEW,
    AVATAR_PANELS,
    RIGHT_BUTTONS_PANEL,
    PROFILE_VIEW,
    CLOSE_PANEL,
    EVENT_QUESTS_BUTTONS,
    PROFILE_MENU_BUTTONS,
}

public interface IUISwitchService
{
    void EnableElements(UIElement group);

    void DisableElements(UIElement group);

    void RegisterElement(UIElement group, SceneObject element);

    void RegisterElements(UIElement group, IEnumerable<SceneObject> elements);
}

public sealed class UISwitchService : IUISwitchService
{
    private readonly Dictionary<UIElement, List<SceneObject>> m_objects = [];

    public void EnableElements(UIElement group) => Switch(group, true);

    public void DisableElements(UIElement group) => Switch(group, false);

    public void RegisterElement(UIElement group, SceneObject element) => RegisterElements(group, [element]);

    public void RegisterElements(UIElement group, IEnumerable<SceneObject> elements)
    {
        // The list is made at a group's first registration; later ones append to it.
        if (!m_objects.TryGetValue(group, out var members)) m_objects[group] = members = [];
        members.AddRange(elements);
    }

    private void Switch(UIElement group, bool isOn)
    {
        // A group without registrations counts as empty.
        foreach (var element in m_objects.GetValueOrDefault(group) ?? [])
        {
            // Destroyed objects stay in the list, hence the check at each switch.
            if (element.IsAlive()) element.SetActive(isOn);
        }
    }
}
