using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Remembers which part of the wardrobe is looked at.</summary>
public sealed class AvatarFilterHandler
{
    private readonly Subject<int> m_onFilterChanged = new();

    public int selectedFilter { get; private set; }

    /// <summary>Also raised when the same filter is chosen again.</summary>
    public Observable<int> onFilterChanged => m_onFilterChanged;

    public void SelectFilter(int key)
    {
        selectedFilter = key;
        m_onFilterChanged.OnNext(key);
    }
}
