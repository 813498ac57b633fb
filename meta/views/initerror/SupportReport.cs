/*
 * Builds the data that goes to support along with the player's message. Build takes the setup
 * data, removes or masks parts of it, and joins the rest with versions, ids, the server's name and
 * the last log lines. The order matters, as one id is read from a part that is then dropped.
 */
using System.Globalization;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.FileService;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;

/// <summary>What support gets to see: versions, the last errors and the hub's local settings without secrets.</summary>
internal static class SupportReport
{
    private const int MAX_ERROR_LENGTH = 250;

    public static async Task<SupportReportData> Build(SupportFormSources sources)
    {
        // A copy made for us: nothing here reaches the live state.
        var state = sources.modelSetupDataHelper.GetModelSetupData();
        var core = state.m_coreModuleSetupData;
        // Read before the snapshot is dropped below; without a snapshot the id is null.
        var metaPlayerId = state.m_modelSnapshot?.playerId;
        state.m_modelSnapshot = null!;
        state.m_configManifest?.manifest = null!;
        // What is not overwritten here goes out with the state as it is, so a new secret in the
        // setup data needs a place in this chain.
        core.m_accessToken = core.m_mainToken = core.m_sessionId = core.m_googleToken = core.m_appleToken =
            core.m_inviteCode = ProtectedTextConverter.HIDDEN;
        core.baseTreeIndicatorData = null;
        core.reachedItems = null;
        return new SupportReportData
        {
            hostId = core.m_gameId,
            hostVersion = LodestarAPI.version,
            metaVersion = sources.metaVersion,
            metaServer = NetworkPaths.currentHost,
            reportDate = DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss'Z'", CultureInfo.InvariantCulture),
            hostPlayerId = sources.hostPlayerId,
            metaPlayerId = metaPlayerId,
            lastErrors = [.. (await sources.logStorage.GetLastLogsAsync() ?? []).Select(Shorten)],
            modelSnapshot = state,
        };
    }

    /// <summary>
    /// A line of 250 characters stays whole; one of 300 becomes its first 250 and three dots.
    /// </summary>
    private static string Shorten(string line) => line.Length <= MAX_ERROR_LENGTH ? line : line[..MAX_ERROR_LENGTH] + "...";
}
