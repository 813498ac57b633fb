using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>A card in a row that appears card by card.</summary>
public interface ICardCell
{
    /// <summary>Whether its picture is there, or it needs none.</summary>
    bool IsReady();

    void ShowCard(float opacity);
}

/// <summary>A row of a table of cards. Once their pictures are there, they fade in from left to right.</summary>
public abstract class CardRow : TableCell
{
    [Authored(Meaning = "Seconds")] private float m_showOneCardTime = 0.15f;
    [Authored(Meaning = "Seconds")] private float m_delayForNextCard = 0.025f;

    private IReadOnlyList<ICardCell> m_cells = [];
    private RawViewHelper? m_rawViewHelper;
    private float m_time;

    protected void Show(IReadOnlyList<ICardCell> cells, RawViewHelper row)
    {
        (m_cells, m_rawViewHelper, m_time) = (cells, row, 0);
        row.m_finished = !row.m_needAppearAnimation;
        ShowCards(row.m_finished ? float.MaxValue : 0);
        if (row.m_finished) m_rawViewHelper = null;
    }

    protected override void OnUpdate()
    {
        if (m_rawViewHelper is not { } row) return;
        if (m_time == 0 && !(row.CanBegin && m_cells.All(cell => cell.IsReady()))) return;
        m_time += Time.UnscaledDelta;
        ShowCards(m_time);
        row.m_finished = m_time >= m_cells.Count * m_delayForNextCard;
        if (m_time >= m_cells.Count * m_delayForNextCard + m_showOneCardTime) m_rawViewHelper = null;
    }

    /// <summary>Scrolled away before its turn, it mustn't hold up the rows below.</summary>
    protected override void OnDisable()
    {
        m_rawViewHelper?.m_finished = true;
        m_rawViewHelper = null;
    }

    private void ShowCards(float time)
    {
        for (var i = 0; i < m_cells.Count; i++) m_cells[i].ShowCard(Math.Clamp((time - i * m_delayForNextCard) / m_showOneCardTime, 0, 1));
    }
}
