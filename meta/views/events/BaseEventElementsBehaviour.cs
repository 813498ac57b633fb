/*
 * Creates one element for each ready event, while the derived class says how and where through
 * Create and holder. Events arrive singly as they are added to readyEvents, and all together once
 * the tutorial is finished. Both ways lead through OnEventAdded, which turns away an event while
 * the tutorial is unfinished or when its id is already in m_createdEvents.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.Local;

/// <summary>Makes something for each event that is ready. Who still learns the hub's first steps sees none of it.</summary>
public abstract class BaseEventElementsBehaviour : Component
{
    [Authored] private string m_tutorialId = TutorialConstants.CLICKER_TUTORIAL_ID;

    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();
    private static IndicatorViewModel m_indicatorViewModel => ServiceLocator.Get<IndicatorViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private readonly List<string> m_createdEvents = [];
    /// <summary>
    /// Each new subscription put in here disposes of the one before, so a single tutorial watch is
    /// alive at a time.
    /// </summary>
    private readonly SerialDisposable m_tutorial = new();

    protected abstract SceneObject holder { get; }

    protected abstract void Create(string eventId);

    protected override void OnWake()
    {
        Hold(m_tutorial);
        Hold(m_eventViewModel.readyEvents.ObserveAdd().Subscribe(added => OnEventAdded(added.Value)));
        // When another player signs in, the tutorial begins anew.
        Hold(ServiceLocator.Get<ProfileViewModel>().playerId.Where(id => !string.IsNullOrEmpty(id)).DistinctUntilChanged()
            .Subscribe(_ => m_tutorial.Disposable = m_tutorialViewModel.ObserveFinished(m_tutorialId).Subscribe(OnTutorialFinished)));
    }

    private void OnTutorialFinished(bool isFinished)
    {
        if (isFinished)
        {
            // Catches up on the events that were turned away while the tutorial was still
            // unfinished.
            foreach (var config in m_eventViewModel.readyEvents.ToArray()) OnEventAdded(config);
            return;
        }
        // All children go, not just those made here, so whatever must last has to stand outside
        // the holder. The ids are forgotten as well, or the elements would not be made again
        // later.
        foreach (var element in holder.Children.ToArray()) element.Object.Destroy();
        m_createdEvents.Clear();
    }

    private void OnEventAdded(GameEventConfig config)
    {
        if (!m_tutorialViewModel.IsFinished(m_tutorialId) || m_createdEvents.Contains(config.id)) return;
        m_indicatorViewModel.subscribeEventIndicatorToCurrenciesCommand.Execute(config);
        Create(config.id);
        m_createdEvents.Add(config.id);
    }
}
