using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Pictures from plain web addresses, such as banners and icons of events. They are kept on disk.</summary>
public interface ISpriteLoaderService
{
    /// <summary>None when it can't be had; the log says why.</summary>
    Task<Sprite?> GetSprite(SpriteLoadData data);

    /// <summary>Deletes the files of pictures that fell out of use. Once, at the end of the start-up.</summary>
    void ClearCacheFolder();

    void SaveMetaData();

    /// <summary>Forgets everything but what the host shows.</summary>
    void ClearMetaSprites();
}
