namespace AV.Q4.Shared;

/// <summary>The clock of the game. Everything that is stored is in UTC.</summary>
public interface ITimeProvider
{
    DateTime utcTime { get; }

    DateTime localTime { get; }

    DateTime ConvertUtcToLocalTime(DateTime utc);

    DateTime ConvertLocalToUtcTime(DateTime local);
}
