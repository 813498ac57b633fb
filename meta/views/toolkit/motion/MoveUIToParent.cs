/*
 * Eases an object toward the local origin of its parent, frame by frame. SetParent only changes
 * the parent; OnUpdate then closes whatever local offset there is.
 */
using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Glides to whatever parent its object is given.</summary>
public sealed class MoveUIToParent : Component
{
    private const float STOP_DISTANCE = 0.1f;

    [Authored(Meaning = "What moves")] private Transform m_uiObject = null!;
    [Authored] private Transform? m_firstParent;
    [Authored(Meaning = "The share of the way that it goes in a second")] private float m_lerpSpeed = 10;

    public void SetParent(Transform parent) => m_uiObject.SetParent(parent);

    protected override void OnWake()
    {
        if (m_firstParent != null) SetParent(m_firstParent);
    }

    protected override void OnUpdate()
    {
        var place = m_uiObject.LocalPosition;
        // At speed 10 a frame of 0.02 seconds covers a fifth of what is left, so it slows as it
        // nears. The clamp keeps a long frame from overshooting.
        if (place.Length() > STOP_DISTANCE)
            m_uiObject.LocalPosition = Vector3.Lerp(place, Vector3.Zero, Math.Clamp(m_lerpSpeed * Time.UnscaledDelta, 0, 1));
    }
}
