namespace AV.Q4.Shared
{
    public interface IReadOnlyAbilityEffects
    {
        event Action<IAbilityEffect>? EffectStarted;
        event Action<IAbilityEffect>? EffectUpdated;
        event Action<IAbilityEffect>? EffectFinished;

        bool Contains(int id);

        IEnumerable<IAbilityEffect> Enumerate();

        bool TryFindEffectByType<T>(out T? effect) where T : class, IAbilityEffect;
    }
}

namespace AV.Q4.Shared.Combat.Abilities.Effects
{
    /// <summary>
    /// All effects on one character. What has run out counts no more, but its end is told only when somebody has it removed:
    /// the one whose body obeys the effects does so in every frame.
    /// </summary>
    public sealed class AbilityEffects : IReadOnlyAbilityEffects
    {
        private static readonly ILog m_log = new Log<AbilityEffects>();

        private readonly List<IAbilityEffect> m_effects = [];

        public event Action<IAbilityEffect>? EffectStarted;
        public event Action<IAbilityEffect>? EffectUpdated;
        public event Action<IAbilityEffect>? EffectFinished;

        [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

        public bool Contains(int id) => m_effects.Exists(e => e.id == id && !HasRunOut(e));

        public IEnumerable<IAbilityEffect> Enumerate() => m_effects.Where(e => !HasRunOut(e));

        public bool TryFindEffectByType<T>(out T? effect) where T : class, IAbilityEffect
        {
            effect = Enumerate().OfType<T>().FirstOrDefault();
            return effect != null;
        }

        /// <summary>A second one of a kind that stacks raises the first one's count instead; its end stays.</summary>
        public void TryAddEffect(IAbilityEffect effect)
        {
            RemoveExpiredEffects();
            if (effect is IAbilityEffectStackable stackable)
            {
                if (TryUpdateEffect(effect.id)) return;
                SetStacks(stackable, stackable.stacks);
            }
            m_effects.Add(effect);
            EffectStarted?.Invoke(effect);
            m_log.Debug($"Added effect {effect.id}");
        }

        public void RemoveExpiredEffects()
        {
            try
            {
                for (var i = m_effects.Count - 1; i >= 0; i--)
                {
                    if (i < m_effects.Count && HasRunOut(m_effects[i])) RemoveEffect(m_effects[i]);
                }
            }
            catch (Exception e)
            {
                m_log.Error("Can't remove expired effects", e);
            }
        }

        public void RemoveEffect(IAbilityEffect effect)
        {
            m_effects.Remove(effect);
            EffectFinished?.Invoke(effect);
            m_log.Debug($"Removed effect {effect.id}");
        }

        public void RemoveAll<T>() where T : IAbilityEffect
        {
            foreach (var effect in m_effects.Where(e => e is T).Reverse().ToList()) RemoveEffect(effect);
        }

        /// <summary>
        /// Moves the end of all effects, since the fight stood still. Only the death penalty runs on while a window is open.
        /// </summary>
        public void Delay(TimeSpan by)
        {
            foreach (var effect in m_effects)
            {
                if (effect is IAbilityEffectHealthPenalty) continue;
                effect.endingTime += by;
                EffectUpdated?.Invoke(effect);
            }
        }

        /// <summary>For whoever changed an effect in place.</summary>
        public void NotifyUpdated(IAbilityEffect effect) => EffectUpdated?.Invoke(effect);

        private bool HasRunOut(IAbilityEffect effect) => effect.endingTime < timeProvider.utcTime;

        private bool TryUpdateEffect(int id)
        {
            if (m_effects.Find(e => e.id == id) is not IAbilityEffectStackable effect) return false;
            SetStacks(effect, effect.stacks + 1);
            EffectUpdated?.Invoke(effect);
            m_log.Debug($"Updated stackable effect {id}");
            return true;
        }

        private static void SetStacks(IAbilityEffectStackable effect, int stacks) => effect.stacks = Math.Max(1, Math.Min(stacks, effect.maxStacks));
    }

    public static class AbilityEffectsExtensions
    {
        public static float GetCriticalDamageProbability(this IEnumerable<IAbilityEffect> effects) =>
            effects.Where(e => e.type == AbilityEffectType.CRITICAL_DAMAGE).Sum(e => e.chance);

        public static float GetMovementSpeedMultiplier(this IEnumerable<IAbilityEffect> effects) =>
            effects.OfType<IAbilityEffectMovement>().Aggregate(1f, (speed, e) => speed * e.movementSpeedScale);
    }
}
