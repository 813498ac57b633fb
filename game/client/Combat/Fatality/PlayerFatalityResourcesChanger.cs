using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Fatality;

/// <summary>The player has the moves of the weapon in his hands.</summary>
public sealed class PlayerFatalityResourcesChanger : FatalityResourceLoader
{
    protected override BaseAnimationView? m_animationView => playerView.animationView;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnPrimaryWeaponChanged;
        OnPrimaryWeaponChanged();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (gameState != null) gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnPrimaryWeaponChanged;
    }

    private void OnPrimaryWeaponChanged()
    {
        var weapon = gameState.readOnlyEquipment.primary?.config as WeaponItemConfig;
        LoadMoves(weapon?.fatalities ?? []).Forget(this);
    }
}
