/*
 * Holds what is saved of one item: its id, its count and, for a non-stackable one, a strength in a
 * nested State. The setters are private, so the values come in through the two factory methods,
 * the copy constructor or Json.NET, which reaches them by JsonProperty.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Core.Items;

/// <summary>What can change about an item, as it is saved. To change a count, give the item a new record.</summary>
public sealed class ItemState
{
    public ItemState() { }

    public ItemState(ItemState other)
    {
        serverId = other.serverId;
        count = other.count;
        // State has a writable field, so the copy gets one of its own; with a shared one, a change
        // to either item would show in both.
        state = other.state == null ? null : new State { strength = other.state.strength };
    }

    [JsonProperty("id")] public int serverId { get; private set; }

    [JsonProperty] public int count { get; private set; }

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public State? state { get; private set; }

    [JsonIgnore] public float strength => state?.strength ?? 0;

    public static ItemState CreateStackableItem(int id, int count) => new() { serverId = id, count = count };

    public static ItemState CreateNonStackableItem(int id, float strength) =>
        new() { serverId = id, count = 1, state = new State { strength = strength } };

    public override string ToString() => FormattableString.Invariant(
        state == null ? (FormattableString)$"#{serverId}, count: {count}" : $"#{serverId}, strength: {strength}");

    public sealed class State
    {
        public float strength;
    }
}
