/*
 * Reads player, tokens, device, clicks, generator and account details from the model when it is
 * created, and writes them back when PutBack is called. It must therefore be created before the
 * model is given to another account. PutBack clears the model first, then restores the player
 * through UpdateModel and the rest value by value.
 */
namespace Ambervale.Lodestar.DataModel;

/// <summary>The account as it is now with its player, to go back to when another one can't be opened.</summary>
public sealed class AccountSnapshot(IModel model)
{
    private readonly PlayerResponse m_player = model.GetModelSnapshot();
    private readonly (string? Access, string? Main, string? Session) m_tokens =
        (model.accessToken.Value, model.mainToken.Value, model.sessionId.Value);
    private readonly DeviceInfo? m_device = model.deviceInfo.Value;
    private readonly (int Total, int Unsynced) m_clicks = (model.clickerTotalClicks.Value, model.clickerUnsyncedClicks.Value);
    private readonly GeneratorModel m_generator = model.generator.Value;
    /// <summary>
    /// Copied into an array, since the model's own list may be cleared before PutBack needs the
    /// entries.
    /// </summary>
    private readonly string[] m_watchedVisuals = [.. model.watchedProfileVisuals];
    private readonly RegisterAVAccountResponseData m_account = new()
    {
        id = model.accountId.Value,
        email = model.email.Value,
        emailConfirmed = model.emailConfirmed.Value,
        passwordExists = model.passwordExist.Value,
        googleToken = model.googleToken.Value,
        appleToken = model.appleToken.Value,
        locale = model.locale.Value,
        country = model.country.Value,
    };

    public void PutBack()
    {
        model.ClearModelData();
        model.ApplyTokens(m_tokens.Access, m_tokens.Main, m_tokens.Session);
        model.deviceInfo.Value = m_device;
        // Clicks, generator and watched visuals follow this call, so that the kept values win over
        // what the player's data brings.
        model.UpdateModel(m_player, 0);
        (model.clickerTotalClicks.Value, model.clickerUnsyncedClicks.Value) = m_clicks;
        model.generator.Value = m_generator;
        model.watchedProfileVisuals.AddRange(m_watchedVisuals);
        model.ApplyAccountInfo(m_account);
    }
}
