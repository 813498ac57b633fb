namespace AV.Q4.Server.MetaServerNet;

public class MetaServerException : Exception
{
    public MetaServerException() { }

    public MetaServerException(string message) : base(message) { }

    public MetaServerException(string message, Exception inner) : base(message, inner) { }
}

/// <summary>The server doesn't let this player in, for now.</summary>
public sealed class AuthorizationException : MetaServerException;

/// <summary>The server knows no account for the credential.</summary>
public sealed class TokenNotFoundException : MetaServerException;

/// <summary>The exchange itself failed.</summary>
public sealed class NetworkServiceException : MetaServerException
{
    public NetworkServiceException() { }

    public NetworkServiceException(string message) : base(message) { }

    public NetworkServiceException(string message, Exception inner) : base(message, inner) { }
}
