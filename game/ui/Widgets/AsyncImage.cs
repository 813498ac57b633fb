using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.BaseComponents;

/// <summary>
/// Shows a picture by its address as soon as it is there. The latest request wins, and whatever was loaded is given back
/// exactly once. Hidden while there is nothing to show.
/// </summary>
public sealed class AsyncImage : KeelBehaviour
{
    private Task<Sprite?>? m_activeTask;

    /// <summary>The one that was loaded here, and belongs to this.</summary>
    private Sprite? m_sprite;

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
        Object.SetActive(false);
        var loading = spriteLoader.LoadSpriteAsync(address);
        m_activeTask = loading;
        var sprite = await loading;
        if (sprite == null) return;
        if (m_activeTask != loading)
        {
            spriteLoader.UnloadSprite(sprite);
            return;
        }
        m_activeTask = null;
        if (!this.IsAlive())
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
        if (!image.IsAlive() || !Object.IsAlive()) return;
        image.Sprite = sprite;
        Object.SetActive(true);
    }

    public void UnloadSprite()
    {
        // What is still on its way would show up again.
        m_activeTask = null;
        if (Object.IsAlive()) Object.SetActive(false);
        if (m_sprite != null && image.IsAlive() && image.Sprite == m_sprite) image.Sprite = null;
        GiveBack();
    }

    public void SetAlpha(float alpha) => image.Color = image.Color.WithAlpha(alpha);

    protected override void OnDestroy() => UnloadSprite();

    private void GiveBack()
    {
        if (m_sprite == null) return;
        spriteLoader.UnloadSprite(m_sprite);
        m_sprite = null;
    }
}
