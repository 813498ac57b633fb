using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Character;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Location;
using AV.Q4.Shared.Hive;
using AV.Q4.Server.AVMeta;
using AV.Q4.Shared.Utilities;

namespace Quarry.Rules.Tests.Player;

/// <summary>
/// Plays the whole game without a screen as a middling player would: follows the quests, fights what stands in the way,
/// takes what lies there, builds and crafts at home, sleeps when the energy is gone.
/// </summary>
internal sealed class HonestPlayer
{
    private const int Home = LocationUtils.HOME_LOCATION_ID;
    private const int Cellar = 5;
    private const int Pit = 4;
    private const int HordePlace = LocationUtils.HORDE_LOCATION_ID;

    /// <summary>
    /// How many of their blows land on somebody of average skill before they fall to his pistol: measured with "beginner 0.5" and
    /// "blows" in played scripts, from 8 trips to each place.
    /// </summary>
    private static readonly Dictionary<string, float> s_blowsTaken = new()
    {
        ["Sleeper"] = 1,
        ["Sprinter"] = 0.9f,
        ["Hauler"] = 3.5f,
        ["Slinger"] = 2,
        ["Keg"] = 4,
        ["Hopper"] = 3,
        ["Marauder"] = 5,
        ["Foreman"] = 20,
    };

    /// <summary>
    /// The share of those blows that still hit him, by the enemies' level, where it isn't all of them: with practice he steps out of more.
    /// </summary>
    private static readonly Dictionary<int, float> s_practice = new() { [2] = 0.65f, [3] = 0.5f, [5] = 0.65f, [7] = 0.5f };

    /// <summary>
    /// The chance to lose the first fight at the mounted gun: most players learn only there that the barrel must cool.
    /// </summary>
    private const float LosesFirstHorde = 0.7f;

    private const float PistolDamageOfSecond = 24;

    private const int ArmorForHard = 60;

    private const int TripsOfAnEvening = 22;

    /// <summary>After the end of the story, a player plays for one hour an evening instead of two.</summary>
    private const int TripsAfterTheEnd = 10;

    /// <summary>How many trips he still makes for the day's errands when no quest can go on today.</summary>
    private const int TripsForErrands = 3;

    private const int MinutesOfLessons = 4;

    /// <summary>How long a trip takes, with what he does at home afterwards.</summary>
    private const int MinutesOfTrip = 5;

    private readonly RulesGame m_game;
    private readonly Household m_household;
    private int m_lost;
    private bool m_knowsGun;
    private bool m_wasBeaten;
    private int m_errands;

    public HonestPlayer(RulesGame game)
    {
        m_game = game;
        m_household = new Household(game);
    }

    public int Trips { get; private set; }

    public int Deaths { get; private set; }

    public List<string> Diary { get; } = [];

    /// <summary>Items that he found and never needed, the largest numbers first.</summary>
    public List<(string ItemId, int Count)> Unused => [.. m_household.Unused.OrderByDescending(u => u.Count)];

    public int TimesThrownAway => m_household.TimesThrownAway;

    /// <summary>Also those of the day.</summary>
    public string OpenQuestNames => string.Join(", ", State.quests.states.Where(q => !q.isCompleted).Select(q => q.questId));

    /// <summary>The minute in which he first built a level, held a weapon or won a place.</summary>
    public Dictionary<string, int> Reached { get; } = [];

    /// <summary>How often he went to a place at a difficulty until he first won it, and the health that it cost him.</summary>
    public Dictionary<string, (int Tries, int Lost)> FirstTries { get; } = [];

    public string Report => string.Join('\n', Reached.Select(r => $"{r.Value,5} min  {r.Key}"))
        + "\n" + string.Join('\n', FirstTries.Select(t => $"{t.Key}: won at try {t.Value.Tries}, lost {t.Value.Lost} health"));

    /// <summary>No main quest is left, and none will come.</summary>
    public bool IsStoryOver => Has("LetThemSleep") && !OpenQuests.Any();

    private IEnumerable<QuestState> OpenQuests => State.quests.states.Where(q => q.type == QuestType.MAIN && !q.isCompleted);

    /// <summary>The map advises plates there.</summary>
    private bool IsDressedForHard => EquipmentLogic.GetTotalArmor(State.equipment) >= ArmorForHard;

    private int Minutes => MinutesOfLessons + Trips * MinutesOfTrip;

    private IServerApi Api => m_game.Api;

    private GameState State => m_game.State;

    public bool Has(string quest) => State.quests.TryFindState(quest, out QuestState? state) && state!.isCompleted;

