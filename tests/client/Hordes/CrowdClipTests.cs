using AV.Q4.Client.Core.Animation.Instances;
using AV.Q4.Client.Core.Animation.Instances.Data;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Hordes;

/// <summary>The clips of crowds, which are rows of numbers in a file instead of animators.</summary>
public class CrowdClipTests
{
    // Three clips of 24, 10 and 8 frames at 30 a second; the second one plays once.
    private static readonly AnimationData[] s_clips = [Clip("Run", 0, 24, 1), Clip("Death", 24, 10, 0), Clip("Idle", 34, 8, 1)];

    [Theory]
    [InlineData("", 371857150)]
    [InlineData("Horde/Runner", 172039307)]
    [InlineData("Horde/Walker", 815369057)]
    [InlineData("Horde/Brute", 1432959371)]
    public void Names_have_the_same_numbers_everywhere(string name, int hash) => Assert.Equal(hash, NameHash.Of(name));

    [Fact]
    public void A_loop_starts_over_and_a_death_stays_down()
    {
        var animator = new InstancedAnimator(s_clips);
        animator.PlayAnimation(0, 21.5f);
        Assert.Equal(22.5f, After(1), 0.01f);
        Assert.Equal(0, After(1), 0.01f);

        animator.PlayAnimation(1, 8.5f);
        Assert.Equal(24 + 8.5f, After(1), 0.01f);
        Assert.True(animator.isPause);

        float After(int frames)
        {
            animator.UpdateAnimation(frames / 30f);
            animator.GetProgressData(out var frame, out _, out _);
            return frame;
        }
    }

    [Fact]
    public void The_old_pose_fades_out_while_the_new_clip_plays()
    {
        var animator = new InstancedAnimator(s_clips);
        animator.PlayAnimation(0, 5.6f);
        animator.CrossFade(2, 0.2f, 0);
        Assert.Equal((6, 0), State());
        animator.UpdateAnimation(0.1f);
        Assert.Equal((6, 0.5f), State());
        animator.UpdateAnimation(0.1f);
        Assert.Equal((-1, 1), State());

        (float, float) State()
        {
            animator.GetProgressData(out _, out var previous, out var progress);
            return (previous, progress);
        }
    }

    [Theory]
    [InlineData("Walker")]
    [InlineData("Runner")]
    public void At_playing_distance_a_body_has_few_faces(string kind)
    {
        EngineParts.Start();
        Assets.AddFolder(Application.ContentPath);
        var body = Assets.Load<SceneObject>("Figures/Horde/" + kind)!;
        var faces = Enumerable.Range(0, 3).Select(i => body.FindDescendant(kind + i)!.GetComponent<SkinnedMeshRenderer>()!.Mesh!.Indices.Length / 3).ToList();
        Assert.True(faces[0] > faces[1] && faces[1] is > 100 and <= 150 && faces[2] < 90, string.Join(", ", faces));
    }

    /// <summary>
    /// A damaged file may name any number of clips. Reserving memory for them before checking could end the game.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(3)]
    [InlineData(int.MaxValue)]
    public void A_damaged_file_is_refused_before_anything_is_reserved_for_it(int count)
    {
        byte[] bytes = [.. BitConverter.GetBytes(count), 7, 7, 7];
        Assert.Throws<InvalidDataException>(() => AnimationData.ReadAnimations(new BinaryReader(new MemoryStream(bytes))));
        Assert.Throws<InvalidDataException>(() => AnimationTexture.Read(new BinaryReader(new MemoryStream(bytes))));
        Assert.Throws<InvalidDataException>(() => ExtraBone.ReadExtraBone(new BinaryReader(new MemoryStream([1, .. bytes]))));
    }

    private static AnimationData Clip(string name, int first, int frames, byte loops)
    {
        byte[] bytes = [(byte)name.Length, .. name.Select(c => (byte)c), .. Int(first), .. Int(0), .. Int(frames), .. Int(30), loops];
        return new AnimationData(new BinaryReader(new MemoryStream(bytes)));
    }

    private static byte[] Int(int value) => [(byte)value, 0, 0, 0];
}
