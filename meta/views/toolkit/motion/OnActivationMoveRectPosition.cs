using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Puts something beside its place whenever this appears, say for it to glide back.</summary>
public sealed class OnActivationMoveRectPosition : Component
{
    [Authored] private Vector3 m_moveVector;
    [Authored] private RectTransform m_rectTransform = null!;

    private Vector2 m_startPosition;

    protected override void OnWake() => m_startPosition = m_rectTransform.AnchoredPosition;

    protected override void OnEnable() => m_rectTransform.AnchoredPosition = m_startPosition + new Vector2(m_moveVector.X, m_moveVector.Y);
}
