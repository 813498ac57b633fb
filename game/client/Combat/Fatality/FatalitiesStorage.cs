/*
 * Holds pairs of a move's config and its package, and picks one at random among those that fit a
 * victim. A package fits when its fatality has a victim's clip under the victim's id. Ask
 * HasAnimationSet before GetRandomFatality, which needs at least one match.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Fatality;

/// <summary>The finishing moves that a character can do now.</summary>
public sealed class FatalitiesStorage : Component
{
    private readonly List<(IFatalityConfig Config, FatalityAddressPackage Package)> m_fatalityPackages = [];

    /// <summary>
    /// A live view, not a copy: it is read from the list while being enumerated, so adding or
    /// clearing entries in the middle of a loop over it throws.
    /// </summary>
    public IEnumerable<FatalityAddressPackage> packages => m_fatalityPackages.Select(p => p.Package);

    public void AddEntry(IFatalityConfig config, FatalityAddressPackage package)
    {
        // Duplicates are recognised by the config object itself; the id serves only for the
        // message.
        if (m_fatalityPackages.Exists(p => p.Config == config)) throw new ArgumentException($"Fatality {config.id} is already there");
        m_fatalityPackages.Add((config, package));
    }

    public void ClearEntries() => m_fatalityPackages.Clear();

    public bool HasAnimationSet(string victimId) => m_fatalityPackages.Exists(p => IsFor(p.Package, victimId));

    /// <summary>Any of those that fit the victim. There must be one.</summary>
    public void GetRandomFatality(string victimId, out IFatalityConfig config, out Fatality fatality)
    {
        // If nothing fits, this list is empty and no entry can be taken from it.
        var fitting = m_fatalityPackages.FindAll(p => IsFor(p.Package, victimId));
        (config, var package) = fitting[Luck.Fate.Next(fitting.Count)];
        fatality = package.fatality;
    }

    private static bool IsFor(FatalityAddressPackage package, string victimId) => package.fatality.targetAnimationAddresses.ContainsKey(victimId);
}
