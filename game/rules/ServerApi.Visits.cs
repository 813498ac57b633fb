namespace AV.Q4.Server;

/// <summary>What a visit comes to, and what it brings at its end. Whatever is won is saved at once, wherever the program ends.</summary>
public sealed partial class ServerApi
{
    public void WinVisit() => SaveOnce(() =>
    {
        TrySetMaxPassedLevel();
        m_gameState.visit.stage = VisitStage.WON;
        // The next time everybody stands there again.
        m_gameState.locationsPassing.beatenEnemies.RemoveAll(IsHere);
    });

    public void EndVisit(Leaving leaving) => SaveOnce(() =>
    {
        var visit = m_gameState.visit;
        visit.isRepeated = leaving.finds == Finds.KEPT;
        if (leaving.goesOn || visit.stage == VisitStage.OVER) return;
        if (leaving.finds == Finds.PAID)
        {
            // Done first, since the windows show all of it as soon as they hear of the rewards.
            ReceiveLocationItems();
            // Without any finds nothing is paid, or one of the day's doubled trips would be used up for nothing.
            if (leaving.hasPrize || m_gameState.rewards.containersRewards.Count > 0) ReceivePassRewards(leaving.hasPrize);
        }
        TryRemoveBreakableWeapon();
        // The lessons wound nobody.
        var isLesson = LocationUtils.HasTutorial(m_gameState.currentLocationId);
        if (leaving.isWounded && !isLesson) ApplyPlayerAbilityEffect(CoreAbilityEffects.PENALTY_EFFECT);
        visit.stage = VisitStage.OVER;
    });

    public void ReceiveLeftBehind()
    {
        // On the way home only what has just been left there is within reach.
        var pile = isAtHome ? m_gameState.rewards.waitingAtHome : m_gameState.rewards.leftBehind;
        if (pile.Count == 0) return;
        SaveOnce(() =>
        {
            var items = pile.ToList();
            pile.Clear();
            foreach (var (itemId, count) in items)
            {
                if (itemConfigs.GetConfig(itemId) is { } item) ReceiveWhatFits(item, count, ItemGatheringType.NONE, pile);
            }
        });
    }

    private static void Add(Dictionary<int, int> pile, int itemId, int count) => pile[itemId] = pile.GetValueOrDefault(itemId) + count;

    private void BeginVisit(int locationId)
    {
        var visit = m_gameState.visit;
        var emptied = visit.isRepeated ? m_gameState.currentLocationState : null;
        ForgetRewards(keepsFinds: visit.isRepeated);
        m_gameState.visit = new Visit
        {
            difficult = m_gameState.locationsPassing.GetDifficultSelection(locationId),
            // At home there is nothing to win or to lose.
            stage = isAtHome ? VisitStage.OVER : VisitStage.OPEN,
        };
        SetCurrentLocation(locationId);
        if (emptied != null) KeepEmptied(emptied);
        foreach (var beaten in m_gameState.locationsPassing.beatenEnemies.Where(IsHere)) KeepBeaten(beaten.enemyId);
    }

    /// <summary>What the player has found there already, he doesn't find again.</summary>
    private void KeepEmptied(LocationState before)
    {
        var place = m_gameState.currentLocationState!;
        foreach (var id in before.EnumerateChests())
        {
            if (before.TryGetContainer(id, out LocationContainer? chest) && chest is { containerState: ContainerState.OPENED })
                place.SetLocationContainer(chest);
        }
        foreach (var id in before.EnumerateLocationItems())
        {
            if (before.TryGetLocationItem(id, out LocationItem? item) && item!.isTaken) place.SetLocationItem(item);
        }
    }

    /// <summary>Whoever had the key to the victory has fallen: the key is the player's at once, and stays his until he has used it.</summary>
    private void TakeKeyOf(int enemyId)
    {
        if (FindLocationItem(enemyId) is not { isQuestItem: true } key) return;
        m_gameState.locationsPassing.beatenEnemies.Add(new BeatenEnemy(m_gameState.currentLocationId, m_gameState.visit.difficult, enemyId));
        TakeKey(key);
        SaveGameState();
    }

    private void KeepBeaten(int enemyId)
    {
        if (FindCharacter(enemyId) is not { } enemy || FindLocationItem(enemyId) is not { } key) return;
        (enemy.health, enemy.unscaledHealth, enemy.restoreDeadBody) = (0, 0, true);
        TakeKey(key);
    }

    private void TakeKey(LocationItem key)
    {
        key.isTaken = true;
        key.NotifyStateUpdated();
        if (m_gameState.visit.stage == VisitStage.OPEN) m_gameState.visit.stage = VisitStage.BEATEN;
    }

    private bool IsHere(BeatenEnemy beaten) =>
        beaten.locationId == m_gameState.currentLocationId && beaten.difficult == m_gameState.visit.difficult;

    /// <summary>Clears the rewards of the last trip, or they would be shown as those of this one if the player dies.</summary>
    private void ForgetRewards(bool keepsFinds)
    {
        var rewards = m_gameState.rewards;
        if (!keepsFinds) rewards.containersRewards.Clear();
        foreach (var (itemId, count) in rewards.leftBehind) Add(rewards.waitingAtHome, itemId, count);
        rewards.leftBehind.Clear();
        rewards.locationRewards = [];
        rewards.isUsedBonus = false;
    }
}
