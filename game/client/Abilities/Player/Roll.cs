using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>The player's dodge: a roll of a fixed length to where he is steered, or straight ahead.</summary>
public sealed class Roll : Ability<RollAbilityMeta>
{
    private const float ROTATE_TO_DIRECTION_DURATION = 0.1f;

    // Shares of the animation, played at its normal speed.
    private const float FULL_ANIMATION_DURATION = 1.333f;
    private const float PREPARING_ANIMATION_DURATION = 0.1333335f;
    private const float MOVE_ANIMATION_DURATION = 1;
    private const float END_ANIMATION_DURATION = 0.14f;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private PlayerMovementController movementController { get; set; } = null!;

    public override void Start()
    {
        playerCharacter.abilities.TryStartAbility(null, config.serverId);
        Use();
        state = IAbility.State.STARTED;
        playerView.eventsProvider.AbilityAnimationCompleted += OnAbilityAnimationCompleted;
        Perform().Forget(movementController);
    }

    public override void Finish()
    {
        base.Finish();
        playerView.SetWeaponActive(true);
        playerView.animationView.SetAbilitySpeed(1);
        playerView.eventsProvider.AbilityAnimationCompleted -= OnAbilityAnimationCompleted;
    }

    private async Task Perform()
    {
        if (movementController.movementDirection != default) await movementController.RotateToControl(ROTATE_TO_DIRECTION_DURATION);
        // Broken off while he turned: the weapon is back in his hand and must stay there.
        if (state != IAbility.State.STARTED) return;
        var speed = FULL_ANIMATION_DURATION / (config.maxDistance / meta.movementSpeed);
        var view = playerView.animationView;
        playerView.SetWeaponActive(false);
        view.SetAbilitySpeed(speed);
        view.SetPreparingAbility(false);
        view.SetBusy(true);
        if (config.effect is { } effect) playerCharacter.abilities.ApplyAbilityEffect(effect.serverId);
        view.animator.PlayAbility(0);
        try
        {
            await Move(speed);
        }
        finally
        {
            // This must happen however the roll ended, also when the player travelled in the middle of it.
            view.SetBusy(false);
        }
    }

    private async Task Move(float speed)
    {
        var start = movementController.Transform.Position;
        var end = start + movementController.Transform.Forward * config.maxDistance;
        await Wait.Seconds(PREPARING_ANIMATION_DURATION / speed, movementController);
        await movementController.MoveFromTo(start, end, MOVE_ANIMATION_DURATION / speed);
        await Wait.Seconds(END_ANIMATION_DURATION / speed, movementController);
    }

    private void OnAbilityAnimationCompleted() => state = IAbility.State.ANIMATED;
}
