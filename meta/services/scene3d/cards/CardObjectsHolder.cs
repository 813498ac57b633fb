/*
 * Holds the places that BaseCardController fills with a front, a back and a frame, and switches
 * between the two sides. Clear empties those places but leaves the holders themselves, so the same
 * card can be filled again.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>The places of a card in the 3D scene. Its front faces against the forward axis, as pictures do.</summary>
public sealed class CardObjectsHolder : Component
{
    [Authored] private CardItemSideData m_frontData = new();
    [Authored] private CardItemSideData m_backData = new();
    [Authored] private SceneObject m_frameHolder = null!;
    [Authored(Meaning = "Says the card's level")] private Label? m_lvlText;

    public CardItemSideData frontData => m_frontData;

    public CardItemSideData backData => m_backData;

    public SceneObject frameHolder => m_frameHolder;

    public void ShowLevel(int level) => m_lvlText?.Text = level.ToString();

    public void ShowSide(bool isBack)
    {
        // Whole sides are switched, so exactly one of the two is active after this call, even if
        // that side has no content.
        m_frontData.sideObject.SetActive(!isBack);
        m_backData.sideObject.SetActive(isBack);
    }

    public void Clear()
    {
        foreach (var holder in (SceneObject[])[m_backData.contentHolder, m_frameHolder, m_frontData.contentHolder])
        {
            // Copied before the loop, because destroying a child may change the collection being
            // walked.
            foreach (var child in holder.Children.ToArray()) child.Object.Destroy();
        }
    }
}

/// <summary>One side of a card.</summary>
public sealed class CardItemSideData : IAuthoredRecord
{
    [Authored(Meaning = "Shown and hidden with all that lies on it")] public SceneObject sideObject { get; set; } = null!;

    /// <summary>
    /// Clear destroys all children of this object, so nothing permanent may be put under it.
    /// </summary>
    [Authored(Meaning = "Takes the picture; emptied for the next one")] public SceneObject contentHolder { get; set; } = null!;
}
