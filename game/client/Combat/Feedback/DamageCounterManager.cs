using System.Numerics;

namespace AV.Q4.Client;

/// <summary>Numbers above those who are hit or healed.</summary>
public interface IDamageCounterManager
{
    /// <param name="damage">Negative for a heal.</param>
    void ShowCounter(Vector3 hitPosition, int damage, bool isCritical);

    /// <summary>What the player takes looks different from what he deals.</summary>
    void ShowSuffered(Vector3 hitPosition, int damage);

    /// <summary>Says why nothing has happened. Only the latest word is shown, since all come at the same place.</summary>
    void ShowWord(Vector3 place, string word);

    /// <summary>Of the many hits on a horde only as many are shown as can be read.</summary>
    void ShowHordeCounter(Vector3 hitPosition, int damage);
}

public sealed class DamageCounterManager : IDamageCounterManager, IInitializable
{
    private const int PREPARED_COUNTERS = 10;

    private DamageCounter? m_lastWord;

    [Dependency] private IUniversalPool<DamageCounter> damageCounterPool { get; set; } = null!;
    [Dependency] private IHordeDamageCounterPool hordeDamageCounterPool { get; set; } = null!;

    public void Initialize() => damageCounterPool.WarmUp(PREPARED_COUNTERS);

    public void ShowCounter(Vector3 hitPosition, int damage, bool isCritical) => Show(damageCounterPool, hitPosition, damage, isCritical);

    public void ShowSuffered(Vector3 hitPosition, int damage) => Show(damageCounterPool, hitPosition, damage, isCritical: false, isSuffered: true);

    public void ShowWord(Vector3 place, string word)
    {
        if (m_lastWord?.word == word) return;
        if (m_lastWord?.word != null) m_lastWord.Hide();
        if (damageCounterPool.GetObject() is not { } counter) return;
        m_lastWord = counter;
        counter.SetPool(damageCounterPool);
        counter.ShowWord(place, word);
    }

    public void ShowHordeCounter(Vector3 hitPosition, int damage) => Show(hordeDamageCounterPool, hitPosition, damage, isCritical: true);

    private static void Show(IUniversalPool<DamageCounter> pool, Vector3 hitPosition, int damage, bool isCritical, bool isSuffered = false)
    {
        if (pool.GetObject() is not { } counter) return;
        counter.SetPool(pool);
        counter.Show(hitPosition, damage, isCritical, isSuffered);
    }
}

public interface IHordeDamageCounterPool : IUniversalPool<DamageCounter>;

public sealed class DamageCounterPool : UniversalPool<DamageCounter>;

public sealed class HordeDamageCounterPool : LimitedUniversalPool<DamageCounter>, IHordeDamageCounterPool;
