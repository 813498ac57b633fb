/*
 * Turns the names of an animator's tags, states and parameters into numbers once, when the class
 * is first used, so that calls made in each frame pass an int and hash no text. Views and settings
 * hand these numbers to an Animator's getters and setters, and several parameters are written in
 * one class and read back in another, which makes the animator the place where they share state.
 * Layers are addressed by position instead, with one set of constants for the player and one for
 * enemies. The quoted names and the positions must match the animator's content, and the compiler
 * can't check that.
 */
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>Every word that code shares with the animators of characters. The names on the right are the animators'.</summary>
public static class AnimatorParameters
{
    // Tags of states.
    public static readonly int CombatTagHash = Animator.Hash("combat");
    /// <summary>
    /// BaseAnimationView looks for this tag on PLAYER_ACTIONS to tell whether the player is
    /// interacting.
    /// </summary>
    public static readonly int InteractionTagHash = Animator.Hash("interaction");
    public static readonly int FatalityTagHash = Animator.Hash("fatality");
    public static readonly int AbilityTagHash = Animator.Hash("ability");
    /// <summary>
    /// The hash covers the whole word, so a query for "ability" does not find a state that is
    /// tagged only "ability_prepare". Each phase needs its own query.
    /// </summary>
    public static readonly int AbilityPrepareTagHash = Animator.Hash("ability_prepare");
    public static readonly int AbilityIdleTagHash = Animator.Hash("ability_idle");
    public static readonly int AbilityUseTagHash = Animator.Hash("ability_use");
    public static readonly int AbilityCancelTagHash = Animator.Hash("ability_cancel");
    public static readonly int DeathTagHash = Animator.Hash("death");
    public static readonly int EmptyTagHash = Animator.Hash("empty");

    // States.
    public static readonly int AttackState = Animator.Hash("Attack.Entry");
    /// <summary>
    /// A bare name, where the neighbours put a machine or a layer before the state. The whole text
    /// is hashed, so "Reload" and a longer path that ends in it are different keys.
    /// </summary>
    public static readonly int ReloadWeaponState = Animator.Hash("Reload");
    public static readonly int AbilityState = Animator.Hash("Abilities.Entry");
    public static readonly int PerformFatalityState = Animator.Hash("Fatality.Use Fatality");
    public static readonly int ReceiveFatalityState = Animator.Hash("Fatality.Receive Fatality");
    public static readonly int EntryState = Animator.Hash("Locomotion Layer.Entry");

    // Movement and combat.
    public static readonly int Yaw = Animator.Hash("Yaw");
    /// <summary>
    /// Gets the Y part of the movement, smoothed and already multiplied by movementStrength, so
    /// walking and running differ by this number.
    /// </summary>
    public static readonly int Speed = Animator.Hash("Speed");
    /// <summary>
    /// True when the squared length of the movement is above 0.00001, which is a length of about
    /// 0.0032. BaseAnimatorLayerController reads it back to fade the combat layer.
    /// </summary>
    public static readonly int IsMove = Animator.Hash("IsMove");
    public static readonly int MovementSpeedMultiplier = Animator.Hash("MovementSpeedMultiplier");
    /// <summary>
    /// The view keeps no field of its own for this: isInStealth asks the animator.
    /// </summary>
    public static readonly int IsStealth = Animator.Hash("IsStealth");
    /// <summary>
    /// Either this or IsPlayingFatality makes a character count as attacking.
    /// </summary>
    public static readonly int IsPlayingAttack = Animator.Hash("IsPlayingAttack");
    public static readonly int IsPlayingFatality = Animator.Hash("IsPlayingFatality");
    public static readonly int IsCombat = Animator.Hash("IsCombat");
    /// <summary>
    /// Written together with AttackDuration and ReloadAnimationDuration by
    /// AnimatorSettings.ApplyTo.
    /// </summary>
    public static readonly int AttacksCount = Animator.Hash("AttacksCount");
    public static readonly int AttackIndex = Animator.Hash("AttackIndex");
    public static readonly int AttackDuration = Animator.Hash("AttackDuration");
    public static readonly int AttackSpeedMultiplier = Animator.Hash("AttackSpeedMultiplier");
    public static readonly int ReloadAnimationDuration = Animator.Hash("ReloadAnimationDuration");
    public static readonly int ReloadSpeedMultiplier = Animator.Hash("ReloadSpeedMultiplier");
    public static readonly int CanReload = Animator.Hash("CanReload");
    public static readonly int IsEnabledIK = Animator.Hash("IsEnabledIK");
    /// <summary>
    /// BaseAnimationView fills it when the character is created, so that characters with the same
    /// controller can differ.
    /// </summary>
    public static readonly int Random = Animator.Hash("Random");
    /// <summary>
    /// While it is true, the view feeds zero movement to the animator, even if the character's
    /// position changes.
    /// </summary>
    public static readonly int IsBusy = Animator.Hash("IsBusy");
    public static readonly int IsDazed = Animator.Hash("IsDazed");

