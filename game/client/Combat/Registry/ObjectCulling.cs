/*
 * Wraps a CullingGroup whose spheres follow the points of a holder. Initialize binds holder and
 * camera and starts Follow, which moves the points once per frame until Dispose. Resize must be
 * called whenever the holder's points change in number or order, since both sides know a point
 * only by its index. Changes of visibility go straight to the holder.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Owns moving points of which it wants to know whether they are seen.</summary>
public interface ICullingHolder
{
    Vector3 GetCullPoint(int index);

    void SetVisibility(int index, bool isVisible);
}

/// <summary>Follows the points of its holder and tells him which of them the main camera sees.</summary>
public sealed class ObjectCulling : IDisposable
{
    private const int BOUNDING_RESIZE_STEP = 10;
    private const int PREPARED_POINTS_COUNT = 250;

    private CullingGroup? m_cullingGroup = new() { Spheres = new BoundingSphere[PREPARED_POINTS_COUNT] };
    private ICullingHolder? m_cullingHolder;
    private int m_pointsCount;

    /// <summary>False for good once it is disposed.</summary>
    public bool isAlive => m_cullingGroup != null;

    [Dependency] private Camera mainCamera { get; set; } = null!;

    public void Initialize(ICullingHolder holder, int count)
    {
        // Once disposed it can't be started again; the call does nothing.
        if (m_cullingGroup == null) return;
        m_cullingHolder = holder;
        m_cullingGroup.Camera = mainCamera;
        m_cullingGroup.Changed += holder.SetVisibility;
        // The holder must be set by now, because MovePoint asks him for each point.
        Prepare(count);
        Follow().Forget(this);
    }

    public void Resize(int count)
    {
        if (m_cullingGroup is { } group && group.Spheres.Length < count)
        {
            var spheres = group.Spheres;
            // Ten spare places save a new array at each newcomer: 250 points fit from the start,
            // and the 251st makes room for 261. The array never shrinks.
            Array.Resize(ref spheres, count + BOUNDING_RESIZE_STEP);
            group.Spheres = spheres;
        }
        Prepare(count);
    }

    public void Dispose()
    {
        // Clearing the holder is what ends the loop in Follow.
        m_cullingHolder = null;
        m_cullingGroup?.Dispose();
        m_cullingGroup = null;
    }

    private void Prepare(int count)
    {
        if (m_cullingGroup == null) return;
        m_cullingGroup.Count = m_pointsCount = count;
        for (var i = 0; i < count; i++)
        {
            MovePoint(i);
            // The present state is told outright, because an index may now belong to somebody else
            // and Changed reports only later changes.
            m_cullingHolder?.SetVisibility(i, m_cullingGroup.IsVisible(i));
        }
    }

    private void MovePoint(int index) => m_cullingGroup!.Spheres[index].Position = m_cullingHolder!.GetCullPoint(index);

    private async Task Follow()
    {
        // Checked again after each wait, so a disposal in between ends the loop before the group
        // is touched.
        while (m_cullingHolder != null)
        {
            for (var i = 0; i < m_pointsCount; i++) MovePoint(i);
            await Wait.PreLateUpdate();
        }
    }
}
