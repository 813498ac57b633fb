using System.Numerics;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Motion;

/// <summary>Where a foot stands. The pitch rolls it over the heel (toes up, above 0) or over the ball (heel up, below 0).</summary>
/// <param name="Ground">The spot below the ankle when the foot is flat; y lifts the whole foot.</param>
/// <param name="KneeOut">Degrees by which the knee points outwards.</param>
internal readonly record struct FootPlace(Vector3 Ground, float Yaw = 0, float Pitch = 0, float KneeOut = 0);

/// <summary>
/// A pose as an animator thinks of it: turns for the trunk and the arms, places for the feet. Angles in degrees, places as
/// seen by the figure. Right is 1 and left is -1.
/// </summary>
internal sealed class FigurePose
{
    private readonly Quaternion[] m_turns = new Quaternion[Skeleton.Count];

    public FigurePose(Skeleton skeleton)
    {
        Skeleton = skeleton;
        for (var bone = Bone.Root; bone <= Bone.ToeR; bone++) this[bone] = Skeleton.Rest(bone);
        Right = new FootPlace(skeleton[Bone.FootR] with { Y = 0 }, 8);
        Left = new FootPlace(skeleton[Bone.FootL] with { Y = 0 }, -8);
    }

    public Skeleton Skeleton { get; }

    /// <summary>How far the hips are from their place in the upright figure.</summary>
    public Vector3 Hips { get; set; }

    public FootPlace Left { get; set; }

    public FootPlace Right { get; set; }

    /// <summary>How firmly the left hand holds what is in the right one, 0 to 1. It holds it at <see cref="HoldAt"/>.</summary>
    public float Hold { get; set; }

    public Vector3 HoldAt { get; set; }

    /// <summary>
    /// How far the legs follow <see cref="Leg"/> instead of the feet's places, 0 to 1. Rolls and falls need that.
    /// </summary>
    public float FreeLegs { get; set; }

    /// <summary>
    /// How far the hips' height is replaced by the one at which the figure's lowest part touches the ground, 0 to 1.
    /// </summary>
    public float Rests { get; set; }

    /// <summary>A bone's turn within its parent.</summary>
    public Quaternion this[Bone bone]
    {
        get => m_turns[(int)bone];
        set => m_turns[(int)bone] = value;
    }

    public FigurePose With(Action<FigurePose> change)
    {
        var copy = new FigurePose(Skeleton) { Hips = Hips, Left = Left, Right = Right, Hold = Hold, HoldAt = HoldAt, FreeLegs = FreeLegs, Rests = Rests };
        m_turns.CopyTo(copy.m_turns, 0);
        change(copy);
        return copy;
    }

    /// <summary>Moves the hips and turns them: forward, to the right, and down on the right.</summary>
    public void Pelvis(Vector3 offset, float pitch = 0, float yaw = 0, float roll = 0)
    {
        Hips = offset;
        this[Bone.Hips] = Rotations.Euler(pitch, yaw, -roll);
    }

    /// <summary>Bends the trunk above the hips: forward, to the right, sideways to the right.</summary>
    public void Trunk(float pitch, float yaw = 0, float roll = 0)
    {
        this[Bone.Spine] = Rotations.Euler(pitch * 0.45f, yaw * 0.4f, -roll * 0.5f);
        this[Bone.Chest] = Rotations.Euler(pitch * 0.55f, yaw * 0.6f, -roll * 0.5f);
    }

    /// <summary>Turns the face to a direction, whatever the trunk does: down and to the right.</summary>
    public void Face(float pitch, float yaw = 0, float roll = 0)
    {
        var needed = Quaternion.Inverse(World(Bone.Chest).Turn) * Rotations.Euler(pitch, yaw, -roll);
        this[Bone.Neck] = Quaternion.Slerp(Quaternion.Identity, needed, 0.45f);
        this[Bone.Head] = Quaternion.Inverse(this[Bone.Neck]) * needed;
    }

    /// <summary>A hanging or swinging arm: forward, outwards, bent at the elbow, turned inwards.</summary>
    public void Arm(int side, float raise, float spread, float bend, float inwards = 0, float wrist = 0)
    {
        this[On(side, Bone.UpperArmL)] = Rotations.Euler(0, 0, side * spread) * Rotations.Euler(-raise, 0, 0) * Rotations.Euler(0, -side * inwards, 0);
        this[On(side, Bone.ForearmL)] = Rotations.Euler(-bend, 0, 0);
        this[On(side, Bone.HandL)] = Rotations.Euler(-wrist, 0, 0);
    }

    public void Shoulder(int side, float up, float forward = 0) => this[On(side, Bone.ShoulderL)] = Rotations.Euler(0, -side * forward, side * up);

    /// <summary>Brings a wrist to a place. Set the trunk first.</summary>
    /// <param name="elbow">Where the elbow points.</param>
    public void Reach(int side, Vector3 to, Vector3 elbow, Vector3 fingers, Vector3 thumb)
    {
        var (shoulder, _) = World(On(side, Bone.UpperArmL));
        var above = World(On(side, Bone.ShoulderL)).Turn;
        var (upper, lower) = LimbSolver.Solve(shoulder, to, Length(side, Bone.ForearmL), Length(side, Bone.HandL), elbow, bendsBack: true);
        this[On(side, Bone.UpperArmL)] = Quaternion.Inverse(above) * upper;
        this[On(side, Bone.ForearmL)] = Quaternion.Inverse(upper) * lower;
        this[On(side, Bone.HandL)] = Quaternion.Inverse(lower) * LimbSolver.Frame(-fingers, thumb);
    }

    public void Foot(int side, float x, float z, float yaw = 0, float pitch = 0, float lift = 0, float kneeOut = 0)
    {
        var place = new FootPlace(new Vector3(side * x, lift, z), side * yaw, pitch, kneeOut);
        if (side < 0) Left = place;
        else Right = place;
    }

    /// <summary>A bone's place and turn as seen by the figure. Legs only come with <see cref="PoseSolver"/>.</summary>
    public (Vector3 Place, Quaternion Turn) World(Bone bone)
    {
        if (bone == Bone.Root) return (Vector3.Zero, this[Bone.Root]);
        var (place, turn) = World(Skeleton.Parent(bone));
        var offset = Skeleton.Offset(bone) + (bone == Bone.Hips ? Hips : Vector3.Zero);
        return (place + Vector3.Transform(offset, turn), Quaternion.Normalize(turn * this[bone]));
    }

    /// <summary>A leg off the ground: raised forward, bent at the knee, spread.</summary>
    public void Leg(int side, float raise, float bend, float spread = 3, float toes = 20)
    {
        this[On(side, Bone.ThighL)] = Rotations.Euler(-raise, 0, side * spread);
        this[On(side, Bone.ShinL)] = Rotations.Euler(bend, 0, 0);
        this[On(side, Bone.FootL)] = Rotations.Euler(toes, 0, 0);
        this[On(side, Bone.ToeL)] = Quaternion.Identity;
    }

    public static Bone On(int side, Bone left) => side < 0 ? left : left + (left < Bone.ThighL ? Skeleton.ArmStep : Skeleton.LegStep);

    private float Length(int side, Bone bone) => Skeleton.Offset(On(side, bone)).Length();
}
