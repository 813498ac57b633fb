using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Leaves a gap in the tutorial's shade for its object, while a step wants that to be touched.</summary>
public sealed class TutorialMaskMarker : Component
{
    [Authored] private string m_tutorialId = "";
    [Authored] private string m_stepId = "";
    [Authored(Meaning = "What marks the gap")] private SceneObject m_reverseMaskSrc = null!;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private readonly ReactiveProperty<bool> m_isWanted = new(false);
    private SceneObject? m_reverseMaskCopy;

    /// <summary>Whether the player's present step wants it to be touched.</summary>
    public ReadOnlyReactiveProperty<bool> isWanted => m_isWanted;

    protected override void OnStart()
    {
        if (string.IsNullOrEmpty(m_tutorialId))
        {
            LogService.LogError("Empty " + Object.Path.Replace('/', '.'), nameof(TutorialMaskMarker));
            return;
        }
        Hold(m_tutorialViewModel.ObserveStep(m_tutorialId).Subscribe(_ => Refresh()));
        Hold(m_tutorialViewModel.currentTutor.Subscribe(_ => Refresh()));
    }

    /// <summary>The gap goes when its object does.</summary>
    protected override void OnDisable() => m_reverseMaskCopy.OrNull()?.SetActive(false);

    protected override void OnEnable() => m_reverseMaskCopy.OrNull()?.SetActive(true);

    protected override void OnDestroy() => m_reverseMaskCopy.OrNull()?.Destroy();

    private void Refresh()
    {
        m_reverseMaskCopy.OrNull()?.Destroy();
        m_reverseMaskCopy = null;
        m_isWanted.Value = m_tutorialViewModel.currentTutor.CurrentValue == m_tutorialId && m_tutorialViewModel.IsAt(m_tutorialId, m_stepId);
        if (!m_isWanted.Value) return;
        // The server may answer when the player has left the hub. The gap must be there when he is back.
        if (Scenes.FindAll<TutorialFadeView>(includeInactive: true).FirstOrDefault() is not { } fade) return;
        m_reverseMaskCopy = m_reverseMaskSrc.Clone(fade.masksHolder);
        m_reverseMaskCopy.GetComponent<TutorialMaskFollower>()!.target = (RectTransform)Transform;
        m_reverseMaskCopy.SetActive(Object.ActiveInHierarchy);
    }
}
