using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core.Animation;

/// <summary>Puts clips from the content into named places of a character's animator, and takes them out again.</summary>
public interface IAnimationSwitcher
{
    /// <summary>Done when the clip is in its place.</summary>
    Task SwitchAnimationClip(BaseAnimationView view, string animationName, string clipAddress);

    /// <summary>Leaves the place to the controller's own clip.</summary>
    void ReleaseClip(BaseAnimationView view, string animationName);

    /// <summary>Puts back what was there before the first switch.</summary>
    void RestoreClip(BaseAnimationView view, string animationName);
}
