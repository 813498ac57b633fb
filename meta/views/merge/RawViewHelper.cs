namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>How far a row of cards has appeared. The next one waits for it.</summary>
public sealed class RawViewHelper(RawViewHelper? previousRaw)
{
    public readonly RawViewHelper? m_previousRaw = previousRaw;
    public bool m_finished;
    public bool m_needAppearAnimation;

    public bool CanBegin => m_previousRaw is not { m_needAppearAnimation: true, m_finished: false };

    public static List<RawViewHelper> CreateRows(int count)
    {
        var rows = new List<RawViewHelper>(count);
        for (var i = 0; i < count; i++) rows.Add(new RawViewHelper(rows.LastOrDefault()));
        return rows;
    }
}
