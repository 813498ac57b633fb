namespace Quarry.Engine.Animation;

/// <summary>Shows single moments of clips on an object and what is below it.</summary>
internal sealed class ClipPoser(Component owner)
{
    private readonly Rig m_rig = new(owner, static _ => null);
    private readonly Pose m_pose = new();

    public void Show(AnimationClip clip, float seconds)
    {
        var binding = m_rig.Bind(clip);
        var share = seconds / clip.Length;
        m_pose.Clear(m_rig);
        m_pose.Add(binding, clip.Loops ? share - MathF.Floor(share) : Math.Clamp(share, 0, 1), 1, additive: false);
        m_pose.Settle();
        m_rig.Write(m_pose);
    }
}
