namespace AV.Q4.Server;

/// <summary>Where the rules keep their save document: texts by key, the newest always readable.</summary>
public interface ICloudSave
{
    /// <summary>While false, nothing may be read, created or saved: there could be an older game.</summary>
    bool isInitialised { get; }

    bool TryGetData(string key, out string json);

    /// <summary>The text is readable before this returns. Ends when the cloud has it, or fails.</summary>
    Task UploadData(string key, string json);

    /// <summary>Keeps a text on this machine that was understood just now.</summary>
    void KeepCopy(string key, string json);

    /// <summary>The last text that was kept; null for none.</summary>
    string? FindCopy(string key);
}
