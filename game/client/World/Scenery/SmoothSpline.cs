/*
 * Computes positions and directions on a smooth curve and converts between place and distance.
 * SetPoints derives the control points and discards the tables; the first question about length or
 * distance builds them again through ResamplePath. Both tables have evenly spaced entries, one by
 * place and one by distance, and Read interpolates between neighbours.
 */
using System.Numerics;
using Core.Utilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// A smooth curve through given points. A place on it is a number: 2.5 lies between the points 2 and 3. Tables translate
/// between places and distances, so that one can move along it at an even speed.
/// </summary>
public sealed class SmoothSpline
{
    private const float MIN_POS = 0;
    private const int SAMPLES = 6;
    private const float STANDING_STILL = 0.001f;

    private Vector3[] m_waypoints = [];
    private Vector3[] m_firstControlPoints = [];
    private Vector3[] m_secondControlPoints = [];
    private int m_resample;
    private float[]? m_distanceToPos;
    private float[]? m_posToDistance;
    private float m_pathLength;

    public float maxPos => m_waypoints.Length - 1;

    public float pathLength
    {
        get
        {
            // Everything that needs the tables must ask for pathLength first, since this is what
            // builds them.
            if (m_posToDistance == null) ResamplePath();
            return m_pathLength;
        }
    }

    private float posStep => 1f / Math.Max(1, m_resample);

    private float distanceStep => m_pathLength / (m_distanceToPos!.Length - 1);

    /// <param name="samples">For each part between two points.</param>
    public void SetPoints(Vector3[]? waypoints, int samples = SAMPLES)
    {
        // Null keeps the curve as it was. An array is kept without copying, so later changes to it
        // would move the points but not the control points or tables.
        if (waypoints == null) return;
        m_waypoints = waypoints;
        // A straight line needs no more.
        m_resample = waypoints.Length < 3 ? 1 : samples;
        (m_distanceToPos, m_posToDistance, m_pathLength) = (null, null, 0);
        var (first, second) = (new Vector4[waypoints.Length], new Vector4[waypoints.Length]);
        SplineUtility.ComputeSmoothControlPoints([.. waypoints.Select(p => new Vector4(p, 0))], first, second);
        m_firstControlPoints = [.. first.Select(p => p.AsVector3())];
        m_secondControlPoints = [.. second.Select(p => p.AsVector3())];
    }

    public Vector3 EvaluatePosition(float pos)
    {
        if (m_waypoints.Length == 0) return Vector3.Zero;
        var (from, to, t) = GetSegment(pos);
        // Both ends are equal only when there are fewer than two points; a single point is then
        // the whole curve.
        return from == to
            ? m_waypoints[from]
            : SplineUtility.Bezier3(t, m_waypoints[from], m_firstControlPoints[from], m_secondControlPoints[from], m_waypoints[to]);
    }

    /// <summary>Looks along the curve.</summary>
    /// <param name="rotation">Whose up is up, and what remains where the curve has no direction.</param>
    public Quaternion EvaluateOrientation(float pos, Quaternion rotation)
    {
        if (m_waypoints.Length < 2) return rotation;
        var (from, to, t) = GetSegment(pos);
        var along = SplineUtility.BezierTangent3(t, m_waypoints[from], m_firstControlPoints[from], m_secondControlPoints[from], m_waypoints[to]);
        return along.LengthSquared() > STANDING_STILL ? Rotations.Look(along, Vector3.Transform(Vector3.UnitY, rotation)) : rotation;
    }

    /// <summary>
    /// The check of pathLength comes first because it fills the table and rules out a distanceStep
    /// of zero.
    /// </summary>
    public float GetPointFromDistance(float distance) =>
        pathLength <= 0 ? MIN_POS : Read(m_distanceToPos!, Math.Clamp(distance, 0, pathLength) / distanceStep, maxPos);

    public float GetDistanceFromPoint(float pos) =>
        pathLength <= 0 ? 0 : Read(m_posToDistance!, Math.Clamp(pos, MIN_POS, maxPos) / posStep, pathLength);

    private static float Read(float[] table, float place, float end)
    {
        var i = (int)place;
        // At or past the last entry there is no neighbour to interpolate with, so the exact end is
        // returned.
        return i >= table.Length - 1 ? end : Scalars.Lerp(table[i], table[i + 1], place - i);
    }

    private (int From, int To, float T) GetSegment(float pos)
    {
        if (m_waypoints.Length < 2) return (0, 0, 0);
        pos = Math.Clamp(pos, MIN_POS, maxPos);
        // The last point belongs to the part before it: with 4 points, place 3 gives from 2, to 3
        // and t 1.
        var from = Math.Min((int)pos, m_waypoints.Length - 2);
        return (from, from + 1, pos - from);
    }

    private void ResamplePath()
    {
        // One entry for each step and one for the start: 4 points with 6 samples make 3 * 6 + 1 =
        // 19.
        var count = Math.Max(1, (int)MathF.Round(maxPos / posStep) + 1);
        m_posToDistance = new float[count];
        m_distanceToPos = new float[count];
        var last = EvaluatePosition(MIN_POS);
        for (var i = 1; i < count; i++)
        {
            var next = EvaluatePosition(i * posStep);
            // Sums straight pieces between samples, so the length is an approximation. It relies
            // on SetPoints having set m_pathLength to zero.
            m_posToDistance[i] = m_pathLength += Vector3.Distance(last, next);
            last = next;
        }
        if (m_pathLength <= 0) return;
        // Inverts the first table. Distances only grow, so j never has to go back and one pass is
        // enough.
        for (int i = 1, j = 1; i < count; i++)
        {
            var distance = i * distanceStep;
            while (j < count - 1 && m_posToDistance[j] < distance) j++;
            var (before, after) = (m_posToDistance[j - 1], m_posToDistance[j]);
            // With a posStep of 0.5 and distances 0, 1 and 4, distance 2 lies a third of the way
            // from 1 to 4 and gives 0.5 * (1 + 1/3), about 0.67. Where two samples coincide, the
            // check avoids dividing by zero.
            m_distanceToPos[i] = posStep * (j - 1 + (after > before ? (distance - before) / (after - before) : 0));
        }
    }
}
