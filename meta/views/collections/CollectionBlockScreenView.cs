using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>Covers the cards while there are none to see, and shows what they would bring.</summary>
public sealed class CollectionBlockScreenView : Component
{
    private const string UNKNOWN_PICTURE = "new_crap.png";

    [Authored] private AddressableIconView m_picture = null!;

    /// <param name="address">None for a picture that gives nothing away.</param>
    public void Init(string? address) => ShowPicture(string.IsNullOrEmpty(address) ? UNKNOWN_PICTURE : address).Forget(this);

    private async Task ShowPicture(string address)
    {
        m_picture.color = m_picture.color.WithAlpha(0);
        await m_picture.InitAsync(address, ServiceLocator.Get<IFetchService>());
        m_picture.color = m_picture.color.WithAlpha(1);
    }
}
