/*
 * Describes one entry of a hive group and remembers which characters have come out of it.
 * AddSpawnedState raises the tally that isReachedMaxSpawn compares with count, and ClearSpawned
 * sets the entry back to unsent.
 */
namespace AV.Q4.Shared.Hive;

public interface IReadOnlyHiveCharacter
{
    IReadOnlyCharacterState readOnlyCharacterStateTemplate { get; }

    string address { get; }

    int count { get; }

    float delay { get; }
}

/// <summary>So many of one kind, one after the other.</summary>
public sealed class HiveCharacterState(CharacterState template, string address, int count, float delay) : IReadOnlyHiveCharacter
{
    private readonly List<CharacterState> m_spawnedCharacters = [];

    public CharacterState characterStateTemplate { get; } = template;

    public IReadOnlyCharacterState readOnlyCharacterStateTemplate => characterStateTemplate;

    public string address { get; } = address;

    public int count { get; } = count;

    /// <summary>Seconds from each to the next.</summary>
    public float delay { get; } = delay;

    public bool isReachedMaxSpawn => m_spawnedCharacters.Count >= count;

    /// <summary>
    /// Reads the health of the stored objects at each call, so they must be the very ones that take
    /// the damage. With nobody spawned, this is true.
    /// </summary>
    public bool isDeadAll => m_spawnedCharacters.TrueForAll(c => c.health <= 0);

    public void AddSpawnedState(CharacterState state) => m_spawnedCharacters.Add(state);

    public void ClearSpawned() => m_spawnedCharacters.Clear();
}
