using System.Text;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar.Services.FileService;

public sealed class FilesService(string persistentDataPath) : IFileService
{
    private readonly string m_dataFolderPath = Path.Combine(persistentDataPath, FolderNames.DATA_FOLDER_NAME);

    public string dataFolder => m_dataFolderPath;

    public void SaveDataInFile(string _data, string _fileName, bool _needEncode = true) =>
        AtomicFile.Write(GetPath(_fileName), _needEncode ? Convert.ToBase64String(Encoding.UTF8.GetBytes(_data)) : _data);

    public void SaveDataInFile<T>(T _data, string _fileName, bool _needEncode = true) where T : class, ISaveble
    {
        if (JsonStaticProxy.SerializeObject(_data, JsonStaticProxy.GetFileJsonSettings()) is { } text) SaveDataInFile(text, _fileName, _needEncode);
    }

    public T GetSavedData<T>(string _fileName, bool _needEncode = true) where T : class, ISaveble, new()
    {
        if (File.Exists(GetPath(_fileName)))
        {
            var text = File.ReadAllText(GetPath(_fileName));
            if (_needEncode) text = Encoding.UTF8.GetString(Convert.FromBase64String(text));
            return JsonStaticProxy.DeserializeObject<T>(text, JsonStaticProxy.GetFileJsonSettings())
                ?? throw new InvalidDataException($"{_fileName} holds no {typeof(T).Name}.");
        }
        var data = (T)new T().GetDefaultData();
        SaveDataInFile(data, _fileName, _needEncode);
        return data;
    }

    private string GetPath(string fileName) => Path.Combine(m_dataFolderPath, fileName);
}
