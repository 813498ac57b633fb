using Quarry.Engine.Drawing;
using Quarry.Engine.Files;

namespace Quarry.Engine;

/// <summary>What the program runs on, as support wants to know it.</summary>
public static class Device
{
    private const string ModelFile = "/sys/devices/virtual/dmi/id/product_name";
    private const string IdKey = "device_id";

    /// <summary>
    /// A random id, made at the first start. It tells nothing about the machine and is gone when the game's data is
    /// deleted.
    /// </summary>
    public static string Id
    {
        get
        {
            if (!Preferences.Has(IdKey)) Preferences.Set(IdKey, Guid.NewGuid().ToString());
            return Preferences.GetString(IdKey);
        }
    }

    public static string Model { get; } = ReadModel();

    public static string Name => Environment.MachineName;

    public static string OperatingSystem => System.Runtime.InteropServices.RuntimeInformation.OSDescription;

    public static int MemoryMb { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static GpuFacts Graphics => Gpu.Current.Facts;

    /// <summary>The language that the player's system is set to.</summary>
    public static SystemLanguage Language { get; } = ReadLanguage();

    /// <summary>The system's language as two or three lower-case letters, also for languages that SystemLanguage lacks.</summary>
    public static string LanguageCode => SystemLocale.Language;

    /// <summary>Two capital letters; none where the system names no country.</summary>
    public static string Country => SystemLocale.Country;

    private static string ReadModel()
    {
        try
        {
            return File.Exists(ModelFile) ? File.ReadAllText(ModelFile).Trim() : "Desktop";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "Desktop";
        }
    }

    private static SystemLanguage ReadLanguage() => SystemLocale.Language switch
    {
        "ru" => SystemLanguage.Russian,
        "es" => SystemLanguage.Spanish,
        "pt" => SystemLanguage.Portuguese,
        "de" => SystemLanguage.German,
        "fr" => SystemLanguage.French,
        "it" => SystemLanguage.Italian,
        "pl" => SystemLanguage.Polish,
        "uk" => SystemLanguage.Ukrainian,
        _ => SystemLanguage.English,
    };
}
