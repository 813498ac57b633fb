using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>A layer of a card's picture that shifts as the card is turned.</summary>
public sealed class CardParallaxData : IAuthoredRecord
{
    [Authored] public Transform? parallaxObject { get; set; }

    [Authored(Meaning = "0 stands still, 1 moves as far as the card allows")] public float weight { get; set; }
}

/// <summary>The front or the back of a card.</summary>
public sealed class CollectableItemSideView : Component
{
    [Authored(Meaning = "Plays when the back comes into view")] private Animator? m_backSideAnimator;
    [Authored] private List<CardParallaxData> m_parallaxes = [];

    public Animator? backSideAnimator => m_backSideAnimator;

    public List<CardParallaxData> parallaxes => m_parallaxes;
}

/// <summary>The picture of a front that depends on the item.</summary>
public interface ICardPicture
{
    void Load(ItemModel item);
}
