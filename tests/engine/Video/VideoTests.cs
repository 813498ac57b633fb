/*
 * Plays small generated films through VideoPlayer and checks timing, sound, pausing, seeking and
 * failure. Film builds an AVI in memory; Open hands it over as a clip, while other tests write it
 * to disk and use Url, which takes real time to get ready. Run advances the game by a fixed number
 * of frames, and AwaitThat polls until a condition holds. Events and log messages gather in
 * m_told, so an exact match on that list also shows that nothing else was logged.
 */
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;
using Quarry.Engine.Video;

namespace Quarry.Engine.Tests.Video;

public class VideoTests
{
    /// <summary>
    /// Pictures per second, so Film(20) lasts 2 seconds and Film(50) lasts 5.
    /// </summary>
    private const int PerSecond = 10;

    private readonly List<string> m_told = [];

    public VideoTests()
    {
        EngineParts.Start();
        EngineLog.Sink = line => m_told.Add(line.Message);
    }

    [Fact]
    public void A_film_runs_in_real_time_and_tells_its_end()
    {
        // With game time standing still, the film can only advance by real frame time.
        Time.Scale = 0;
        var player = Open(Film(20));
        player.Play();
        Assert.Equal((16, 8, 2.0), (player.Width, player.Height, player.Length));
        Run(1);
        Assert.Equal(1, player.Time, 0.02);
        player.Pause();
        Run(1);
        Assert.Equal(1, player.Time, 0.02);
        Assert.Empty(m_told);
        player.Play();
        // One second has been played already, so 1.1 more passes the end at 2 seconds.
        Run(1.1f);
        Assert.Equal(["ended"], m_told);
        Assert.False(player.IsPlaying);
        player.Play();
        // Playing again after the end starts from the beginning.
        Assert.Equal(0, player.Time);
    }

    [Fact]
    public void Its_sound_arrives_whole_and_is_heard_while_others_are_held()
    {
        // Holds the other sounds; the film's own must still come out of Render below.
        SoundOutput.IsPaused = true;
        var player = Open(Film(20));
        var frames = 0;
        // The samples of both channels are interleaved, so half their number is the number of
        // frames.
        player.SoundReceived += samples => frames += samples.Length / 2;
        player.Play();
        Run(0.1f);
        var output = new float[960];
        SoundOutput.Render(output);
        SoundOutput.Render(output);
        // The film's constant sample 16384 is half of the 16-bit full scale of 32768, hence 0.5.
        Assert.Equal(0.5f, output.Max(), 0.02f);
        Run(2);
        // 2 seconds at 8000 frames per second make 16000, so nothing may be lost at the start or
        // the end.
        Assert.Equal(16000, frames);
    }

    [Fact]
    public void Going_to_the_end_ends_the_video()
    {
        var player = Open(Film(50));
        player.Play();
        Run(0.2f);
        player.Time = player.Length;
        Run(0.1f);
        Assert.Equal(["ended"], m_told);
    }

    [Fact]
    public void Whoever_pauses_before_it_is_ready_finds_it_paused()
    {
        var file = Path.GetTempFileName();
        File.WriteAllBytes(file, Film(20));
        var player = new SceneObject("Player").AddComponent<VideoPlayer>();
        player.Url = file;
        player.Play();
        // Comes before any frame has run, so the pause has to outlast the preparation.
        player.Pause();
        AwaitThat(() => player.IsPrepared);
        Run(0.5f);
        Assert.Equal((false, true, 0.0), (player.IsPlaying, player.IsPaused, player.Time));
        player.Play();
        Run(0.5f);
        Assert.Equal(0.5, player.Time, 0.05);
        File.Delete(file);
    }

    [Fact]
    public void A_list_that_names_other_files_is_no_film()
    {
        var folder = Directory.CreateTempSubdirectory("quarry").FullName;
        File.WriteAllBytes(Path.Combine(folder, "film.avi"), Film(20));
        File.WriteAllText(Path.Combine(folder, "list"), "ffconcat version 1.0\nfile film.avi\n");
        var player = new SceneObject("Player").AddComponent<VideoPlayer>();
        player.Url = Path.Combine(folder, "list");
        player.Failed += (_, _) => m_told.Add("failed");
        player.Prepared += () => m_told.Add("prepared");
        player.Prepare();
        // Waits for either event, so a wrongly accepted list shows up as "prepared" and not as a
        // timeout.
        AwaitThat(() => m_told.Count > 0);
        Assert.Equal(["failed"], m_told);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("noise")]
    [InlineData("cut")]
    public void What_cannot_be_shown_is_reported_and_what_was_cut_off_runs_as_far_as_it_goes(string kind)
    {
        var file = Path.GetTempFileName();
        // GetTempFileName creates the file, so it must be deleted to get a path that leads
        // nowhere.
        if (kind == "nothing") File.Delete(file);
        else File.WriteAllBytes(file, kind == "cut" ? Film(20)[..^5000] : "RIFFnoise and more noise"u8.ToArray());
        var player = new SceneObject("Player").AddComponent<VideoPlayer>();
        player.Url = file;
        player.Failed += (_, _) => m_told.Add("failed");
        player.Ended += () => m_told.Add("ended");
        player.Play();
        AwaitThat(() => m_told.Count > 0);
        Assert.Equal([kind == "cut" ? "ended" : "failed"], m_told);
        File.Delete(file);
    }

    private static byte[] Film(int pictures)
    {
        var film = new AviWriter(16, 8, PerSecond, 8000, 2);
        var picture = new Picture(16, 8, new byte[16 * 8 * 4]).ToJpeg();
        // Each picture brings 8000 / 10 × 2 = 1600 samples, which is a tenth of a second in
        // stereo.
        for (var i = 0; i < pictures; i++) film.Add(picture, [.. Enumerable.Repeat((short)16384, 8000 / PerSecond * 2)]);
        return film.ToArray();
    }

    /// <summary>Waits in real time, since another program reads the film and may take long.</summary>
    private static void AwaitThat(Func<bool> isSo)
    {
        // Gives up silently after 60 seconds and leaves it to the caller's next assertion to fail.
        for (var end = DateTime.UtcNow.AddSeconds(60); !isSo() && DateTime.UtcNow < end;)
        {
            Thread.Sleep(2);
            GameLoop.RunFrame(0.05f);
        }
    }

    private static void Run(float seconds)
    {
        // Rounding keeps float error in the product from adding a frame: 0.1 seconds are 6 frames.
        for (var i = 0; i < MathF.Round(seconds * 60); i++) GameLoop.RunFrame(1 / 60f);
    }

    private VideoPlayer Open(byte[] film)
    {
        var player = new SceneObject("Player").AddComponent<VideoPlayer>();
        player.Clip = new VideoClip("Film", film);
        player.Ended += () => m_told.Add("ended");
        player.Prepare();
        return player;
    }
}
