namespace Quarry.Builder.Packing;

/// <summary>Something that makes content files because nobody drew or recorded them. Found by its class.</summary>
public interface IGenerator
{
    IEnumerable<ContentFile> Make();
}

/// <summary>One file to pack.</summary>
/// <param name="Address">Its content address, such as "Models/House1".</param>
/// <param name="Extension">Lower case with the dot.</param>
/// <param name="Bundle">The bundle it belongs to; null for the one that comes with the program.</param>
public sealed record ContentFile(string Address, string Extension, byte[] Data, string? Bundle = null, string[]? Labels = null);
