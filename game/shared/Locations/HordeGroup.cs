/*
 * Describes a block of units that is placed and started as one: where it stands, how large it is,
 * what sets it off and how many of each kind are in it. The server's HordeGroup takes these values
 * from a saved record once, and others read them through IReadOnlyHordeGroup. Only the list of
 * units changes later, when ClearHorde empties it.
 */
using System.Numerics;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Horde
{
    /// <summary>
    /// In JSON the EnumMember texts stand for the values, so ON_START is "onStart". A C# name can
    /// change freely, but its text can't without losing old data.
    /// </summary>
    [JsonConverter(typeof(StringEnumConverter))]
    public enum HordeActivationType
    {
        [EnumMember(Value = "disabled")] DISABLED,
        [EnumMember(Value = "onStart")] ON_START,
        [EnumMember(Value = "onShootingMode")] ON_SHOOTING_MODE,
    }

    /// <summary>So many units of one kind.</summary>
    public sealed class HordeState
    {
        public HordeState() { }

        public HordeState(int configId, int instancesCount) => (this.configId, this.instancesCount) = (configId, instancesCount);

        public HordeState(HordeState other) : this(other.configId, other.instancesCount) { }

        [JsonProperty] public int configId { get; set; }

        [JsonProperty] public int instancesCount { get; set; }
    }
}

namespace AV.Q4.Shared
{
    public interface IReadOnlyHordeGroup
    {
        Vector3 pos { get; }
        float rotY { get; }
        float width { get; }
        float length { get; }
        HordeActivationType activationType { get; }
        float startDelay { get; }
        IReadOnlyList<HordeState> hordeStates { get; }
    }
}

namespace AV.Q4.Server
{
    /// <summary>A block of units that comes at the player as one.</summary>
    public sealed class HordeGroup(int serverId, SerializableHordeGroup record) : IReadOnlyHordeGroup
    {
        /// <summary>
        /// Each entry is copied, so neither ClearHorde nor a changed count reaches the record. The
        /// record's list must not be null.
        /// </summary>
        private readonly List<HordeState> m_hordeStates = record.hordeStates.ConvertAll(s => new HordeState(s));

        public int serverId { get; } = serverId;
        public Vector3 pos { get; } = record.pos;
        public float rotY { get; } = record.rotY;
        public float width { get; } = record.groupWidth;
        public float length { get; } = record.groupLength;
        public HordeActivationType activationType { get; } = record.activationType;
        public float startDelay { get; } = record.startDelay;
        public IReadOnlyList<HordeState> hordeStates => m_hordeStates;

        public void ClearHorde() => m_hordeStates.Clear();
    }
}
