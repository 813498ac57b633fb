namespace AV.Q4.Shared;

/// <summary>Every way in which the player's stay in a place can end.</summary>
public enum WayOut
{
    /// <summary>The map, and stairs.</summary>
    MAP,

    /// <summary>On his own feet, over the edge of the place.</summary>
    ROAD,

    MOTORBIKE,

    /// <summary>The game is closed, by its button, its window or the system.</summary>
    QUIT,

    /// <summary>"Go home", after a death or a lost gate.</summary>
    HOME,

    /// <summary>The same place once more, after a death or a lost gate.</summary>
    AGAIN,

    /// <summary>The program ended without a word, which its next start finds out.</summary>
    CRASH,
}

/// <summary>What becomes of the things that he found.</summary>
public enum Finds
{
    LOST,

    /// <summary>They come home.</summary>
    PAID,

    /// <summary>They stay his while he goes on in this place, and are paid when he leaves it.</summary>
    KEPT,
}

/// <summary>What leaving a place brings. Whatever lets the player out asks here, and does what it hears.</summary>
public readonly record struct Leaving
{
    public Finds finds { get; private init; }

    /// <summary>The reward for the place itself.</summary>
    public bool hasPrize { get; private init; }

    public bool isWounded { get; private init; }

    /// <summary>He only begins anew. Until he stands there again, he has got away with nothing.</summary>
    public bool goesOn { get; private init; }

    /// <summary>He has to stay, and the word says why.</summary>
    public bool isRefused { get; private init; }

    /// <summary>The text that he should read before he goes.</summary>
    public string? word { get; private init; }

    /// <param name="isHunted">Somebody is after him. Nobody takes his finds out of a fight.</param>
    /// <param name="hasFallen">He lies there with no health left.</param>
    /// <param name="hasMotorbike">The place can be won by getting to it.</param>
    public static Leaving Decide(WayOut way, VisitStage stage, bool isHunted, bool hasFallen, bool hasMotorbike) => (stage, way) switch
    {
        (VisitStage.OVER, WayOut.MAP) when isHunted => new() { isRefused = true, word = "condition_combat" },
        (VisitStage.OVER, _) => new(),
        // What is won stays won, whatever comes after. Another try is paid with energy, not with a wound.
        (VisitStage.WON, _) => new() { finds = Finds.PAID, hasPrize = true, isWounded = hasFallen && way != WayOut.AGAIN },
        (_, WayOut.CRASH) => new(),
        (_, WayOut.AGAIN) => new() { goesOn = true, finds = hasFallen ? Finds.LOST : Finds.KEPT },
        _ when hasFallen => new() { isWounded = true },
        (_, WayOut.QUIT) when isHunted => new() { isWounded = true, word = "leave_wounded" },
        // Fleeing on foot takes running, so it costs no more than what he carries.
        (_, WayOut.ROAD) when isHunted => new() { word = "leave_hunted" },
        (_, WayOut.MAP) when isHunted => new() { finds = Finds.PAID, isRefused = true, word = "condition_combat" },
        (VisitStage.BEATEN, _) => new() { finds = Finds.PAID, isRefused = way is WayOut.MAP or WayOut.ROAD, word = "say_beaten" },
        _ => new() { finds = Finds.PAID, word = hasMotorbike ? "leave_early" : null },
    };
}
