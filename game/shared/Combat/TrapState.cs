/*
 * Keeps a trap's serialisable state: whether it was activated and, for an exploding one, the
 * blast's parameters. Without explosion data the three shortcuts read 0, and the JSON leaves the
 * object out.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Core.Combat;

public sealed class TrapState
{
    public TrapState() { }

    /// <summary>
    /// Builds a new ExplosionState instead of sharing the other's, so the copy stands alone; null
    /// gives a trap that was not activated and has no explosion.
    /// </summary>
    public TrapState(TrapState? other)
    {
        wasActivated = other?.wasActivated ?? false;
        if (other?.explosionState is { } from) explosionState = new ExplosionState(from.explosionRange, from.explosionDamage, from.explosionDelay);
    }

    [JsonProperty] public bool wasActivated { get; set; }

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public ExplosionState? explosionState { get; private set; }

    [JsonIgnore] public float explosionRange => explosionState?.explosionRange ?? 0;

    [JsonIgnore] public float explosionDamage => explosionState?.explosionDamage ?? 0;

    /// <summary>Seconds from the trigger to the blast.</summary>
    [JsonIgnore] public float explosionDelay => explosionState?.explosionDelay ?? 0;

    public static TrapState CreateExplosionTrapState(float range, float damage, float delay) =>
        new() { explosionState = new ExplosionState(range, damage, delay) };

    public sealed class ExplosionState
    {
        /// <summary>
        /// Json.NET creates the object through this constructor, then fills the private setters,
        /// which it reaches because of their JsonProperty attributes.
        /// </summary>
        public ExplosionState() { }

        public ExplosionState(float range, float damage, float delay) => (explosionRange, explosionDamage, explosionDelay) = (range, damage, delay);

        [JsonProperty] public float explosionRange { get; private set; }
        [JsonProperty] public float explosionDamage { get; private set; }
        [JsonProperty] public float explosionDelay { get; private set; }
    }
}
