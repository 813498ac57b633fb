using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>Fetches the picture that its sprite renderer shows.</summary>
public sealed class AsyncSpriteRenderer : KeelBehaviour
{
    private LoadedSprite? m_loaded;

    private SpriteRenderer spriteRenderer => field ??= GetComponent<SpriteRenderer>()!;

    [Dependency] private SpriteLoader spriteLoader { get; set; } = null!;

    public async Task SetSpriteAsync(string address)
    {
        BuildUp();
        m_loaded ??= new LoadedSprite(spriteLoader);
        if (!await m_loaded.Load(address)) return;
        if (this.IsAlive()) spriteRenderer.Sprite = m_loaded.Sprite;
        else m_loaded.Release();
    }

    /// <summary>Shows a picture that belongs to the caller.</summary>
    public void SetSprite(Sprite? sprite)
    {
        m_loaded?.Release();
        spriteRenderer.Sprite = sprite;
    }

    public void UnloadSprite()
    {
        if (m_loaded?.Sprite is { } sprite && spriteRenderer.IsAlive() && spriteRenderer.Sprite == sprite) spriteRenderer.Sprite = null;
        m_loaded?.Release();
    }

    protected override void OnDestroy() => UnloadSprite();
}
