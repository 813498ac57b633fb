namespace Ambervale.Lodestar.Services.FileService;

/// <summary>The hub's own files, by name.</summary>
public interface IFileService
{
    string dataFolder { get; }

    /// <param name="_needEncode">As Base64. That hides nothing: secrets are encrypted before.</param>
    void SaveDataInFile(string _data, string _fileName, bool _needEncode = true);

    void SaveDataInFile<T>(T _data, string _fileName, bool _needEncode = true) where T : class, ISaveble;

    /// <summary>What the file holds. For a missing or damaged one the version before it takes over, or else the record's default.</summary>
    T GetSavedData<T>(string _fileName, bool _needEncode = true) where T : class, ISaveble, new();
}

/// <summary>A record that fills a file.</summary>
public interface ISaveble
{
    object GetDefaultData();

    /// <summary>False when something is missing without which nothing can begin.</summary>
    bool isWhole => true;
}
