/*
 * Keeps the objects that the avatar's animations can show, found by object name. OnWake fills the
 * dictionary from the authored list and starts listening to the translator; from then on an
 * ActivateItemEvent names an item and says whether it is switched on or off.
 */
using Ambervale.Lodestar.MVVM.Views.Avatar;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>What the avatar takes into its hands while it plays certain animations.</summary>
public sealed class AvatarAnimationItemsHolderComponent : Component
{
    private const string LOG_PREFIX = nameof(AvatarAnimationItemsHolderComponent);

    [Authored(Meaning = "Known to the animations by their names")] private List<SceneObject> m_items = [];
    [Authored] private StateMachineEventTranslator m_stateMachineEventTranslator = null!;

    private readonly Dictionary<string, SceneObject> m_itemsDictionary = [];

    protected override void OnWake()
    {
        foreach (var item in m_items)
        {
            if (!m_itemsDictionary.TryAdd(item.Name, item)) LogService.LogWarning("Duplicate elements " + item.Name, LOG_PREFIX);
            // Overwrites whatever TryAdd left, so of two items with one name the later in the list
            // is the one that events reach.
            m_itemsDictionary[item.Name] = item;
        }
        m_stateMachineEventTranslator.m_activateItemEvent += ActivateItemEventActionHandler;
    }

    protected override void OnDisable()
    {
        // An animation cut short sends no closing event, so items still switched on are put away
        // here.
        foreach (var item in m_itemsDictionary.Values) item.SetActive(false);
    }

    private void ActivateItemEventActionHandler(ActivateItemEvent data)
    {
        if (m_itemsDictionary.TryGetValue(data.m_itemKey, out var item)) item.SetActive(data.m_state);
        else LogService.LogError("Cant find item " + data.m_itemKey, LOG_PREFIX);
    }
}
