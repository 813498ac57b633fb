/*
 * Moves the player to the seat and switches the gameplay state for as long as the gun is in use.
 * StaticWeapon calls OnStartInteraction on mounting; on the way out the state becomes EMPTY first,
 * and DEFAULT only after a pause. When the player dies, StaticWeapon doesn't call
 * OnEndInteraction, so the state is left alone here.
 */
using AV.Q4.Client.Core.Animation.GameplayActions;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Puts the player behind the weapon.</summary>
public sealed class StaticWeaponSeat : KeelBehaviour, IInteractionListener
{
    [Authored(Meaning = "Where he stands, looking along its forward axis")] private Transform m_seat = null!;

    [Authored(Meaning = "How he gets there")] private GameplayAction? m_mounting;

    [Authored(Meaning = "Seconds that he still looks over it once the fight is won")] private float m_stayAfterwards = 2.2f;

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;

    public void OnInitialize() { }

    public void OnStartInteraction()
    {
        // Only the seat's heading is passed on, so a tilted seat doesn't tilt him.
        playerMovementController.TeleportTo(m_seat.Position, m_seat.EulerAngles.Y);
        m_mounting?.Play();
        gameplayStateMachine.SwitchTo(GameplayStateType.MOUNTED_WEAPON);
    }

    public void OnEndInteraction()
    {
        gameplayStateMachine.SwitchTo(GameplayStateType.EMPTY);
        GetUp().Forget(this);
    }

    protected override void OnCreated() => this.CheckNotNull(m_seat);

    /// <summary>The player leaves the gun: his controls and bars come back together with the camera that follows him.</summary>
    private async Task GetUp()
    {
        await Wait.Seconds(m_stayAfterwards, this);
        // Something else may have switched the state during the wait, and that must not be
        // overridden.
        if (gameplayStateMachine.currentGameplayType == GameplayStateType.EMPTY) gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
    }
}
