using Quarry.Engine.Drawing;

namespace Quarry.Engine;

/// <summary>What the program runs on, as support wants to know it.</summary>
public static class Device
{
    private const string ModelFile = "/sys/devices/virtual/dmi/id/product_name";

    public static string Model { get; } = ReadModel();

    public static string Name => Environment.MachineName;

    public static string OperatingSystem => System.Runtime.InteropServices.RuntimeInformation.OSDescription;

    public static int MemoryMb { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static GpuFacts Graphics => Gpu.Current.Facts;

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
}
