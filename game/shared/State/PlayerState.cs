namespace AV.Q4.Shared
{
    public interface IReadOnlyPlayerState : IReadOnlyBaseCharacterState
    {
        event Action? Respawned;

        int maxHealth { get; }
    }

    public interface IReadOnlyWeaponState
    {
        event Action? StateUpdated;

        int weaponId { get; }
        int maxAmmoCount { get; }
        int currentAmmoCount { get; }
        bool isReloading { get; }
        bool isMelee { get; }
        bool isFullAmmo { get; }
    }

    public interface IReadOnlyRewards
    {
        /// <summary>Those for passing a location.</summary>
        event Action? RewardsReceived;
        event Action? BonusUpdated;

        int bonusesAmount { get; }
        bool isUsedBonus { get; }

        /// <summary>Item server id to count, received for the last pass.</summary>
        IReadOnlyDictionary<int, int> readOnlyLocationRewards { get; }

        /// <summary>The same from the chests of this visit.</summary>
        IReadOnlyDictionary<int, int> readOnlyContainersRewards { get; }

        /// <summary>What of all this found no room in the bag.</summary>
        IReadOnlyDictionary<int, int> readOnlyLeftBehind { get; }

        /// <summary>The same of earlier trips.</summary>
        IReadOnlyDictionary<int, int> readOnlyWaitingAtHome { get; }
    }
}

namespace AV.Q4.Server
{
    public sealed class PlayerState : IReadOnlyPlayerState
    {
        public event Action? StateUpdated;
        public event Action? Respawned;
        public event Action<AttackInfo>? DamageReceived;

        public int health { get; set; }

        /// <summary>Scaled by the difficulty of the location.</summary>
        public int maxHealth { get; set; }

        public int maxHealthUnscaled { get; set; }

        public void NotifyAttacked(AttackInfo attack) => DamageReceived?.Invoke(attack);

        public void NotifyUpdated() => StateUpdated?.Invoke();

        public void NotifyRespawned() => Respawned?.Invoke();
    }

    /// <summary>The weapon in hand. Its times are UTC ticks.</summary>
    public sealed class WeaponState : IReadOnlyWeaponState
    {
        public event Action? StateUpdated;

        public int weaponId { get; set; }
        public int maxAmmoCount { get; set; }
        public int currentAmmoCount { get; set; }
        public long lastShotTime { get; set; }
        public long reloadStartTime { get; set; }
        public bool isReloading { get; set; }
        public bool isMelee { get; set; }
        public bool isFullAmmo => maxAmmoCount == currentAmmoCount;

        public void NotifyUpdated() => StateUpdated?.Invoke();
    }

    public sealed class Rewards : IReadOnlyRewards
    {
        public event Action? RewardsReceived;
        public event Action? BonusUpdated;

        public int bonusesAmount { get; set; }
        public bool isUsedBonus { get; set; }
        public DateTime prevBonusUseTime { get; set; }
        public Dictionary<int, int> locationRewards { get; set; } = [];
        public Dictionary<int, int> containersRewards { get; init; } = [];

        /// <summary>What lay about in a place that was won before the program ended without a word. The day's bonus leaves it as it is.</summary>
        public Dictionary<int, int> owedFromGround { get; init; } = [];
        public Dictionary<int, int> leftBehind { get; } = [];
        public Dictionary<int, int> waitingAtHome { get; init; } = [];
        public IReadOnlyDictionary<int, int> readOnlyLocationRewards => locationRewards;
        public IReadOnlyDictionary<int, int> readOnlyContainersRewards => containersRewards;
        public IReadOnlyDictionary<int, int> readOnlyLeftBehind => leftBehind;
        public IReadOnlyDictionary<int, int> readOnlyWaitingAtHome => waitingAtHome;

        public void NotifyRewardsReceived() => RewardsReceived?.Invoke();

        public void NotifyBonusUpdated() => BonusUpdated?.Invoke();
    }
}
