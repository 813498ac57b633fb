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
    private bool m_isAtDesk;

    protected override void OnStart()
    {
        (m_touchPlace, m_touchSize) = (Rect.AnchoredPosition, Rect.Size);
        if (!Input.UsesTouch) Move();
    }

    protected override void OnUpdate()
    {
        if (m_isAtDesk == Input.UsesTouch) Move();
    }

    private void Move()
    {
        m_isAtDesk = !Input.UsesTouch;
        Rect.AnchoredPosition = m_isAtDesk ? m_place : m_touchPlace;
        Rect.Size = m_isAtDesk ? new Vector2(m_size) : m_touchSize;
        m_hidden?.Enabled = !m_isAtDesk;
    }
}