    public void PlayTutorial()
    {
        Enter(LocationUtils.TUTORIAL_LOCATION_ID);
        Step(TutorialStepType.COMBAT);
        Clear(LocationDifficultType.EASY);
        Step(TutorialStepType.LEAVE_LOCATION);
        Api.ReceivePassRewards(false);
        Api.ReceiveLocationItems();
        GoHome();
        Step(TutorialStepType.KILL_ENEMIES);
        Clear(LocationDifficultType.EASY);
        m_household.Improve();
        for (var step = State.currentTutorialStep; step < TutorialStepType.FIRST_PRESS_PLAY; step++) Step(step + 1);
        if (!TryTrip(2, LocationDifficultType.EASY)) TryTrip(2, LocationDifficultType.EASY);
        Step(TutorialStepType.COMPLETE);
    }

    /// <summary>One evening: trips while the energy lasts, and what they brought put to use.</summary>
    public void PlayEvening()
    {
        Api.UpdateEnergy();
        Api.ApplyRest();
        // Energy comes back while he works at home, so it's sleep that ends the evening.
        m_errands = 0;
        for (var trip = 0; trip < (Has("LastShift") ? TripsAfterTheEnd : TripsOfAnEvening); trip++)
        {
            if (ChooseTrip() is not var (location, difficult) || State.playerProfile.energy < Cost(location, difficult)) break;
            TryTrip(location, difficult);
            m_household.Improve();
            NoteWhatIsNew();
        }
        m_game.Pass(TimeSpan.FromHours(20));
        Diary.Add("has " + string.Join(", ", State.inventory.items.OfType<AV.Q4.Shared.Core.Items.IItem>().Select(i => $"{i.count} {i.id}")));
        Diary.Add("sleeps; quests: " + OpenQuestNames);
    }

    /// <summary>
    /// Where the next quest leads; otherwise the hardest place that went well, for its loot. Null when he has made everything he wanted and
    /// has done the day's errands.
    /// </summary>
    private (int Location, LocationDifficultType Difficult)? ChooseTrip()
    {
        Assert.True(IsStoryOver || OpenQuests.Any(), $"nothing is left to do after trip {Trips}");
        // After a defeat he gathers new strength in an easy place.
        if (m_wasBeaten) return (2, LocationDifficultType.EASY);
        // Until the story ends one quest leads to the next. Then he does what can be done today: the pit is open twice a day.
        foreach (var quest in OpenQuests.Take(Has("LastShift") ? int.MaxValue : 1))
        {
            var config = RulesGame.Configs<QuestConfig>().GetConfig(quest.questId)!;
            for (var i = 0; i < quest.steps.Count; i++)
            {
                if (quest.steps[i].isCompleted || FindPlace(config.steps![i]) is not var (goal, difficult)) continue;
                if (difficult == LocationDifficultType.HARD && goal != HordePlace && !IsDressedForHard) break;
                if (Highest(goal) is var reached and >= LocationDifficultType.EASY) return (goal, (LocationDifficultType)Math.Min((int)reached, (int)difficult));
                break;
            }
        }
        return Has("LastShift") && m_household.IsContent && m_errands++ >= TripsForErrands ? null : ChooseForLoot();
    }

    private (int Location, LocationDifficultType Difficult) ChooseForLoot()
    {
        var places = new[] { 3, 2 }.Where(l => Highest(l) >= LocationDifficultType.EASY).ToArray();
        var place = places[Trips % places.Length];
        return (place, (LocationDifficultType)Math.Min((int)Highest(place), (int)LocationDifficultType.NORMAL));
    }

    private static (int Place, LocationDifficultType Difficult)? FindPlace(IQuestStepConfig step) => step switch
    {
        LocationPassStepConfig pass => (pass.locationId, pass.difficult),
        KillLocationEnemiesStepConfig kill => (kill.locationId, (LocationDifficultType)(kill.serverIds![0] / 100 - 1)),
        KillEnemiesStepConfig { characterIds: [52, ..] } => (4, LocationDifficultType.EASY),
        KillEnemiesStepConfig { characterIds: [5 or 7, ..] } => (3, LocationDifficultType.EASY),
        KillEnemiesStepConfig { characterIds: [3 or 4 or 6, ..] } => (2, LocationDifficultType.HARD),
        FinishInteractionStepConfig { locationId: not (Home or Cellar) } touch => (touch.locationId, LocationDifficultType.EASY),
        _ => null,
    };

    /// <summary>NONE where he may not go yet.</summary>
    private LocationDifficultType Highest(int locationId)
    {
        if (!Api.IsAvailableLocation(locationId)) return LocationDifficultType.NONE;
        var region = RulesGame.Configs<LocationConfig>().GetConfig(locationId)!.regionId;
        return (LocationDifficultType)Math.Min((int)State.locationsPassing.GetLevelPassing(region, locationId) + 1, (int)LocationDifficultType.HARD);
    }

