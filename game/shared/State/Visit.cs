namespace AV.Q4.Shared
{
    /// <summary>What a place has come to while the player is there. It only gets better, also when he falls.</summary>
    public enum VisitStage
    {
        OPEN,

        /// <summary>Whoever had the key has fallen, and only the last thing is left to do.</summary>
        BEATEN,

        /// <summary>What it brought belongs to the player, but he doesn't have it yet.</summary>
        WON,

        /// <summary>The player has left, and what it brought is paid.</summary>
        OVER,
    }

    /// <summary>The player's stay in the place he is in.</summary>
    public interface IReadOnlyVisit
    {
        /// <summary>How hard the place is. The map may show another choice meanwhile: that is for the next trip.</summary>
        LocationDifficultType difficult { get; }

        VisitStage stage { get; }
    }
}

namespace AV.Q4.Server
{
    public sealed class Visit : IReadOnlyVisit
    {
        public LocationDifficultType difficult { get; set; }

        public VisitStage stage { get; set; } = VisitStage.OVER;

        /// <summary>He begins anew in the same place, with what he found there.</summary>
        public bool isRepeated { get; set; }
    }

    /// <summary>Somebody whose key the player has won, but not used yet.</summary>
    public sealed record BeatenEnemy(int locationId, LocationDifficultType difficult, int enemyId);
}
