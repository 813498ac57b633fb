namespace AV.Q4.Logs.Net;

/// <summary>Sends this run's log to whoever helps the player.</summary>
public interface ILogSender
{
    Task SendAsync(MessageStorage storage, CancellationToken token);
}

/// <summary>What stands before the lines of a sent log. The version tells which fields follow.</summary>
public interface ILogHeader
{
    int version { get; }

    void WriteTo(BinaryWriter writer);

    void ReadFrom(BinaryReader reader);
}

public interface IPlayerIdProvider
{
    string GetPlayerId();
}

/// <summary>The log server can't be reached, or something else answers at its address.</summary>
public class HandshakeFailedException : Exception
{
    public HandshakeFailedException() { }

    public HandshakeFailedException(string message) : base(message) { }

    public HandshakeFailedException(string message, Exception inner) : base(message, inner) { }
}
