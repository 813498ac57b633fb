/*
 * Shows a marker scaled to the radius of a blast; the timed kind adds a circle that shrinks with
 * the progress it is given. Nothing here moves by itself: the caller sets the position, shows and
 * hides the marker, and keeps calling Evaluate.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Marks on the ground how far an explosion reaches.</summary>
public class ExplosionHelper : Component
{
    [Authored(Meaning = "Measures 1 across at its own size")] private SceneObject m_explosionRadiusVisualizer = null!;

    public virtual void Show(float radius)
    {
        // The marker is 1 across, so its scale is the diameter: a radius of 3 gives a scale of 6.
        m_explosionRadiusVisualizer.Transform.LocalScale = new Vector3(2 * radius);
        m_explosionRadiusVisualizer.SetActive(true);
    }

    public virtual void Hide() => m_explosionRadiusVisualizer.SetActive(false);

    public void SetPosition(Vector3 position) => Transform.Position = position;
}

/// <summary>With a circle that shrinks until it explodes.</summary>
public sealed class TimedExplosionHelper : ExplosionHelper
{
    [Authored] private Transform m_timerCircle = null!;

    /// <summary>
    /// Leaves the circle at the scale that Evaluate last gave it; Evaluate(0) brings it back to
    /// full size.
    /// </summary>
    public override void Show(float radius)
    {
        base.Show(radius);
        m_timerCircle.Object.SetActive(true);
    }

    public override void Hide()
    {
        base.Hide();
        m_timerCircle.Object.SetActive(false);
    }

    /// <param name="progress">0 to 1.</param>
    public void Evaluate(float progress) => m_timerCircle.LocalScale = new Vector3(1 - progress);
}
