/*
 * Bundles the entries that a hive sends out together, and answers for the whole by asking each
 * entry. A group without entries counts as both all sent and all dead.
 */
namespace AV.Q4.Shared.Hive;

public interface IReadOnlyHiveGroup
{
    float delay { get; }

    IEnumerable<IReadOnlyHiveCharacter> readOnlyCharacters { get; }
}

public sealed class HiveGroup : IReadOnlyHiveGroup
{
    public List<HiveCharacterState> characters { get; init; } = [];

    /// <summary>Seconds before the first one comes out.</summary>
    public float delay { get; init; }

    public IEnumerable<IReadOnlyHiveCharacter> readOnlyCharacters => characters;

    public bool isReachedMaxSpawn => characters.TrueForAll(c => c.isReachedMaxSpawn);

    public bool isDeadAll => characters.TrueForAll(c => c.isDeadAll);

    /// <summary>
    /// Takes the first unfinished entry in list order and changes nothing. With 2 of A and 1 of B,
    /// and each one counted after it is sent, the answers are A, A, B, then false with null.
    /// </summary>
    public bool TryGetNextCharacter(out HiveCharacterState? character) =>
        (character = characters.Find(c => !c.isReachedMaxSpawn)) != null;

    public void ClearSpawned() => characters.ForEach(c => c.ClearSpawned());
}
