namespace Ambervale.Lodestar.DataModel;

/// <summary>Sorts what wasn't read to the front, then the oldest.</summary>
public sealed class InboxMessage : DataRecord, IComparable<InboxMessage>
{
    public string id = "";

    /// <summary>The kind, a template of the configs.</summary>
    public string cId = "";
    public string type = "";
    public bool isViewed;
    public bool isClaimed;
    public Content? content;

    /// <summary>Unix seconds.</summary>
    public long createdAt;

    public int CompareTo(InboxMessage? other)
    {
        if (other == null) return 1;
        var order = (isViewed, createdAt).CompareTo((other.isViewed, other.createdAt));
        return order != 0 ? order : string.CompareOrdinal(id, other.id);
    }
}

public sealed class Content : DataRecord
{
    public string? title;
    public string? description;
    public string? text;
}
