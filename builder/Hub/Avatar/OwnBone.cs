using System.Numerics;
using Quarry.Builder.Figures;
using Quarry.Builder.Modelling;
using Quarry.Engine;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>A bone that only one piece of the avatar has.</summary>
/// <param name="Swing">How it follows the figure; none for a bone that clips move.</param>
internal sealed record OwnBone(string Name, Bone On, Vector3 At, Swing? Swing = null)
{
    /// <summary>The number by which shapes refer to this bone.</summary>
    public const Bone Number = (Bone)Skeleton.Count;

    /// <summary>Hangs on the figure and carries the bone, so that the wind can move it.</summary>
    public string Carrier => Name + "Carrier";

    public ModelNode AddTo(Model model)
    {
        var parent = model.Bones[(int)On];
        if (Swing != null) parent = model.Add(Carrier, null, Vector3.Zero, parent);
        var bone = model.Add(Name, null, At - Skeleton.Human[On], parent);
        if (Swing != null) bone.Rotation = Rotations.Euler(0, 0, Swing.StandsUp ? 90 : -90);
        model.Bones.Add(bone);
        return bone;
    }

    /// <summary>What moves it, for the template of its piece.</summary>
    public string Describe() => Swing == null ? "" : FormattableString.Invariant(
        $"""
        <set id="{Carrier}">
              <AvatarCustomComponent rootBoneToConnect="#part.{Skeleton.Name(On)}"/>
              <SimpleRotor sourceBone="#part.{Carrier}"><rotors><item axis="1 0 0" speed="1.7" amplitude="{Swing.Wind}"/><item axis="0 0 1" speed="1.1" amplitude="{Swing.Wind * 0.6f}"/></rotors></SimpleRotor>
              <SecondMotion spring="{Swing.Spring}" dumping="{Swing.Damping}"><springJoints><item baseObject="#part.{Name}" parentObject="#part.{Carrier}" upVectorParent="{(Swing.StandsUp ? -1 : 1)} 0 0"/></springJoints></SecondMotion>
            </set>
        """);
}

/// <param name="Spring">Swings in a second.</param>
/// <param name="Wind">Degrees by which it always sways.</param>
internal sealed record Swing(float Spring, float Damping, float Wind, bool StandsUp = false);
