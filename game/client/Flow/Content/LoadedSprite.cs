using Quarry.Engine.Ui;

namespace AV.Q4.Client.Content;

/// <summary>The picture that one place shows, fetched by its address. The latest wish wins, and whatever came is given back exactly once.</summary>
public sealed class LoadedSprite(SpriteLoader loader)
{
    private Task<Sprite?>? m_loading;

    /// <summary>Nothing until it is there, and where there is none.</summary>
    public Sprite? Sprite { get; private set; }

    /// <returns>False when something else is wanted meanwhile.</returns>
    public async Task<bool> Load(string address)
    {
        var loading = m_loading = loader.LoadSpriteAsync(address);
        var sprite = await loading;
        if (m_loading != loading)
        {
            if (sprite != null) loader.UnloadSprite(sprite);
            return false;
        }
        Release();
        Sprite = sprite;
        return true;
    }

    /// <summary>Gives the picture back. One that is still loading is dropped when it arrives.</summary>
    public void Release()
    {
        m_loading = null;
        if (Sprite != null) loader.UnloadSprite(Sprite);
        Sprite = null;
    }
}
