using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>The moments of an ability effect that can be seen and heard.</summary>
public enum AbilityEffectEventType
{
    ON_START = 0,
    ON_FINISH = 1,

    /// <summary>For as long as it lasts.</summary>
    ON_PROCESS = 2,

    /// <summary>At each attack meanwhile.</summary>
    ON_ATTACK = 4,
}

/// <summary>What shows an ability effect. Kept as long as its character has that effect.</summary>
public sealed class AbilityFxPackage : FxPackage
{
    private const int NO_OWNER = -1;

    private int m_effectOwner = NO_OWNER;
    private ICombatCharacter? m_characterOwner;

    protected override bool canUnload =>
        !m_characterOwner.IsAlive() || m_effectOwner == NO_OWNER || !m_characterOwner!.abilities.ContainsEffect(m_effectOwner);

    public void SetOwning(int effectOwner, ICombatCharacter characterOwner) => (m_effectOwner, m_characterOwner) = (effectOwner, characterOwner);
}

/// <summary>The looks of an ability's effect.</summary>
public sealed class AbilityViewEntry : DataAsset
{
    [Authored] public string animationAddress { get; private set; } = "";

    [Authored] public List<CustomViewEvent> events { get; private set; } = [];

    [Authored] public List<AbilityEffectEvent> effectEvents { get; private set; } = [];

    [Authored] public List<AbilityFxPackage> fxPackages { get; private set; } = [];

    /// <summary>The last part of its address, which is the name of the effect.</summary>
    public string name => Address[(Address.LastIndexOf('/') + 1)..];

    /// <summary>Gives every event the packages that it names by number.</summary>
    public void PrepareEvents()
    {
        foreach (var custom in events) custom.SetFxPackage(fxPackages);
        foreach (var effect in effectEvents) effect.SetFxPackage(fxPackages);
    }

    /// <summary>With packages of their own, since several characters can show the same effect at once.</summary>
    public List<AbilityEffectEvent> CreateEffectEvents()
    {
        List<FxPackage> packages = [.. fxPackages.Select(p => p.Copy())];
        return [.. effectEvents.Select(e => e.With(packages))];
    }

    public sealed class AbilityEffectEvent : IAuthoredRecord
    {
        [Authored(Meaning = "Number of the package in the entry's list, from 0")] private int m_fxIndex;

        [Authored] public AbilityEffectEventType type { get; private set; }

        public FxPackage? fxPackage { get; private set; }

        public void SetFxPackage(IReadOnlyList<FxPackage> packages) => fxPackage = packages.ElementAtOrDefault(m_fxIndex);

        internal AbilityEffectEvent With(IReadOnlyList<FxPackage> packages)
        {
            var made = new AbilityEffectEvent { type = type, m_fxIndex = m_fxIndex };
            made.SetFxPackage(packages);
            return made;
        }
    }
}
