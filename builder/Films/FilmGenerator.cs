using Quarry.Builder.Packing;

namespace Quarry.Builder.Films;

public sealed class FilmGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make() => [new("Intro_VideoClip", ".avi", Intro.Make())];
}
