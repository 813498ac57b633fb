/*
 * Fetches a sprite through the sprite service and shows it on an Image or a SpriteRenderer. Both
 * of these overloads hand Load two small setters, one for the sprite and one for the alpha, so
 * that the waiting is written once for both kinds of target.
 */
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Helpers.Loaders;

/// <summary>Puts pictures from the net where they are shown. Until they are there, nothing is.</summary>
public static class CdnSpriteLoader
{
    public static Task<Sprite?> LoadSprite(SpriteLoadData? data, ISpriteLoaderService loader) =>
        data == null ? Task.FromResult<Sprite?>(null) : loader.GetSprite(data);

    public static Task LoadSprite(SpriteLoadData? data, Image image, ISpriteLoaderService loader, CancellationTokenSource? cancellation = null) =>
        Load(data, image, loader, cancellation, sprite => image.Sprite = sprite, alpha => image.Color = image.Color.WithAlpha(alpha));

    public static Task LoadSprite(SpriteLoadData? data, SpriteRenderer renderer, ISpriteLoaderService loader,
        CancellationTokenSource? cancellation = null) =>
        Load(data, renderer, loader, cancellation, sprite => renderer.Sprite = sprite, alpha => renderer.Color = renderer.Color.WithAlpha(alpha));

    private static async Task Load(
        SpriteLoadData? data, Component target, ISpriteLoaderService loader, CancellationTokenSource? cancellation,
            Action<Sprite?> show, Action<float> fade)
    {
        // Without data the target keeps its sprite and its alpha.
        if (data == null) return;
        fade(0);
        var sprite = await loader.GetSprite(data);
        // The target may have been destroyed during the wait. After a cancellation it keeps its
        // former sprite, yet its alpha still returns to 1, or it would stay invisible.
        if (!target.IsAlive()) return;
        if (cancellation?.IsCancellationRequested != true) show(sprite);
        fade(1);
    }
}
