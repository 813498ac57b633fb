using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>The grenade that is seen flying and exploding. Rests with the player between two throws.</summary>
public sealed class GrenadeView : KeelBehaviour
{
    private const string BANK = "Grenade";
    private const string EXPLOSION = "event:/Weapons/Grenade/Explosion";

    [Authored] private SceneObject? m_modelObject;
    [Authored] private ParticleSystem? m_explosionVfx;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public void SetActive(bool isActive)
    {
        m_modelObject?.SetActive(isActive);
        Object.SetActive(isActive);
        Transform.SetParent(isActive ? null : playerView.playerTransform, keepWorld: false);
    }

    public void SetPosition(Vector3 position) => Transform.Position = position;

    public void ShowExplodeVfx() => Explode().Forget(this);

    protected override void OnCreated() => audioSystem.TryLoadBank(BANK, silentValidation: true).Forget(this);

    protected override void OnDestroy() => audioSystem?.ReleaseBank(BANK);

    private async Task Explode()
    {
        m_modelObject?.SetActive(false);
        audioSystem.PlayOneShot(EXPLOSION, Transform.Position);
        m_explosionVfx?.Play();
        // The mark on the ground outlasts the smoke.
        var marks = Object.GetComponentsInChildren<Projector>();
        await Wait.Until(() => m_explosionVfx is not { IsPlaying: true } && !marks.Any(mark => mark.Enabled), this);
        SetActive(false);
    }
}
