using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>What stands there at one level, and how it gets there before the player's eyes.</summary>
public sealed class TimelineLevel : IAuthoredRecord
{
    [Authored(Meaning = "Shown while it rests at this level")] public SceneObject? staticObject { get; private set; }

    [Authored(Meaning = "With a timeline that plays on reaching the level")] public SceneObject? timelineObject { get; private set; }
}

/// <summary>Lets a new level grow in its place.</summary>
public sealed class UpgradableEnvironmentTimelinePlayer : BaseUpgradableEnvironmentStatus
{
    [Authored(Meaning = "Puts what is shown to this object's place")] private bool m_resetPosition;
    [Authored(Meaning = "From level 0")] private List<TimelineLevel> m_levelViews = [];

    protected override void OnLoaded() => Show();

    protected override void OnSkinChanged() => Show();

    protected override void OnUpgraded() => Play(m_environmentView.state!.level).Forget(this);

    private async Task Play(int level)
    {
        if (m_levelViews[level].timelineObject is { } made)
        {
            HideAll();
            made.SetActive(true);
            var timeline = made.GetComponent<TimelinePlayer>()!;
            timeline.Play();
            timeline.Position = 0;
            await Wait.Seconds(timeline.Duration, this);
            // The next level may have begun meanwhile.
            if (m_environmentView.state!.level != level) return;
        }
        Show();
    }

    private void Show()
    {
        HideAll();
        if (m_levelViews[m_environmentView.state!.level].staticObject is not { } shown) return;
        if (m_resetPosition) shown.Transform.LocalPosition = Vector3.Zero;
        shown.SetActive(true);
    }

    private void HideAll()
    {
        foreach (var level in m_levelViews)
        {
            level.timelineObject?.SetActive(false);
            level.staticObject?.SetActive(false);
        }
    }
}
