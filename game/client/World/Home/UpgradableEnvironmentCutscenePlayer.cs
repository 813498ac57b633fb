using System.Numerics;
using AV.Q4.Client.Core.Cutscene;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>What stands there at one level, and the scene in which it gets there.</summary>
public sealed class TimelineCutsceneLevel : IAuthoredRecord
{
    [Authored(Meaning = "Shown while it rests at this level")] public SceneObject? staticObject { get; private set; }

    [Authored(Meaning = "A cutscene with a manual condition")] public SceneObject? cutsceneObject { get; private set; }
}

/// <summary>Takes the view to what has just been built.</summary>
public sealed class UpgradableEnvironmentCutscenePlayer : BaseUpgradableEnvironmentStatus
{
    [Authored(Meaning = "Puts what is shown to this object's place")] private bool m_resetPosition;
    [Authored(Meaning = "From level 0")] private List<TimelineCutsceneLevel> m_levelViews = [];

    private CutsceneBehaviour? m_playing;

    protected override void OnLoaded() => Show();

    protected override void OnSkinChanged() => Show();

    protected override void OnUpgraded()
    {
        if (m_levelViews[m_environmentView.state!.level].cutsceneObject is not { } scene)
        {
            Show();
            return;
        }
        HideAll();
        scene.SetActive(true);
        m_playing = scene.GetComponent<CutsceneBehaviour>()!;
        m_playing.Finished += Show;
        m_playing.SetManualMet(true);
    }

    protected override void OnDestroy()
    {
        m_playing?.Finished -= Show;
        base.OnDestroy();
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
        m_playing?.Finished -= Show;
        m_playing = null;
        foreach (var level in m_levelViews)
        {
            level.cutsceneObject?.SetActive(false);
            level.staticObject?.SetActive(false);
        }
    }
}
