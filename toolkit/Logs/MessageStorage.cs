namespace AV.Q4.Logs;

/// <summary>One formatted line.</summary>
public readonly record struct Message(MessageType messageType, string text)
{
    public override string ToString() => $"{messageType} {text}";
}

/// <summary>The last lines of this run. Lines come from any thread; <see cref="MessageAdded"/> is raised on theirs.</summary>
public sealed class MessageStorage
{
    private const int DEFAULT_CAPACITY = 8196;

    /// <summary>Old lines are removed ten at a time, since each removal moves all the others in memory.</summary>
    private const int CAPACITY_THRESHOLD = 10;

    private readonly List<Message> m_messages = new(DEFAULT_CAPACITY + CAPACITY_THRESHOLD + 1);
    private readonly Lock m_lock = new();

    public event Action<Message>? MessageAdded;

    public int count
    {
        get
        {
            lock (m_lock) return m_messages.Count;
        }
    }

    public int maxCapacity
    {
        get;
        set
        {
            lock (m_lock)
            {
                field = value;
                Trim();
            }
        }
    } = DEFAULT_CAPACITY;

    public void Add(MessageType messageType, string text)
    {
        var message = new Message(messageType, text);
        lock (m_lock)
        {
            m_messages.Add(message);
            Trim();
        }
        MessageAdded?.Invoke(message);
    }

    public void Clear()
    {
        lock (m_lock) m_messages.Clear();
    }

    /// <summary>The newest lines, oldest first; all of them for a negative number.</summary>
    public IReadOnlyList<Message> GetLastMessages(int max)
    {
        lock (m_lock) return m_messages[(max < 0 ? 0 : Math.Max(0, m_messages.Count - max))..];
    }

    /// <summary>An int32 with their number, then for each line a byte for its type and its text.</summary>
    public void WriteTo(BinaryWriter writer)
    {
        var messages = GetLastMessages(-1);
        writer.Write(messages.Count);
        foreach (var message in messages)
        {
            writer.Write((byte)message.messageType);
            writer.Write(message.text);
        }
    }

    public static MessageStorage ReadFrom(BinaryReader reader)
    {
        var storage = new MessageStorage();
        for (var left = reader.ReadInt32(); left > 0; left--) storage.Add((MessageType)reader.ReadByte(), reader.ReadString());
        return storage;
    }

    private void Trim()
    {
        if (m_messages.Count > maxCapacity + CAPACITY_THRESHOLD) m_messages.RemoveRange(0, m_messages.Count - maxCapacity);
    }
}
