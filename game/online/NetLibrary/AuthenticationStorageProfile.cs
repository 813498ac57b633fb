/*
 * Ties the credentials in memory to their stored copy by means of change events. Each setter keeps
 * its value and then raises its event; handlers added in the constructor pass main token and
 * player id on to the preferences. The access token gets no such handler, so it isn't stored here.
 */
namespace Ambervale.Net.Auth.Profile;

public delegate void ValueChanged(string? value);

public interface IReactAuthenticationProfile
{
    event ValueChanged? OnMainTokenChanged;
    event ValueChanged? OnAccessTokenChanged;
    event ValueChanged? OnPlayerIdChanged;
}

/// <summary>The player's credentials for one server. Main token and player id outlive the program.</summary>
public sealed class AuthenticationStorageProfile : IAuthenticationProfile, IReactAuthenticationProfile
{
    public AuthenticationStorageProfile(string networkProfile)
    {
        Profile = new AuthenticationDataPrefsStorageProfile(networkProfile);
        (MainToken, PlayerId) = (Profile.MainToken, Profile.PlayerId);
        // Subscribed only after the stored values have been copied in; the other way round,
        // loading them would write them straight back. Being first in line, the handlers save
        // before later listeners run.
        OnMainTokenChanged += value => Profile.MainToken = value;
        OnPlayerIdChanged += value => Profile.PlayerId = value;
    }

    public event ValueChanged? OnMainTokenChanged;
    public event ValueChanged? OnAccessTokenChanged;
    public event ValueChanged? OnPlayerIdChanged;

    public IAuthenticationDataStorageProfile Profile { get; }

    public string? MainToken
    {
        get;
        set
        {
            // Set before the event, so a handler that reads the property sees the new value. The
            // event comes with every assignment, even of an equal value.
            field = value;
            OnMainTokenChanged?.Invoke(value);
        }
    }

    public string? AccessToken
    {
        get;
        set
        {
            field = value;
            OnAccessTokenChanged?.Invoke(value);
        }
    }

    public string? PlayerId
    {
        get;
        set
        {
            field = value;
            OnPlayerIdChanged?.Invoke(value);
        }
    }
}
