/*
 * Shows either a sprite loaded by address or one handed in by the caller, and releases only the
 * loaded one. `m_loaded` holds that sprite and is reused from one address to the next;
 * `UnloadSprite` gives it up and also runs on destruction.
 */
using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.BaseComponents;

/// <summary>Shows a picture by its address as soon as it is there. Hidden while there is nothing to show.</summary>
public sealed class AsyncImage : KeelBehaviour
{
    private LoadedSprite? m_loaded;

    public Image image => field ??= GetComponent<Image>()!;

    public Material? material
    {
        get => image.Material;
        set => image.Material = value;
    }

    [Dependency] private SpriteLoader spriteLoader { get; set; } = null!;

    public async Task SetSpriteAsync(string address)
    {
        BuildUp();
        // Hides the former picture while the new one loads; if `Load` returns false, the object
        // isn't shown here.
        Object.SetActive(false);
        m_loaded ??= new LoadedSprite(spriteLoader);
        if (!await m_loaded.Load(address)) return;
        // The component may be destroyed during the wait. `OnDestroy` has then already run, so the
        // sprite must be released here.
        if (this.IsAlive()) Show(m_loaded.Sprite);
        else m_loaded.Release();
    }

    /// <summary>Shows a picture that belongs to the caller.</summary>
    public void SetSprite(Sprite? sprite)
    {
        m_loaded?.Release();
        if (!image.IsAlive() || !Object.IsAlive()) return;
        image.Sprite = sprite;
        Object.SetActive(true);
    }

    public void UnloadSprite()
    {
        if (Object.IsAlive()) Object.SetActive(false);
        // Takes the sprite off the image before its release, but leaves one that came from the
        // caller.
        if (m_loaded?.Sprite is { } sprite && image.IsAlive() && image.Sprite == sprite) image.Sprite = null;
        m_loaded?.Release();
    }

    public void SetAlpha(float alpha) => image.Color = image.Color.WithAlpha(alpha);

    protected override void OnDestroy() => UnloadSprite();

    private void Show(Sprite? sprite)
    {
        image.Sprite = sprite;
        Object.SetActive(sprite != null);
    }
}
