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
