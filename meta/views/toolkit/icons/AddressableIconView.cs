/*
 * Loads a sprite by address into an image, hides the image while it has no sprite, and turns to an
 * error picture when loading fails. Each InitAsync cancels the token source of the one before and
 * puts its own into m_loading, which ClearTexture cancels and the error picture's load shares. The
 * load's result leads to onSuccess or to OnError, but a failure after cancellation raises neither.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A picture of the hub's content, by its address. What was asked for last is shown, whatever arrives last.</summary>
public sealed class AddressableIconView : Component
{
    [Authored] private Image? m_image;
    [Authored(Meaning = "Shown instead of a picture that can't be had; its address, or nothing")] private string m_errorIconAssetName = "";
    [Authored(Meaning = "To see what a missing picture looks like: none counts as loaded")] private bool m_forceError;

    private CancellationTokenSource m_loading = new();

    /// <summary>A picture that is there already is shown, and told of, before <see cref="Init"/> returns.</summary>
    public event Action? onSuccess;

    public event Action? onError;

    public Sprite? sprite => Image?.Sprite;

    public int textureWidth => Image?.Sprite?.Width ?? 0;

    public int textureHeight => Image?.Sprite?.Height ?? 0;

    public Color color
    {
        get => Image?.Color ?? Color.Clear;
        set => Image?.Color = value;
    }

    /// <summary>
    /// Looked up again whenever the reference is missing or dead; it can still be null, so callers
    /// use it conditionally.
    /// </summary>
    private Image? Image => m_image.IsAlive() ? m_image : m_image = GetComponent<Image>();

    public void Init(string iconPath, IFetchService fetchService, bool setupErrorImageFirst = false) =>
        InitAsync(iconPath, fetchService, setupErrorImageFirst).Forget(this);

    /// <returns>Whether the picture is shown.</returns>
    public async Task<bool> InitAsync(string iconPath, IFetchService fetchService, bool setupErrorImageFirst = false)
    {
        m_loading.Cancel();
        // Kept in a local too: a later call replaces the field during the awaits, and this one
        // must test its own source.
        var loading = m_loading = new CancellationTokenSource();
        if (setupErrorImageFirst) await SetupErrorImageAsync();
        // A newer request may have come while the error picture was loading.
        if (loading.IsCancellationRequested) return false;
        if (await AddressableImageLoader.LoadSprite(iconPath, Image, fetchService, loading))
        {
            HideWithoutPicture();
            // When forced, a loaded picture falls through to OnError and the result is false.
            if (!m_forceError)
            {
                onSuccess?.Invoke();
                return true;
            }
        }
        // A cancelled load has lost to a newer request or to ClearTexture, so it must not put an
        // error picture over theirs.
        if (!loading.IsCancellationRequested) OnError();
        return false;
    }

    public void ClearTexture()
    {
        m_loading.Cancel();
        Image?.Sprite = null;
        HideWithoutPicture();
    }

    public void OnError()
    {
        // Not awaited, so onError can be raised before the error picture has arrived.
        SetupErrorImageAsync().Forget(this);
        onError?.Invoke();
    }

    protected override void OnWake() => HideWithoutPicture();

    /// <summary>An image without a sprite is a plain box of its colour.</summary>
    private void HideWithoutPicture() => Image?.Enabled = Image.Sprite != null;

    private async Task SetupErrorImageAsync()
    {
        if (string.IsNullOrEmpty(m_errorIconAssetName)) return;
        var fetchService = ServiceLocator.Get<IFetchService>();
        if (await AddressableImageLoader.LoadSprite(m_errorIconAssetName, Image, fetchService, m_loading)) HideWithoutPicture();
    }
}
