namespace AV.Q4.Shared.Utilities
{
    public static class LocationUtils
    {
        public const int HOME_LOCATION_ID = 1;
        public const int TUTORIAL_LOCATION_ID = 14;
        public const int HORDE_LOCATION_ID = 18;

        /// <summary>Each difficulty opens the next one.</summary>
        public static bool IsDifficultAvailable(LocationDifficultType selected, LocationDifficultType completed) => completed + 1 >= selected;

        public static int GetStartLocationId(TutorialStepType tutorialStep) =>
            tutorialStep < TutorialStepType.PLAY_ENEMIES_CUTSCENE ? TUTORIAL_LOCATION_ID : HOME_LOCATION_ID;

        public static bool HasTutorial(int locationId) => locationId is HOME_LOCATION_ID or TUTORIAL_LOCATION_ID;

        public static bool IsGameplayLocation(int locationId) => !HasTutorial(locationId) && locationId != HORDE_LOCATION_ID;
    }
}

namespace AV.Q4.Shared
{
    public static class GameStateExtensions
    {
        public static int GetAvailableItemsCount(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId);

        /// <summary>What eating and bandages can bring back: the wounds of a death keep a part away for a while.</summary>
        public static int GetReachableHealth(this IReadOnlyGameState gameState)
        {
            var maximum = gameState.readOnlyPlayerState.maxHealth;
            return gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty)
                ? (int)(maximum - penalty!.healthDecreaseMp * maximum)
                : maximum;
        }

        public static bool CanHeal(this IReadOnlyGameState gameState) => gameState.readOnlyPlayerState.health < gameState.GetReachableHealth();
    }
}

namespace AV.Q4.Shared.Tutorial
{
    public interface ITutorialStateProvider
    {
        bool isTutorialOver { get; }

        TutorialStepType currentTutorialStep { get; }
    }

    public sealed class TutorialStateProvider : ITutorialStateProvider
    {
        [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

        public bool isTutorialOver => currentTutorialStep == TutorialStepType.COMPLETE;

        public TutorialStepType currentTutorialStep => gameState.currentTutorialStep;
    }
}