    private bool TryTrip(int locationId, LocationDifficultType difficult)
    {
        Assert.True(Api.IsAvailableLocation(locationId), $"{locationId} is closed");
        Assert.True(Api.TrySetDifficult(locationId, difficult), $"{locationId} isn't open at {difficult}");
        if (!Api.TrySpendEnergy(locationId)) return false;
        Trips++;
        m_household.Pack(difficult);
        Enter(locationId);
        m_lost = 0;
        var survived = Clear(difficult);
        m_wasBeaten = !survived;
        Note(locationId, difficult, survived);
        Diary.Add($"trip {Trips} to {locationId} {difficult}: {(survived ? "passed" : "died")}, lost {m_lost} health, weapon {State.equipment.primary?.id}");
        if (survived) Api.WinVisit();
        else Deaths++;
        Api.EndVisit(Leaving.Decide(survived ? WayOut.MOTORBIKE : WayOut.HOME, State.visit.stage, isHunted: false, !survived, hasMotorbike: true));
        m_household.CountLeftBehind();
        GoHome();
        m_game.Pass(TimeSpan.FromMinutes(MinutesOfTrip));
        Api.UpdateEnergy();
        return survived;
    }

    private void Note(int locationId, LocationDifficultType difficult, bool survived)
    {
        var place = $"{RulesGame.Configs<LocationConfig>().GetConfig(locationId)!.id}, {difficult}";
        if (Reached.ContainsKey(place)) return;
        var (tries, lost) = FirstTries.GetValueOrDefault(place);
        FirstTries[place] = (tries + 1, lost + m_lost);
        if (survived) Reached[place] = Minutes;
    }

    private void NoteWhatIsNew()
    {
        foreach (var level in m_household.Levels) Reached.TryAdd(level, Minutes);
        if (State.equipment.primary is { } weapon) Reached.TryAdd(weapon.id, Minutes);
        foreach (var quest in State.quests.states.Where(q => q is { type: QuestType.MAIN, isCompleted: true }))
        {
            Reached.TryAdd("quest " + RulesGame.Configs<QuestConfig>().GetConfig(quest.questId)!.id, Minutes);
        }
    }

    /// <summary>Kills everybody of this difficulty and opens every chest; false when he died and couldn't get up.</summary>
    private bool Clear(LocationDifficultType difficult)
    {
        var place = State.GetLocationState()!;
        if (State.currentLocationId == HordePlace)
        {
            if (!m_knowsGun && m_game.Luck.NextSingle() < LosesFirstHorde) return !(m_knowsGun = true);
            Api.DestroyHorde();
            return m_knowsGun = true;
        }
        var hundred = ((int)difficult + 1) * 100;
        foreach (var id in place.EnumerateCharacters().Where(i => i < 100 || i / 100 * 100 == hundred).ToList())
        {
            if (!Fight(id)) return false;
            TakeDrop(id);
        }
        if (!place.EnumerateHives().Where(i => i < 100 || i / 100 * 100 == hundred).All(FightNest)) return false;
        DoWhatQuestsAsk();
        foreach (var id in place.EnumerateLocationItems().ToList())
        {
            if (place.TryGetLocationItem(id, out LocationItem? item)) Api.PickupLocationItem(item!);
        }
        foreach (var id in place.EnumerateChests().Where(i => i < 100 || i / 100 * 100 == hundred).ToList())
        {
            m_game.Run(() => Api.OpenContainer(id));
            Api.HoldContainerReward(id);
        }
        return true;
    }

    /// <summary>
    /// He burns a nest down as soon as nobody is near, so only its first groups come out. While he fights the Foreman he has no time for
    /// that, and all of them come.
    /// </summary>
    private bool FightNest(int nestId)
    {
        State.GetLocationState()!.TryGetHiveState(nestId, out Hive? nest);
        var groups = State.currentLocationId == Pit ? nest!.groups.Count : nest!.maxActiveGroupsCount;
        for (var left = nest.groups.Take(groups).Sum(g => g.characters.Sum(c => c.count)); left > 0;)
        {
            if (!Api.TryCreateHiveEnemy(nestId, default, 0, out var enemyId, out _))
            {
                m_game.Pass(TimeSpan.FromSeconds(1));
                continue;
            }
            left--;
            if (!Fight(enemyId)) return false;
            TakeDrop(enemyId);
        }
        return true;
    }

