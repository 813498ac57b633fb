namespace AV.Q4.Server;

public abstract class BaseQuestStep<TConfig> : IQuestStep where TConfig : class, IQuestStepConfig
{
    private MetaQuestModel? m_metaQuestModel;

    public QuestStepType type => config.type;

    public virtual bool isCompleted => value >= requiredValue;

    public bool isOrdered => config.isOrdered;

    public bool isGoalStep => config.isGoalStep;

    public int value { get; private set; }

    public abstract int requiredValue { get; }

    protected TConfig config { get; private set; } = null!;

    /// <summary>The one that the step was offered last.</summary>
    protected IReadOnlyGameState? gameState { get; private set; }

    public void SetConfig(IQuestStepConfig config) => this.config = (TConfig)config;

    public void SetValue(int value)
    {
        this.value = Math.Min(value, requiredValue);
        if (m_metaQuestModel is { status: MetaQuestStatus.AVAILABLE } model && this.value != (int)model.progress)
        {
            model.progressReport?.Invoke(model.id, this.value);
        }
    }

    /// <summary>The step may have asked for more when it was saved.</summary>
    public void RestoreState(SerializableQuestStep saved) => SetValue(saved.value);

    /// <summary>
    /// The hub answers report by report, and what was counted meanwhile must not
    /// be forgotten. Where its progress falls, the quest began anew.
    /// </summary>
    public void SetMetaModel(MetaQuestModel model)
    {
        var isGrowing = m_metaQuestModel is { } known && model.progress >= known.progress;
        value = isGrowing ? Math.Max(value, (int)model.progress) : (int)model.progress;
        m_metaQuestModel = model;
    }

    public bool TryFetchFromGameState(IReadOnlyGameState gameState)
    {
        this.gameState = gameState;
        if (this is not IFetchableStep fetchable) return false;
        var before = (isCompleted, value);
        fetchable.Fetch(gameState);
        return before != (isCompleted, value);
    }

    public string GetDescription()
    {
        var text = $"{GetTask()} ({value}/{requiredValue})";
        return isCompleted ? $"<s>{text}</s>" : text;
    }

    public string GetTask() => GetDescriptionInfo();

    protected virtual string GetDescriptionInfo() => Describe();

    /// <summary>The step's own text with these names in it.</summary>
    protected string Describe(params object?[] arguments) =>
        Quarry.Engine.Localization.Get(LocalizationExtensions.QUEST_TABLE, config.descriptionLocKey, arguments);

    protected static string Bold(object? text) => $"<b>{text}</b>";

    protected bool Advance(bool matches, int by = 1)
    {
        if (matches) SetValue(value + by);
        return matches;
    }
}

/// <summary>Steps whose config names the number.</summary>
public abstract class CountingStep<TConfig> : BaseQuestStep<TConfig> where TConfig : CountingStepConfig
{
    public override int requiredValue => config.requiredCount;
}

/// <summary>Steps that are done or not.</summary>
public abstract class SingleStep<TConfig> : BaseQuestStep<TConfig> where TConfig : class, IQuestStepConfig
{
    public override int requiredValue => 1;
}
