using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Moves a button that lies under the thumb on a touch screen out of the way, and makes it smaller, for as long as the
/// player uses keys and a mouse.
/// </summary>
public sealed class DeskPlace : UiComponent
{
    [Authored(Meaning = "Its pivot then, from the same anchor as otherwise")] private Vector2 m_place;
    [Authored(Meaning = "Width and height then")] private float m_size = 72;
    [Authored(Meaning = "Of use only to thumbs")] private Graphic? m_hidden;

    private Vector2 m_touchPlace;
    private Vector2 m_touchSize;

    protected override void OnStart()
    {
        (m_touchPlace, m_touchSize) = (Rect.AnchoredPosition, Rect.Size);
        Input.UsesTouchChanged += Move;
        Move();
    }

    protected override void OnDestroy() => Input.UsesTouchChanged -= Move;

    private void Move()
    {
        var isTouch = Input.UsesTouch;
        Rect.AnchoredPosition = isTouch ? m_touchPlace : m_place;
        Rect.Size = isTouch ? m_touchSize : new Vector2(m_size);
        m_hidden?.Enabled = isTouch;
    }
}
