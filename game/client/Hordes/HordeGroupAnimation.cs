using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Instances.Groups;

/// <summary>Plays something once when a part of the horde comes: a gate that gives way, stones that roll.</summary>
public sealed class HordeGroupAnimation : Component
{
    [Authored] private HordeGroupLocationObject m_hordeGroupLocationObject = null!;
    [Authored] private ClipPlayer m_animation = null!;
    [Authored(Meaning = "What stood in the way until then; may be missing")] private SceneObject? m_obstacle;

    protected override void OnWake() => m_hordeGroupLocationObject.HordeEnabled += OnHordeEnabled;

    protected override void OnDestroy() => m_hordeGroupLocationObject.HordeEnabled -= OnHordeEnabled;

    private void OnHordeEnabled()
    {
        m_hordeGroupLocationObject.HordeEnabled -= OnHordeEnabled;
        m_animation.Play();
        m_obstacle?.SetActive(false);
    }
}
