using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>Fetches the picture that its sprite renderer shows. The latest wish wins, and what was loaded is given back.</summary>
public sealed class AsyncSpriteRenderer : KeelBehaviour
{
    private Task<Sprite?>? m_activeTask;

    /// <summary>The one that was loaded here, and belongs to this.</summary>
    private Sprite? m_sprite;

    private SpriteRenderer spriteRenderer => field ??= GetComponent<SpriteRenderer>()!;

    [Dependency] private SpriteLoader spriteLoader { get; set; } = null!;

    public async Task SetSpriteAsync(string address)
    {
        BuildUp();
        var loading = m_activeTask = spriteLoader.LoadSpriteAsync(address);
        if (await loading is not { } sprite) return;
        if (m_activeTask != loading || !this.IsAlive())
        {
            spriteLoader.UnloadSprite(sprite);
            return;
        }
        SetSprite(sprite);
        m_sprite = sprite;
    }

    /// <summary>Shows a picture that belongs to the caller.</summary>
    public void SetSprite(Sprite? sprite)
    {
        m_activeTask = null;
        GiveBack();
        spriteRenderer.Sprite = sprite;
    }

    public void UnloadSprite()
    {
        m_activeTask = null;
        if (m_sprite != null && spriteRenderer.IsAlive() && spriteRenderer.Sprite == m_sprite) spriteRenderer.Sprite = null;
        GiveBack();
    }

    protected override void OnDestroy() => UnloadSprite();

    private void GiveBack()
    {
        if (m_sprite == null) return;
        spriteLoader.UnloadSprite(m_sprite);
        m_sprite = null;
    }
}
