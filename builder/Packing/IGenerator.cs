namespace Quarry.Builder.Packing;

/// <summary>
/// Something that makes content files because nobody drew or recorded them. Found by its class; runs again only when the
/// builder changed.
/// </summary>
public interface IGenerator
{
    IEnumerable<ContentFile> Make();
}

/// <summary>One file to pack.</summary>
/// <param name="Address">Its content address, such as "Models/House1".</param>
/// <param name="Extension">Lower case with the dot.</param>
/// <param name="Bundle">The remote bundle it belongs to; null for what comes with the program, as all generated files do.</param>
public sealed record ContentFile(string Address, string Extension, byte[] Data, string? Bundle = null, string[]? Labels = null);
