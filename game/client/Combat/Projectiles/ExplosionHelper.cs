using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Shows on the ground how far an explosion will reach.</summary>
public class ExplosionHelper : Component
{
    [Authored(Meaning = "One unit wide at scale 1")] private Transform m_explosionRadiusVisualizer = null!;

    public virtual void Show(float radius)
    {
        m_explosionRadiusVisualizer.LocalScale = new Vector3(2 * radius);
        m_explosionRadiusVisualizer.Object.SetActive(true);
    }

    public virtual void Hide() => m_explosionRadiusVisualizer.Object.SetActive(false);

    public void SetPosition(Vector3 position) => Transform.Position = position;
}

/// <summary>Also shows how much time is left.</summary>
public sealed class TimedExplosionHelper : ExplosionHelper
{
    [Authored(Meaning = "Grows to its full size while the time runs out")] private Transform m_timerCircle = null!;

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

    /// <param name="share">Of the time, how much is left.</param>
    public void Evaluate(float share) => m_timerCircle.LocalScale = new Vector3(1 - share);
}
