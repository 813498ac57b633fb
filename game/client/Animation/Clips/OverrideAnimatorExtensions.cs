using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

/// <summary>Changes the clips of one character without changing those of others with the same controller.</summary>
public static class OverrideAnimatorExtensions
{
    private static readonly ILog m_log = new Log("OverrideAnimatorExtensions");

    /// <summary>Puts the animator on an override controller of its own, with the clips that it has now.</summary>
    public static OverrideController? MakeOverride(this Animator animator)
    {
        if (animator.Controller is not { } controller) return null;
        var own = new OverrideController(controller);
        animator.Controller = own;
        return own;
    }

    /// <summary>The clip in effect under a name.</summary>
    public static AnimationClip? GetClipOverride(this Animator? animator, string clipName)
    {
        if (!animator.IsAlive())
        {
            m_log.Error("Animator is null.");
            return null;
        }
        if (animator.EnsureOverride() is { } controller) return controller[clipName];
        m_log.Error("Can't get clip override");
        return null;
    }

    /// <param name="clip">Null brings back the controller's own.</param>
    public static void OverrideClip(this Animator animator, string clipName, AnimationClip? clip)
    {
        if (animator.EnsureOverride() is { } controller) controller[clipName] = clip;
    }

    private static OverrideController? EnsureOverride(this Animator animator)
    {
        if (animator.Controller is OverrideController ready) return ready;
        m_log.Warning("Animator based on Runtime Controller. Converted to Override Controller.", animator);
        return animator.MakeOverride();
    }
}
