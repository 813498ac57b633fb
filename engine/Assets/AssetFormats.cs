namespace Quarry.Engine;

/// <summary>The packed file of one asset, as its format's reader gets it.</summary>
/// <param name="Address">The asset's content address.</param>
/// <param name="Extension">Lower case with the dot, such as ".png".</param>
public sealed record AssetSource(string Address, string Extension, ReadOnlyMemory<byte> Data);

/// <summary>Who reads which file format as which type. Each part of the engine registers its own.</summary>
public static class AssetFormats
{
    private static readonly Dictionary<(Type, string), Func<AssetSource, object>> s_readers = [];

    public static void Register<T>(string extension, Func<AssetSource, T> read) where T : class =>
        s_readers[(typeof(T), extension)] = read;

    /// <summary>The reader of a type from an extension, or null if nobody reads it that way.</summary>
    public static Func<AssetSource, object>? Find(Type type, string extension) => s_readers.GetValueOrDefault((type, extension));
}
