using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// The hub's tutorials: which are in play, which one has the player's attention, and what happens in it. The server moves them
/// from step to step; here one only reports an action of the present step.
/// </summary>
public sealed class TutorialViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(TutorialViewModel);

    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IConfigService m_configService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly ReactiveCollection<TutorialConfig> m_actualTutorials = [];
    private bool m_isAllSubscriptionsDone;

    public TutorialViewModel(
        IModel model, ICommandHandler commandHandler, ICommandFactory commandFactory, IConfigService configService,
        IAnalyticsService analyticsService, IErrorHandlingService errorHandlingService, IMetaOpeningService metaOpeningService) : base(model)
    {
        m_commandHandler = commandHandler;
        m_commandFactory = commandFactory;
        m_configService = configService;
        m_analyticsService = analyticsService;
        m_errorHandlingService = errorHandlingService;
        UpdateActualTutorials();

        executeTutorialAction.Subscribe(pair => ExecuteTutorialAction(pair.tutorialId, pair.action).Forget());
        switchCurrentTutorial.Subscribe(SwitchCurrentTutorial);
        metaOpeningService.onMetaOpenedFirstTimeInSession.Subscribe(_ => ReportSteps());
        configService.onConfigsUpdated.Subscribe(_ => UpdateActualTutorials());
        configService.isAllConfigsLoaded.Where(isLoaded => isLoaded).Subscribe(_ => UpdateActualTutorials());
        foreach (var (id, state) in model.tutorialsFinishStates) LeaveWhenFinished(id, state);
    }

    /// <summary>The id of the tutorial that the player is led through, if any.</summary>
    public ReadOnlyReactiveProperty<string?> currentTutor => model.currentTutorial;

    public IReadOnlyReactiveDictionary<string, ReactiveProperty<string?>> currentStepDictionary => model.tutorialsSteps;

    public IReadOnlyReactiveDictionary<string, ReactiveProperty<bool>> isFinishedDictionary => model.tutorialsFinishStates;

    /// <summary>The tutorials in play, in their order.</summary>
    public IReadOnlyReactiveCollection<TutorialConfig> actualTutorials => m_actualTutorials;

    /// <summary>Reports an action of the tutorial's present step.</summary>
    public Command<(string tutorialId, string action)> executeTutorialAction { get; } = new();

    public Command<string> onActionExecutedSuccess { get; } = new();

    /// <summary>Tells the tutorial, or null when the answer can't be told from another.</summary>
    public Command<string?> onActionExecutedError { get; } = new();

    public Command<string> switchCurrentTutorial { get; } = new();

    /// <summary>The player doesn't want to wait for the guide to appear.</summary>
    public Command skipCharTimelineShowingAnim { get; } = new();

    public ReactiveProperty<bool> characterAnimSkipped { get; } = new(false);

    /// <summary>The guide's shade lies over the screens: only what it leaves a gap for can be touched.</summary>
    public ReactiveProperty<bool> isShaded { get; } = new(false);

    /// <summary>The guide has said enough for the step to go on.</summary>
    public ReactiveProperty<bool> canSkipCharacterAnim { get; } = new(false);

    /// <summary>A step is on its way to the server: taps come faster than answers, and the next step is worth a tap of its own.</summary>
    public bool isFinishingStep { get; private set; }

    /// <summary>Whether a button may be pressed that a tutorial closes except in these steps.</summary>
    public bool Allows(string id, List<string> steps) =>
        currentStepDictionary.GetValueOrDefault(id)?.Value is null or TutorialConstants.FINISH_STATE_ID || IsAtOneOf(id, steps);

    public bool IsAtOneOf(string id, List<string> steps) => currentStepDictionary.GetValueOrDefault(id)?.Value is { } step && steps.Contains(step);

    /// <summary>
    /// The player leaves the hub. A lesson that has only begun lets him go, and begins again at its place; one that he is in the middle
    /// of goes on when he is back.
    /// </summary>
    public void LetGo()
    {
        if (currentTutor.CurrentValue is not { Length: > 0 } id) return;
        var step = currentStepDictionary.GetValueOrDefault(id)?.Value;
        if (FindStep(id, step)?.start == true) model.currentTutorial.Value = null;
    }

    /// <summary>Brings a tutorial's present step to its end. Says whether that worked, and the view is still there to go on.</summary>
    public async Task<bool> FinishStep(string id, Component view)
    {
        if (isFinishingStep) return false;
        isFinishingStep = true;
        try
        {
            if (await ExecuteTutorialAction(id, TutorialConstants.DEFAULT_CLIENT_STEP)) return view.IsAlive();
            LogService.LogError("Error occurred while tutorial stage changing. Try later", view.GetType().Name);
            return false;
        }
        finally
        {
            isFinishingStep = false;
        }
    }

    /// <summary>
    /// Tells the server of an action of the tutorial's present step; false when there is nothing to tell, or it refuses. A step that
    /// ends before the action can be sent needs no second report.
    /// </summary>
    public async Task<bool> ExecuteTutorialAction(string id, string action)
    {
        if (!model.tutorialsSteps.TryGetValue(id, out var current))
        {
            LogService.LogError($"Cant execute {action} action of tutor {id}, because it`s steps not found.", LOG_SENDER);
            return false;
        }
        var before = current.Value;
        var step = before ?? "";
        if (step == TutorialConstants.FINISH_STATE_ID)
        {
            LogService.LogError($"Cant execute {action} action of step {step}, because it is final step of tutorial.", LOG_SENDER);
            return false;
        }
        var isForStep = action != TutorialConstants.COMMON_SKIP_ACTION;
        if (isForStep) action = CheckAction(id, step, action);

        var command = m_commandFactory.CreateTutorialActionCommand(id, action);
        while (!m_commandHandler.IsAvailable()) await Wait.RealSeconds(0.01f);
        // The server would take it for an action of the next step.
        if (isForStep ? current.Value != before : current.Value == TutorialConstants.FINISH_STATE_ID) return true;
        return OnActionExecuted(await m_commandHandler.Send(command));
    }

    private void UpdateActualTutorials()
    {
        if (m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings) return;
        var configs = m_configService.GetConfig<List<TutorialConfig>>(ConfigsNames.TUTORIALS) ?? [];
        var actual = (settings.actualTutorials?.v2 ?? []).Select(id => configs.Find(c => c.id == id)).OfType<TutorialConfig>();
        m_actualTutorials.Clear();
        m_actualTutorials.AddRange([.. actual.OrderBy(c => c.order)]);
    }

    private void LeaveWhenFinished(string id, ReactiveProperty<bool> state) => state.Subscribe(isFinished =>
    {
        if (isFinished && model.currentTutorial.Value == id) model.currentTutorial.Value = null;
    });

    private void SwitchCurrentTutorial(string id)
    {
        if (m_actualTutorials.Any(t => t.id == id)) model.currentTutorial.Value = id;
    }

    private void ReportSteps()
    {
        if (m_isAllSubscriptionsDone) return;
        m_isAllSubscriptionsDone = true;
        foreach (var (id, step) in model.tutorialsSteps) step.Subscribe(value => m_analyticsService.TutorialStatePassed(value ?? "", id));
    }

    /// <summary>A tutorial that doesn't fit its config would lead nowhere: the whole of it is skipped.</summary>
    /// <returns>The action to send.</returns>
    private string CheckAction(string id, string step, string action)
    {
        var config = FindStep(id, step);
        var problem = config switch
        {
            null => "cant find it in config tutorials",
            { actions: null } => "step have no actions",
            _ when !config.actions.TryGetValue(action, out var known) => "cant find it in step",
            _ when config.actions[action].resolver != TutorialConstants.CLIENT_RESOLVER =>
                $"it`s resolver ({config.actions[action].resolver}) not client",
            _ => null,
        };
        if (problem != null)
        {
            LogService.LogError($"Cant execute {action} action of step {step}, because {problem}. Skip tutor", LOG_SENDER);
            return TutorialConstants.COMMON_SKIP_ACTION;
        }
        if (!config!.actions!.ContainsKey(TutorialConstants.COMMON_OLD_USER_SHORTCUT_ACTION) || IsNewPlayer()) return action;
        LogService.LogMessage($"Change action from {action} to oldUserShortcut because shortcut found and user is old", LOG_SENDER);
        return TutorialConstants.COMMON_OLD_USER_SHORTCUT_ACTION;
    }

    private TutorialStep? FindStep(string id, string? step) =>
        m_configService.GetConfig<List<TutorialConfig>>(ConfigsNames.TUTORIALS)?.Find(t => t.id == id)?.steps?.Find(s => s.id == step);

    private bool IsNewPlayer() =>
        model.registrationStatus.Value == RegistrationStatus.NOT_REGISTERED
        && !model.collections.Values.Any(c => c.existingItems?.Values.Any(i => i.level > 1) == true)
        && model.items.Values.Count(i => i.type == CollectionConstants.CARD_ITEM_TYPE) < 11;

    private bool OnActionExecuted(BaseMetaCommand answer)
    {
        var id = (answer as TutorialActionCommand)?.request.data.tutorialId;
        if (answer.Succeeded<TutorialActionCommand>($"Can`t execute tutorial [{id}] action, because of error: ", out var command, out var message))
        {
            onActionExecutedSuccess.Execute(id!);
            return true;
        }
        onActionExecutedError.Execute(id);
        m_errorHandlingService.ShowErrorCommandPopup(command);
        LogService.LogError(message, LOG_SENDER);
        return false;
    }
}
