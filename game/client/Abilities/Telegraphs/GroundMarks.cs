using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>A warning on the ground that fills up. Stays where it was shown while its enemy moves.</summary>
public abstract class BaseDirectionVisualizer : Component
{
    /// <summary>Above the ground, so that it also falls on low things.</summary>
    protected const float HEIGHT = 2;

    [Authored(Meaning = "The whole area")] private Projector m_area = null!;
    [Authored(Meaning = "The part that is filled so far")] private Projector m_fill = null!;

    private Vector3 m_lockedPosition;
    private Quaternion m_rotation = Quaternion.Identity;

    protected Projector area => m_area;

    protected Projector fill => m_fill;

    public void Show()
    {
        SetPosition(Transform.Parent!.Position);
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);

    public void SetPosition(Vector3 position) => m_lockedPosition = position;

    public void SetRotation(Quaternion rotation) => m_rotation = rotation;

    /// <param name="time">0 to 1.</param>
    public abstract void SetProgress(float time);

    protected override void OnWake() => Hide();

    protected override void OnLateUpdate()
    {
        Transform.Position = m_lockedPosition;
        Transform.Rotation = m_rotation;
    }

    /// <summary>Lays a mark flat, seen from its enemy's feet.</summary>
    protected static void Place(Projector mark, Vector2 size, float ahead)
    {
        mark.Size = size;
        mark.Transform.LocalPosition = new Vector3(0, HEIGHT, ahead);
    }
}

/// <summary>A strip that leads away from the enemy.</summary>
public sealed class DirectionVisualizer : BaseDirectionVisualizer
{
    private Vector2 m_size = new(1.4f, 1);
    private float m_progress;

    public void SetWidth(float width) => Resize(m_size with { X = width });

    public void SetLength(float length) => Resize(m_size with { Y = length });

    public override void SetProgress(float time)
    {
        m_progress = Math.Clamp(time, 0, 1);
        Resize(m_size);
    }

    private void Resize(Vector2 size)
    {
        m_size = size;
        Place(area, size, size.Y / 2);
        Place(fill, size with { Y = size.Y * m_progress }, size.Y * m_progress / 2);
    }
}

/// <summary>A slice of a circle around the enemy.</summary>
public sealed class SectorDirectionVisualizer : BaseDirectionVisualizer
{
    private float m_radius;

    /// <param name="angle">Full width in degrees.</param>
    public void SetDirection(float radius, float angle)
    {
        m_radius = radius;
        area.Sector = fill.Sector = angle;
        Place(area, new Vector2(2 * radius), 0);
        SetProgress(0);
    }

    public override void SetProgress(float time) => Place(fill, new Vector2(2 * m_radius * Math.Clamp(time, 0, 1)), 0);
}

/// <summary>The ring of a slam, and the ring of what it sets off.</summary>
public sealed class WaveVisualizer : Component
{
    [Authored(Meaning = "The front; one unit wide at scale 1")] private Transform m_wave = null!;
    [Authored(Meaning = "Grows while the enemy winds up; one unit wide at scale 1")] private Transform m_preparingProgress = null!;

    private Vector3 m_lockedPosition;
    private float m_delaySize;
    private float m_waveSize;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetPosition(Vector3 position) => m_lockedPosition = position;

    public void SetSize(float delaySize, float waveSize)
    {
        (m_delaySize, m_waveSize) = (delaySize, waveSize);
        SetDelayProgress(0);
        m_wave.LocalScale = new Vector3(2 * delaySize);
    }

    public void SetDelayProgress(float time) => m_preparingProgress.LocalScale = new Vector3(2 * m_delaySize * time);

    public void SetWaveProgress(float time) => m_wave.LocalScale = new Vector3(2 * m_waveSize * time);

    protected override void OnWake() => Hide();

    protected override void OnLateUpdate() => Transform.Position = m_lockedPosition;
}
