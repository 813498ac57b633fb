/*
 * Builds the album anew whenever the screen is enabled and takes it down when it is disabled.
 * OnEnable joins each collection's config with the player's record and the UI config, adds a tile
 * for it, and then adds the tiles of the announced collections. Add notes each clone in m_tiles,
 * which is how OnDisable finds what to destroy. Both ends also move the collection tutorial on,
 * each from a step of its own.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>The album: every collection, and those that will come.</summary>
public sealed class ItemsScreenView : Component
{
    [Authored] private SceneObject m_collectionTemplate = null!;
    [Authored] private SceneObject m_comingSoonTemplate = null!;
    [Authored] private SceneObject m_holder = null!;

    private readonly List<SceneObject> m_tiles = [];

    private static TutorialViewModel Tutorials => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnEnable()
    {
        FinishStep(TutorialConstants.COLLECTION_OPEN_SCREEN_STATE_ID);
        var configs = ServiceLocator.Get<IConfigService>();
        var records = ServiceLocator.Get<ItemsViewModel>().collections;
        // A collection without a record still gets its tile, with a null m_modelData. One without
        // a UI config is dropped before the sorting, which needs its order.
        var collections = (configs.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS) ?? [])
            .Select(c => new FullCollectionItemData
            {
                m_id = c.id,
                m_modelData = records.GetValueOrDefault(c.id),
                m_configData = c,
                m_configUiData = configs.FindCollectionUi(c.id),
            })
            .Where(c => c.m_configUiData != null)
            .OrderBy(c => c.m_configUiData!.order);
        foreach (var collection in collections) Add<CollectionItemView>(m_collectionTemplate).Init(collection);
        var announced = configs.GetConfig<List<CollectionComingSoonUIConfig>>(ConfigsNames.COMING_SOON_COLLECTIONS_UI) ?? [];
        // These are sorted among themselves; an order of 1 here doesn't put a tile before the
        // collections above.
        foreach (var soon in announced.OrderBy(c => c.order)) Add<ComingSoonCollectionItemView>(m_comingSoonTemplate).Init(soon);
    }

    protected override void OnDisable()
    {
        FinishStep(TutorialConstants.COLLECTION_STATE_ID);
        foreach (var collection in ServiceLocator.Get<ItemsViewModel>().collections) CollectionBadges.TurnOffNews(collection.Key);
        foreach (var tile in m_tiles) tile.Destroy();
        m_tiles.Clear();
    }

    /// <summary>
    /// Acts just when the tutorial stands at this very step, so that other visits to the album
    /// don't push it on.
    /// </summary>
    private static void FinishStep(string step)
    {
        if (Tutorials.IsAt(TutorialConstants.COLLECTION_TUTORIAL_ID, step))
            Tutorials.executeTutorialAction.Execute((TutorialConstants.COLLECTION_TUTORIAL_ID, TutorialConstants.DEFAULT_CLIENT_STEP));
    }

    /// <summary>
    /// The template must carry a T, since the result is used without a check.
    /// </summary>
    private T Add<T>(SceneObject template) where T : Component
    {
        var tile = template.Clone(m_holder.Transform);
        m_tiles.Add(tile);
        return tile.GetComponent<T>()!;
    }
}
