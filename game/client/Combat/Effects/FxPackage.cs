using System.Numerics;
using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>Where an effect appears.</summary>
public enum FxAttachmentType
{
    SELF,
    WEAPON_ATTACK_ORIGIN,
    WEAPON_PIVOT,

    /// <summary>On whomever the player fights.</summary>
    ENEMY,

    ABOVE_HEAD,
}

/// <param name="magnitude">How far it reaches, where that matters.</param>
public readonly record struct FxSettings(bool isOneShot, float? magnitude = null);

/// <summary>Something to see and something to hear, loaded only as long as they may be needed.</summary>
public abstract class FxPackage : IAuthoredRecord
{
    private static readonly ILog m_log = new Log<FxPackage>();

    [Authored(Meaning = "Content address of the particles")] private string m_particleAddress = "";
    [Authored] private string m_soundBank = "";
    [Authored] private SoundRef m_soundEvent;

    [Authored] public FxAttachmentType attachmentType { get; private set; }

    [Authored(Meaning = "Moves along with what it appears on")] public bool attachAsChild { get; private set; } = true;

    [Authored(Meaning = "Degrees")] public Vector3 rotationOffset { get; private set; }

    [Authored] public Vector3 positionOffset { get; private set; }

    public ParticleSystemPackage? vfx { get; private set; }

    public SoundRef sfx { get; private set; }

    /// <summary>Whether the effect has ended everywhere, so that its package can be released.</summary>
    protected abstract bool canUnload { get; }

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;

    /// <summary>The same effect for somebody else, not loaded yet.</summary>
    public FxPackage Copy()
    {
        var copy = (FxPackage)MemberwiseClone();
        (copy.vfx, copy.sfx) = (null, default);
        return copy;
    }

    public Task LoadResources() => Task.WhenAll(LoadVFX(), LoadSFX());

    /// <summary>As soon as it can be spared.</summary>
    public void UnloadResources() => Unload().Forget(this);

    private async Task LoadVFX()
    {
        if (vfx.IsAlive() || m_particleAddress.Length == 0) return;
        if (await resourceManager.InstantiateAsync(m_particleAddress, combatCharacter.Transform) is { } made)
        {
            vfx = made.GetComponent<ParticleSystemPackage>() ?? made.AddComponent<ParticleSystemPackage>();
            made.SetActive(false);
        }
        else m_log.Error($"Can't load {m_particleAddress} particle system");
    }

    private async Task LoadSFX()
    {
        if (m_soundEvent.IsEmpty || m_soundBank.Length == 0 || !sfx.IsEmpty) return;
        await audioSystem.TryLoadBank(m_soundBank);
        sfx = m_soundEvent;
    }

    private async Task Unload()
    {
        await Wait.Until(() => canUnload);
        if (vfx.IsAlive()) vfx.Object.Destroy();
        vfx = null;
        if (!sfx.IsEmpty) audioSystem.ReleaseBank(m_soundBank);
        sfx = default;
    }
}
