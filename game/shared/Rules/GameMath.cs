namespace AV.Q4.Shared;

/// <summary>Prices that the rules charge and the windows show.</summary>
public interface IGameMath
{
    /// <summary>For filling it up.</summary>
    int GetTotalEnergyPrice(int currentEnergy);

    /// <summary>For finishing at once.</summary>
    int GetTotalCraftAccelerationPrice(IReadOnlyCraftMachine craftMachine);
}

public sealed class GameMath : IGameMath
{
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public int GetTotalEnergyPrice(int currentEnergy) => RoundUp(gameSettings.energyPurchaseCost * (gameSettings.maxEnergy - currentEnergy));

    public int GetTotalCraftAccelerationPrice(IReadOnlyCraftMachine craftMachine) =>
        RoundUp(gameSettings.craftAccelerationCost * (float)(craftMachine.finishTime - timeProvider.utcTime).TotalMinutes);

    // A price below 0 would pay the player.
    private static int RoundUp(float price) => float.IsInfinity(price) ? 0 : Math.Max(0, (int)MathF.Ceiling(price));
}
