namespace AV.Q4.Client.Core.Craft;

/// <summary>Shows the signs above machines only in plain play.</summary>
public interface ICraftIndicatorsMediator
{
    void EnableVisibleIndicators();

    void DisableAllIndicators();
}

public sealed class CraftIndicatorsMediator : ICraftIndicatorsMediator
{
    [Dependency] private ICraftMachineRegistry craftMachineRegistry { get; set; } = null!;

    public void EnableVisibleIndicators() => SetActive(true);

    public void DisableAllIndicators() => SetActive(false);

    // Signs in the pool are switched off already.
    private void SetActive(bool isActive)
    {
        foreach (var indicator in craftMachineRegistry.views.Values) indicator.Object.SetActive(isActive);
    }
}
