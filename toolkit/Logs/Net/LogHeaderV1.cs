/*
 * Describes the app and its device in the fields that LogArchive.Pack puts ahead of the log lines.
 * OfThisDevice fills a header for sending and ReadFrom fills one from received bytes; the private
 * setters leave outside code no other way. Nothing in the bytes names a field, so WriteTo and
 * ReadFrom depend on the same order and types: eight texts, then five numbers of four bytes each.
 */
using Quarry.Engine;

namespace AV.Q4.Logs.Net;

/// <summary>The device that a log comes from.</summary>
public sealed class LogHeaderV1 : ILogHeader
{
    /// <summary>
    /// Pack writes this number just before the fields, so a reader can tell the layout before it
    /// reads them. A changed set of fields needs another number.
    /// </summary>
    public int version => 1;

    public string appVersion { get; private set; } = "";

    public string deviceModel { get; private set; } = "";

    public string deviceName { get; private set; } = "";

    public string graphicsDeviceName { get; private set; } = "";

    public string graphicsDeviceType { get; private set; } = "";

    public string graphicsDeviceVendor { get; private set; } = "";

    public string graphicsDeviceVersion { get; private set; } = "";

    public string operatingSystem { get; private set; } = "";

    public int screenWidth { get; private set; }

    public int screenHeight { get; private set; }

    public float screenDpi { get; private set; }

    public int systemMemorySizeMb { get; private set; }

    public int graphicsMemorySizeMb { get; private set; }

    /// <summary>
    /// SocketSender calls this before packing moves to a worker thread, so the engine's values are
    /// read on the caller's thread.
    /// </summary>
    public static LogHeaderV1 OfThisDevice()
    {
        var graphics = Device.Graphics;
        // The casts of the window size drop any fraction: 1079.6 becomes 1079.
        return new LogHeaderV1
        {
            appVersion = Application.Version,
            deviceModel = Device.Model,
            deviceName = Device.Name,
            graphicsDeviceName = graphics.Name,
            graphicsDeviceType = graphics.Api,
            graphicsDeviceVendor = graphics.Vendor,
            graphicsDeviceVersion = graphics.Version,
            operatingSystem = Device.OperatingSystem,
            screenWidth = (int)Screen.WindowSize.X,
            screenHeight = (int)Screen.WindowSize.Y,
            screenDpi = Screen.Dpi,
            systemMemorySizeMb = Device.MemoryMb,
            graphicsMemorySizeMb = graphics.MemoryMb,
        };
    }

    public void WriteTo(BinaryWriter writer)
    {
        // With Pack's writer each text is a length and then its UTF-8 bytes, so "1.2" takes four
        // bytes. A null text would throw.
        writer.Write(appVersion);
        writer.Write(deviceModel);
        writer.Write(deviceName);
        writer.Write(graphicsDeviceName);
        writer.Write(graphicsDeviceType);
        writer.Write(graphicsDeviceVendor);
        writer.Write(graphicsDeviceVersion);
        writer.Write(operatingSystem);
        writer.Write(screenWidth);
        writer.Write(screenHeight);
        writer.Write(screenDpi);
        writer.Write(systemMemorySizeMb);
        writer.Write(graphicsMemorySizeMb);
    }

    /// <summary>
    /// Expects the version to have been read already. Input that ends early throws
    /// EndOfStreamException and leaves the fields before that point overwritten.
    /// </summary>
    public void ReadFrom(BinaryReader reader)
    {
        appVersion = reader.ReadString();
        deviceModel = reader.ReadString();
        deviceName = reader.ReadString();
        graphicsDeviceName = reader.ReadString();
        graphicsDeviceType = reader.ReadString();
        graphicsDeviceVendor = reader.ReadString();
        graphicsDeviceVersion = reader.ReadString();
        operatingSystem = reader.ReadString();
        screenWidth = reader.ReadInt32();
        screenHeight = reader.ReadInt32();
        screenDpi = reader.ReadSingle();
        systemMemorySizeMb = reader.ReadInt32();
        graphicsMemorySizeMb = reader.ReadInt32();
    }

    /// <summary>
    /// For people to read: the order differs from that of the bytes, so lines can move here without
    /// touching the format.
    /// </summary>
    public override string ToString() => string.Join(
        Environment.NewLine,
        $"App version: {appVersion}",
        $"Device model: {deviceModel}",
        $"Device name: {deviceName}",
        $"OS: {operatingSystem}",
        $"Screen: {screenWidth}x{screenHeight}, DPI: {screenDpi}",
        $"System memory (mb): {systemMemorySizeMb}",
        $"Graphics device name: {graphicsDeviceName}",
        $"Graphics device type: {graphicsDeviceType}",
        $"Graphics device vendor: {graphicsDeviceVendor}",
        $"Graphics device version: {graphicsDeviceVersion}",
        $"Graphics memory (mb): {graphicsMemorySizeMb}");
}
