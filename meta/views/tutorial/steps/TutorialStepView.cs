using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Shows one side of the step that the player is at, as the configs describe it.</summary>
public abstract class TutorialStepView : Component
{
    private IDisposable? m_currentTutorDisposable;
    private IDisposable? m_tutorStepDisposable;

    protected static TutorialViewModel tutorials => ServiceLocator.Get<TutorialViewModel>();

    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    /// <summary>Shows the present step again when the player comes back to the hub.</summary>
    protected override void OnEnable() => m_currentTutorDisposable = tutorials.currentTutor.Subscribe(OnCurrentTutorChanged);

    protected override void OnDisable()
    {
        m_currentTutorDisposable?.Dispose();
        m_tutorStepDisposable?.Dispose();
    }

    protected abstract void Show(TutorialStepUI step);

    protected abstract void Hide();

    /// <summary>Any new step, shown or not.</summary>
    protected virtual void OnStepChanged() { }

    private void OnCurrentTutorChanged(string? id)
    {
        m_tutorStepDisposable?.Dispose();
        m_tutorStepDisposable = null;
        if (string.IsNullOrEmpty(id) || !tutorials.currentStepDictionary.TryGetValue(id, out var step)) Hide();
        else m_tutorStepDisposable = step.Subscribe(value => OnCurrentStepChanged(id, value));
    }

    private void OnCurrentStepChanged(string id, string? step)
    {
        OnStepChanged();
        if (tutorials.IsFinished(id) || step == TutorialConstants.FINISH_STATE_ID)
        {
            Hide();
            return;
        }
        var config = m_configService.GetConfig<List<TutorialConfigUI>>(ConfigsNames.TUTORIALS_UI)
            ?.Find(t => t.id == id)?.steps?.Find(s => s.id == step);
        if (config != null)
        {
            Show(config);
            return;
        }
        Hide();
        LogService.LogError("Cant find tutorial ui config with id " + step, GetType().Name);
    }
}