    private bool Fight(int enemyId)
    {
        State.GetLocationState()!.TryGetCharacterState(enemyId, out CharacterState? state);
        var config = RulesGame.Configs<CharacterConfig>().GetConfig(state!.configId)!;
        if (!s_blowsTaken.TryGetValue(config.id, out var blows)) return true;
        var level = RulesGame.Configs<DifficultLevelConfig>().GetConfig(Math.Max(1, state.difficultConfigId))!;
        var enemy = new Fighter(enemyId, () => state.health) { damage = (int)(config.damage * level.damageMultiplier), isMelee = true };
        // An enemy strikes for as long as the weapon needs to kill it.
        var pistol = config.maxHealth / PistolDamageOfSecond;
        blows *= (0.4f + 1.2f * m_game.Luck.NextSingle()) * s_practice.GetValueOrDefault(state.difficultConfigId, 1);
        for (float mine = 0, taken = 0; state.health > 0;)
        {
            mine += Strike(enemy);
            for (; taken < blows * mine / pistol - 0.5f; taken++)
            {
                var before = State.playerState.health;
                Api.TryPerformAttack(enemy, Me());
                m_lost += before - State.playerState.health;
                if (State.playerState.health == 0) return false;
                // He has time for a bandage only now and then during a fight.
                if (taken % 4 == 3) Heal();
            }
        }
        // Heals before the next fight, which often begins at once.
        Heal();
        return true;
    }

    /// <summary>One blow or shot, or what keeps him from it; gives the seconds it took.</summary>
    private float Strike(Fighter enemy)
    {
        var me = Me();
        if (!Api.TryStartAttack(me, enemy))
        {
            Api.StartManualReload();
            var weapon = (WeaponItemConfig)State.equipment.primary!.config;
            m_game.Pass(TimeSpan.FromSeconds(weapon.reloadSpeed));
            Assert.True(Api.TryEndReloadWeapon());
            return weapon.reloadSpeed;
        }
        Api.TryPerformAttack(me, enemy);
        Api.DiscardBrokenWeapons();
        return me.fireRate;
    }

    private Fighter Me()
    {
        var weapon = (WeaponItemConfig)(State.equipment.primary?.config ?? RulesGame.Item("DefaultWeapon"));
        return new Fighter(0, () => State.playerState.health)
        {
            damage = weapon.damage,
            fireRate = weapon.fireRate,
            critChance = weapon.criticalDamageProbability,
            criticalDamageMultiplier = weapon.criticalDamageMultiplier,
            isMelee = weapon.type.IsMeleeWeapon(),
        };
    }

    private void Heal()
    {
        if (State.playerState.health >= State.playerState.maxHealth * 0.55f) return;
        if (State.equipment.quick1 != null) Api.UseItem(State.equipment.GetCellInfo(AV.Q4.Shared.Core.Containers.EquipmentCellType.QUICK1));
        else if (State.inventory.items.FirstOrDefault(i => i?.type == ItemType.FOOD) is { } food) Api.UseItem(food.config);
    }

    private void TakeDrop(int enemyId)
    {
        var drops = new Dictionary<ItemConfig, int>();
        Api.GetEnemyRewards(enemyId, drops);
        foreach (var (item, count) in drops) Api.TryReceiveItem(item, count, ItemGatheringType.ENEMY_DROP);
    }

    private void DoWhatQuestsAsk()
    {
        Api.InvokeQuestTrigger(91);
        for (var id = 91; id <= 93; id++) Api.UpdateQuestInteractions(id);
        for (var i = 0; i < 3; i++) State.quests.UpdateUsingAbility(AVMetaQuestFactory.GRENADE_ABILITY_CONFIG_ID);
        // One weapon after the other: a steady aim, a stunning blow, a heavy shot.
        foreach (var ability in (int[])[4, 5, 7]) State.quests.UpdateUsingAbility(ability);
    }

    private void GoHome()
    {
        Enter(Home);
        DoWhatQuestsAsk();
        Enter(Cellar);
        DoWhatQuestsAsk();
        Enter(Home);
        if (State.playerState.health < State.playerState.maxHealth) Api.RespawnPlayer();
    }

    private void Enter(int locationId) => Api.SetLastVisitedLocation(RulesGame.Configs<LocationConfig>().GetConfig(locationId)!.regionId, locationId);

    private void Step(TutorialStepType step)
    {
        if (step > State.currentTutorialStep) Api.SetTutorialStep(step);
    }

    private static int Cost(int locationId, LocationDifficultType difficult) =>
        RulesGame.Configs<LocationConfig>().GetConfig(locationId)!.energyConsumption.GetValueOrDefault(difficult);
}