    // Abilities.
    public static readonly int IsPreparingAbility = Animator.Hash("IsPreparingAbility");
    public static readonly int AbilitySpeed = Animator.Hash("AbilitySpeed");
    public static readonly int UsePreparingAbility = Animator.Hash("UsePreparingAbility");
    public static readonly int CancelPreparingAbility = Animator.Hash("CancelPreparingAbility");
    public static readonly int AbilityIdleSpeedMultiplier = Animator.Hash("AbilityIdleSpeedMultiplier");
    public static readonly int AbilityPreparingSpeedMultiplier = Animator.Hash("AbilityPreparingSpeedMultiplier");
    public static readonly int AbilityUseSpeedMultiplier = Animator.Hash("AbilityUseSpeedMultiplier");
    public static readonly int CanExitAbilityState = Animator.Hash("CanExitAbilityState");
    public static readonly int IsSmoothAbilityPreparing = Animator.Hash("IsSmoothAbilityPreparing");

    // Damage, death and traps.
    public static readonly int Damage = Animator.Hash("IsDamaged");
    public static readonly int DamageVelocityX = Animator.Hash("DamageVelocityX");
    public static readonly int DamageVelocityY = Animator.Hash("DamageVelocityY");
    public static readonly int ForceDeath = Animator.Hash("ForceDeath");
    public static readonly int Death = Animator.Hash("Death");
    public static readonly int IsLockedDeath = Animator.Hash("IsLockedDeath");
    public static readonly int Reset = Animator.Hash("Reset");
    public static readonly int MimicCorpse = Animator.Hash("MimicCorpse");
    public static readonly int Insurrection = Animator.Hash("Insurrection");
    public static readonly int Explode = Animator.Hash("Explode");

    // Actions and interactions.
    public static readonly int IsActionReady = Animator.Hash("IsActionReady");
    public static readonly int ActionYaw = Animator.Hash("ActionYaw");
    /// <summary>
    /// The animator knows this one as "StartInteraction" and the next as "StopInteraction", so
    /// search its content for the quoted words and not for the field names.
    /// </summary>
    public static readonly int InteractionEnter = Animator.Hash("StartInteraction");
    public static readonly int InteractionExit = Animator.Hash("StopInteraction");
    public static readonly int InteractionSpeedMultiplier = Animator.Hash("InteractionSpeedMultiplier");
    public static readonly int HasInteractionExit = Animator.Hash("HasInteractionExit");
    public static readonly int FootstepCurve = Animator.Hash("Curve_Footstep");

    // The tutorial's pointing hand.
    public static readonly int Enter = Animator.Hash("Enter");
    public static readonly int Loop = Animator.Hash("Loop");
    public static readonly int Exit = Animator.Hash("Exit");
    public static readonly int IsFinished = Animator.Hash("IsFinished");
}

/// <summary>The player's animators order their layers differently from the enemies'.</summary>
public static class AnimatorLayers
{
    /// <summary>
    /// Positions count from 0 in the order of the controller's layers. Moving a layer there means
    /// changing the number here.
    /// </summary>
    public const int PLAYER_LOCOMOTION = 0;
    public const int PLAYER_ACTIONS = 1;
    /// <summary>
    /// BaseAnimatorLayerController drives this layer's weight. In an enemy's animator the same
    /// position is ENEMY_GLOBAL, so a query with this constant gives a meaningful answer for the
    /// player only.
    /// </summary>
    public const int PLAYER_COMBAT_FULL_BODY = 2;
    public const int PLAYER_COMBAT_UPPER_BODY = 3;
    public const int PLAYER_GLOBAL = 4;
    public const int PLAYER_DAMAGE = 5;

    /// <summary>
    /// Only locomotion has the same position in both sets. Enemies have one combat layer instead of
    /// two, and their actions come after the global layer, so the other constants can't be
    /// exchanged.
    /// </summary>
    public const int ENEMY_LOCOMOTION = 0;
    public const int ENEMY_COMBAT = 1;
    public const int ENEMY_GLOBAL = 2;
    public const int ENEMY_ACTIONS = 3;
    public const int ENEMY_DAMAGE = 4;
}
