/*
 * Holds the level and skin of something at home and tells listeners when they change. Readers get
 * the interfaces, while the server classes carry the setters. Level changes go through SetValues,
 * which raises StateUpdated; derived classes raise the same event through FireStateUpdated for
 * changes of their own. The list of level configs decides where upgrading ends and what the next
 * step costs.
 */
namespace AV.Q4.Shared
{
    /// <summary>Something at home that the player improves.</summary>
    public interface IReadOnlyUpgradableEntity
    {
        event Action? StateUpdated;
        event Action? LevelIncreased;
        event Action? SkinChanged;

        int serverId { get; }
        string configName { get; }

        /// <summary>From 0.</summary>
        int level { get; }
        int skin { get; }
        bool isMaxLevel { get; }

        /// <summary>The price of the next level; null when there is none.</summary>
        IEnumerable<Ingredient>? upgradeIngredients { get; }
    }

    /// <summary>
    /// Being covariant, an entity with a specific config can also be read as one with a more
    /// general config.
    /// </summary>
    public interface IReadOnlyUpgradableEntity<out T> : IReadOnlyUpgradableEntity where T : IUpgradableEntityConfig
    {
        T config { get; }
    }

    public interface IReadOnlyUpgradableEnvironment : IReadOnlyUpgradableEntity<UpgradableEnvironmentConfig>
    {
        /// <summary>One of those that all must be built.</summary>
        bool isRequired { get; }
    }
}

namespace AV.Q4.Server
{
    public abstract class UpgradableEntity(int serverId, IUpgradableEntityConfig config, int level, int skin)
        : IReadOnlyUpgradableEntity<IUpgradableEntityConfig>
    {
        private protected static readonly ILog m_log = new Log<UpgradableEntity>();

        public event Action? StateUpdated;
        public event Action? LevelIncreased;
        public event Action? SkinChanged;

        public int serverId { get; } = serverId;

        public int level { get; private set; } = level;

        public int skin { get; private set; } = skin;

        public IUpgradableEntityConfig config { get; } = config;

        public string configName => config.id;

        /// <summary>
        /// Levels count from 0, so with 3 level configs level 2 is the highest.
        /// </summary>
        public bool isMaxLevel => level + 1 >= config.baseLevelConfigs.Count;

        /// <summary>
        /// The price of going up is kept with the current level, not with the next. Past the end of
        /// the list ElementAtOrDefault gives null.
        /// </summary>
        public IEnumerable<Ingredient>? upgradeIngredients => config.baseLevelConfigs.ElementAtOrDefault(level)?.upgradeIngredients;

        public void IncrementLevel()
        {
            // The level is not bounded here, so the caller checks isMaxLevel first. StateUpdated
            // comes before LevelIncreased, and both listeners see the new level.
            SetValues(level + 1);
            LevelIncreased?.Invoke();
        }

        public void SetValues(int level)
        {
            this.level = level;
            FireStateUpdated();
        }

        public void SetSkin(int skin)
        {
            this.skin = skin;
            // StateUpdated is not raised for a skin, so whoever shows it must listen to
            // SkinChanged.
            SkinChanged?.Invoke();
        }

        /// <summary>
        /// An event can be raised only by the class that declares it, so derived classes need this
        /// way in.
        /// </summary>
        protected void FireStateUpdated() => StateUpdated?.Invoke();
    }

    public sealed class UpgradableEnvironment(int serverId, int level, int skin, bool isRequired, UpgradableEnvironmentConfig config)
        : UpgradableEntity(serverId, config, level, skin), IReadOnlyUpgradableEnvironment
    {
        public UpgradableEnvironment(int serverId, SerializableUpgradableEnvironment record, UpgradableEnvironmentConfig config)
            : this(serverId, record.level, record.skin, record.isRequired, config) { }

        /// <summary>
        /// Hides the base property to give the specific type; both hold the same object.
        /// </summary>
        public new UpgradableEnvironmentConfig config { get; } = config;

        public bool isRequired { get; } = isRequired;
    }
}
