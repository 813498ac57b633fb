/*
 * Fills the target folder with the advertisements' files, using the other folder as a store
 * between runs. The table pairs each file name with the function that makes its bytes, and Write
 * calls that function only when the store lacks the name. A stored file is therefore used even
 * after its drawing code has changed, until someone deletes it.
 */
using Quarry.Builder.Films.Beans;
using Quarry.Builder.Films.Clock;
using Quarry.Builder.Films.Doors;
using Quarry.Builder.Films.Mattress;
using Quarry.Builder.Films.Slippers;
using Quarry.Engine.Text;

namespace Quarry.Builder.Films;

/// <summary>
/// The films of our own advertisements, and what their pages show, as plain files for the ad server. Made only once: the folder
/// keeps them.
/// </summary>
internal static class ServedAds
{
    private static readonly Dictionary<string, Func<byte[]>> s_files = new()
    {
        ["Mattress.avi"] = () => MattressAd.Make(isRussian: false),
        ["MattressRu.avi"] = () => MattressAd.Make(isRussian: true),
        ["Beans.avi"] = () => BeansAd.Make(isRussian: false),
        ["BeansRu.avi"] = () => BeansAd.Make(isRussian: true),
        ["Doors.avi"] = () => DoorsAd.Make(isRussian: false),
        ["DoorsRu.avi"] = () => DoorsAd.Make(isRussian: true),
        ["Clock.avi"] = () => ClockAd.Make(isRussian: false),
        ["ClockRu.avi"] = () => ClockAd.Make(isRussian: true),
        ["Walker.png"] = SlippersPictures.DrawWalker,
        ["Neighbours.png"] = SlippersPictures.DrawNeighbours,
        ["Letters.ttf"] = () => FontFiles.Find("Inter-SemiBold"),
    };

    public static void Write(string folder, string target)
    {
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(target);
        // Files are made in parallel, so the makers must not share changing state.
        s_files.AsParallel().ForAll(made =>
        {
            var file = Path.Combine(folder, made.Key);
            if (!File.Exists(file)) File.WriteAllBytes(file, made.Value());
            // Copy does not overwrite: it throws if the target already has the name.
            File.Copy(file, Path.Combine(target, made.Key));
        });
    }
}
