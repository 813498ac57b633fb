using Quarry.Builder.Packing;

namespace Quarry.Builder.Films;

public sealed class FilmGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make() =>
    [
        new("Intro_VideoClip", ".avi", Intro.Make()),
        // What the loading screen shows before there is a place to show.
        new("Pictures/Dusk", ".png", Intro.MakeStill(4.2f)),
        new("Pictures/Title", ".png", TitleLetters.Make()),
    ];
}
