/*
 * Holds the authored data of a finishing move: the clips, the times for placing and turning, the
 * events of the killer's clip and the effects that these use. The events refer to effects by
 * position, so PrepareEvents must give them the package's list before they can find their effects.
 */
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Fatality;

/// <summary>What a finishing move looks like: one clip for the killer, and one for each kind of victim.</summary>
public sealed class Fatality : IAuthoredRecord
{
    [Authored(Meaning = "The killer's clip")] public string sourceAnimationAddress { get; private set; } = "";

    [Authored(Meaning = "How far from the victim the killer stands; 0 leaves him where he is")] public float startDistance { get; private set; } = 1;

    [Authored(Meaning = "Seconds that he takes to get there")] public float placementDuration { get; private set; }

    [Authored(Meaning = "Seconds that both take to turn to each other")] public float rotationDuration { get; private set; } = 0.5f;

    [Authored(Meaning = "Moments of the killer's clip")] public List<CustomViewEvent> events { get; private set; } = [];

    /// <summary>
    /// The keys also decide whom the move can be used on: FatalitiesStorage offers it only for a
    /// victim whose id is among them.
    /// </summary>
    [Authored(Meaning = "The victim's clip, by the name of its kind")]
    public StringSerializedDictionary targetAnimationAddresses { get; private set; } = [];
}

/// <summary>The file of a finishing move.</summary>
public sealed class FatalityAddressPackage : DataAsset
{
    /// <summary>
    /// Reordering entries or removing one from the middle changes which effects the events mean.
    /// </summary>
    [Authored(Meaning = "What its moments refer to by their place here")] private List<FatalityFxPackage> m_fxPackages = [];

    [Authored] public Fatality fatality { get; private set; } = new();

    public void PrepareEvents() => fatality.events.ForEach(e => e.SetFxPackage(m_fxPackages));
}

public sealed class FatalityFxPackage : FxPackage
{
    /// <summary>
    /// The base class waits for this before it unloads, so with a constant true the effect is
    /// released without waiting for it to end.
    /// </summary>
    protected override bool canUnload => true;
}
