namespace Quarry.Engine.Drawing;

/// <summary>The graphics card as its driver names it.</summary>
/// <param name="Api">How we speak to it.</param>
/// <param name="MemoryMb">0 where the driver doesn't tell.</param>
public sealed record GpuFacts(string Name, string Api, string Vendor, string Version, int MemoryMb = 0)
{
    private const int VendorText = 0x1F00;
    private const int NameText = 0x1F01;
    private const int VersionText = 0x1F02;

    private static readonly string[] s_software = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Microsoft Basic Render"];

    public static readonly GpuFacts None = new("None", "None", "", "");

    public bool DrawsOnProcessor { get; } = IsSoftware(Name);

    /// <summary>Whether a device of this name draws on the processor.</summary>
    public static bool IsSoftware(string name) => s_software.Any(s => name.Contains(s, StringComparison.OrdinalIgnoreCase));

    /// <summary>Asks the driver itself: the drawing library keeps these texts to its log.</summary>
    internal static GpuFacts OfOpenGl() => new(OpenGl.Text(NameText), "OpenGL", OpenGl.Text(VendorText), OpenGl.Text(VersionText));
}
