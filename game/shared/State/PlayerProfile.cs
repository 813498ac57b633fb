/*
 * Keeps the player's energy, rests, advertisement counters, currencies, resurrections and limited
 * purchases, with read-only interfaces for those who only look. Counters come with the time from
 * which their recovery or limit is reckoned, and this code only stores both; the reckoning is done
 * by its callers. Setting a property tells nobody, so after a change the caller has to call
 * NotifyUpdated for listeners of ProfileUpdated to hear of it.
 */
namespace AV.Q4.Shared
{
    public interface IReadOnlyPlayerResurrection
    {
        int availableCount { get; }
    }

    public interface IReadOnlyPlayerProfile
    {
        event Action? ProfileUpdated;

        IReadOnlyPlayerResurrection readonlyDefaultResurrections { get; }
        IReadOnlyPlayerResurrection readonlyBossResurrection { get; }
        int energy { get; }
        /// <summary>
        /// This count and the time below can be set through the read-only interface too, unlike the
        /// rest of it.
        /// </summary>
        int energyRecoveryAdRewardCount { get; set; }
        DateTime prevEnergyRecoveryTime { get; set; }
        int availableRestCount { get; }
        DateTime prevDeathPenaltyRestAppliedTime { get; }
        int craftAdAccelerationCount { get; }
        DateTime prevAdAccelerationTime { get; }
        int adDoubleRewardCount { get; }
        DateTime prevAdDoubleRewardTime { get; }

        int GetCurrencyCount(int currencyId);

        bool TryGetPurchasedBundle(int bundleId, out IReadOnlyPurchasedLimitedBundle? bundle);
    }
}

namespace AV.Q4.Shared.Shop
{
    public interface IReadOnlyPurchasedLimitedBundle
    {
        int count { get; }

        DateTime purchasingTime { get; }
    }
}

namespace AV.Q4.Server
{
    /// <summary>What belongs to the player wherever he is. Unset times are the earliest there is.</summary>
    public sealed class PlayerProfile : IReadOnlyPlayerProfile
    {
        /// <summary>
        /// Carries no details, so a listener has to read again whatever it shows.
        /// </summary>
        public event Action? ProfileUpdated;

        public PlayerResurrection defaultResurrections { get; set; } = new();
        public PlayerResurrection bossResurrections { get; set; } = new();

        /// <summary>Pays for travelling.</summary>
        public int energy { get; set; }

        /// <summary>Films watched for energy, and the time of the last one. Neither is saved: their limit counts for one run of the game.</summary>
        public int energyRecoveryAdRewardCount { get; set; }
        public DateTime prevEnergyRecoveryTime { get; set; }

        /// <summary>From here recovery is counted.</summary>
        public DateTime prevEnergySpendTime { get; set; }
        public int availableRestCount { get; set; }

        /// <summary>When the first rest of a full set was taken.</summary>
        public DateTime prevDeathPenaltyRestAppliedTime { get; set; }
        public int craftAdAccelerationCount { get; set; }
        public DateTime prevAdAccelerationTime { get; set; }
        public int adDoubleRewardCount { get; set; }
        public DateTime prevAdDoubleRewardTime { get; set; }

        /// <summary>By server id.</summary>
        public Dictionary<int, int> availableCurrencies { get; set; } = [];

        /// <summary>By server id.</summary>
        public Dictionary<int, PurchasedLimitedBundle> purchasedLimitedBundles { get; set; } = [];

        /// <summary>
        /// The same object as defaultResurrections, but seen through an interface that gives only
        /// the count and not the start of the recovery.
        /// </summary>
        public IReadOnlyPlayerResurrection readonlyDefaultResurrections => defaultResurrections;

        public IReadOnlyPlayerResurrection readonlyBossResurrection => bossResurrections;

        /// <summary>
        /// A currency the player never had counts as 0 and needs no entry.
        /// </summary>
        public int GetCurrencyCount(int currencyId) => availableCurrencies.GetValueOrDefault(currencyId);

        /// <summary>
        /// Assigns the out parameter and tests it in one go: an unknown id gives null and false, a
        /// known one the live bundle and true.
        /// </summary>
        public bool TryGetPurchasedBundle(int bundleId, out IReadOnlyPurchasedLimitedBundle? bundle) =>
            (bundle = purchasedLimitedBundles.GetValueOrDefault(bundleId)) != null;

        public void NotifyUpdated() => ProfileUpdated?.Invoke();
    }

    public sealed class PlayerResurrection : IReadOnlyPlayerResurrection
    {
        public int availableCount { get; set; }

        /// <summary>The start of the running recovery.</summary>
        public DateTime spendTime { get; set; }
    }

    public sealed class PurchasedLimitedBundle : IReadOnlyPurchasedLimitedBundle
    {
        /// <summary>
        /// The constructor below takes away the implicit empty one, so it is written out for
        /// callers that set the properties themselves.
        /// </summary>
        public PurchasedLimitedBundle() { }

        public PurchasedLimitedBundle(int count, DateTime purchasingTime) => (this.count, this.purchasingTime) = (count, purchasingTime);

        public int count { get; set; }

        public DateTime purchasingTime { get; set; }
    }
}
