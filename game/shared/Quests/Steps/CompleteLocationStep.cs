namespace AV.Q4.Server.Steps;

public sealed class CompleteLocationStep : BaseQuestStep<LocationPassStepConfig>
{
    private const int ANY = -1;

    public override int requiredValue => config.requiredPassCount;

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public bool TryUpdate(int locationId, LocationDifficultType difficult) =>
        Advance((config.locationId == ANY || config.locationId == locationId)
            && (config.difficult == LocationDifficultType.NONE || IsMatch(difficult)));

    protected override string GetDescriptionInfo() =>
        Describe(Bold(locationConfigs.GetConfig(config.locationId)?.GetLocalizedTitle()),
            config.difficult == LocationDifficultType.NONE ? "" : $" ({config.difficult.GetLocalizedTitle()})");

    private bool IsMatch(LocationDifficultType passed) => config.difficultPassType switch
    {
        DifficultPassType.EQUAL => passed == config.difficult,
        DifficultPassType.NOT_EQUAL => passed != config.difficult,
        DifficultPassType.LESS => passed < config.difficult,
        DifficultPassType.LESS_OR_EQUAL => passed <= config.difficult,
        DifficultPassType.GREATER => passed > config.difficult,
        DifficultPassType.GREATER_OR_EQUAL => passed >= config.difficult,
        _ => throw new ArgumentOutOfRangeException(nameof(config.difficultPassType), config.difficultPassType, null),
    };
}
