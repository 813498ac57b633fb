/*
 * Fills a tile with the name, info text and background of one announced collection, and remembers
 * the picture's path in Init so that IsReady can ask the loader about that same resource.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>A collection that nobody can have yet.</summary>
public sealed class ComingSoonCollectionItemView : Component
{
    [Authored] private AddressableIconView m_background = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private AVLocalisedRichText m_infoText = null!;

    private string m_path = "";

    private static IFetchService Fetcher => ServiceLocator.Get<IFetchService>();

    public void Init(CollectionComingSoonUIConfig config)
    {
        m_path = config.preview;
        Object.Name = config.id;
        m_nameText.SetKey(config.nameLocale);
        m_infoText.SetKey(config.infoLocale);
        m_background.Init(m_path, Fetcher);
    }

    /// <summary>
    /// Asks about the background alone; the two texts don't hold the tile back.
    /// </summary>
    public bool IsReady() => AddressableImageLoader.IsResourceReady(m_path, Fetcher);
}
