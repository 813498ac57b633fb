/*
 * Keeps texts and records as files in one data folder, with an older copy of each record to fall
 * back on. Saving a record moves the present file to the ".previous" name and then writes the new
 * one. GetSavedData tries the file, then that copy, then the record's default, and saves what the
 * fallback gave. Reading must use the same _needEncode as writing, or the content fails to parse
 * and the file is set aside.
 */
using System.Text;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar.Services.FileService;

public sealed class FilesService(string persistentDataPath) : IFileService
{
    private const string PREVIOUS = ".previous";

    private readonly string m_dataFolderPath = Path.Combine(persistentDataPath, FolderNames.DATA_FOLDER_NAME);

    public string dataFolder => m_dataFolderPath;

    /// <summary>Writes a file. If the disk refuses, the log tells of it, and the data lasts only until the game ends.</summary>
    public void SaveDataInFile(string _data, string _fileName, bool _needEncode = true) => Try(_fileName, path =>
        AtomicFile.Write(path, _needEncode ? Convert.ToBase64String(Encoding.UTF8.GetBytes(_data)) : _data));

    public void SaveDataInFile<T>(T _data, string _fileName, bool _needEncode = true) where T : class, ISaveble
    {
        // Serializing comes before the move, so a record that gives no text leaves both files as
        // they were.
        if (JsonStaticProxy.SerializeObject(_data, JsonStaticProxy.GetFileJsonSettings()) is not { } text) return;
        // The move has a Try of its own: if it fails, that is logged and the new text is still
        // written. If the game ends between the two steps, GetSavedData finds the record under the
        // ".previous" name.
        Try(_fileName, path =>
        {
            if (File.Exists(path)) File.Move(path, path + PREVIOUS, overwrite: true);
        });
        SaveDataInFile(text, _fileName, _needEncode);
    }

    public T GetSavedData<T>(string _fileName, bool _needEncode = true) where T : class, ISaveble, new()
    {
        if (Read<T>(_fileName, _needEncode) is { } saved) return saved;
        var data = Read<T>(_fileName + PREVIOUS, _needEncode) ?? (T)new T().GetDefaultData();
        SaveDataInFile(data, _fileName, _needEncode);
        return data;
    }

    /// <summary>Null when there is no such file or it is useless; then it is set aside, or every further start would meet it again.</summary>
    private T? Read<T>(string fileName, bool isEncoded) where T : class, ISaveble
    {
        var path = GetPath(fileName);
        if (!Path.Exists(path)) return null;
        try
        {
            // Throwing on null sends an unreadable file down the same path as bad Base64 or bad
            // JSON.
            var text = FileReader.ReadText(path) ?? throw new IOException("It can't be read.");
            if (isEncoded) text = Encoding.UTF8.GetString(Convert.FromBase64String(text));
            if (JsonStaticProxy.DeserializeObject<T>(text, JsonStaticProxy.GetFileJsonSettings()) is { isWhole: true } data) return data;
        }
        catch (Exception e)
        {
            LogService.LogWarning(e.Message, nameof(FilesService));
        }
        LogService.LogError($"{fileName} is damaged and was set aside.", nameof(FilesService));
        FileReader.SetAside(path);
        return null;
    }

    /// <summary>
    /// Swallows only disk and access errors, so callers aren't told that a write failed; other
    /// exceptions pass through.
    /// </summary>
    private void Try(string fileName, Action<string> write)
    {
        try
        {
            write(GetPath(fileName));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogService.LogError($"{fileName} can't be written. {e.Message}", nameof(FilesService));
        }
    }

    private string GetPath(string fileName) => Path.Combine(m_dataFolderPath, fileName);
}
