/*
 * Registers the services that the helper and window probes ask for, and moves a point along a
 * spline while markers are planted below it. OnCreated computes the control points once and draws
 * the whole path; PointAt reads those arrays, so it has to run after that step. OnUpdate then
 * advances m_at from knot to knot, calls Plant when a half step is crossed, and begins a new lap
 * at the last knot.
 */
using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Shared;
using Core.Utilities;
using Keel.UI;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace KeelDI.Diagnostics;

/// <summary>Wires the scene in which the toolkit's helpers are watched at work.</summary>
public sealed class HelpersProbeStarter : EngineStarter
{
    protected override void SetupContainer(KeelContainer container)
    {
        container.RegisterSceneObject<IUniversalPool<ProbeMarker>, ProbeMarkerPool>(LifeTime.Scene);
        container.RegisterSingleton<IGameTimeScaleProvider, GameTimeScaleProvider>();
        container.RegisterSingleton<ILocationFpsStorage, FpsRecord>();
        container.RegisterSceneObject<IWindowManager, WindowManager>(LifeTime.Scene);
        container.RegisterInstance<ITimeProvider, NtpTimeProvider>(new NtpTimeProvider());
        container.RegisterSingleton<IPrefSerializer, PrefSerializer>();
    }

    private sealed class FpsRecord : ILocationFpsStorage
    {
        private readonly List<float> m_values = [];

        public void Stop() { }

        public void AddFpsValue(float value) => m_values.Add(value);

        /// <summary>
        /// Average, Min and Max throw InvalidOperationException on an empty list, so a value must
        /// have been added first, as FpsLabel does.
        /// </summary>
        public void GetValues(out float average, out float minimum, out float maximum) =>
            (average, minimum, maximum) = (m_values.Average(), m_values.Min(), m_values.Max());
    }
}

public sealed class ProbeMarker : Component;

public sealed class ProbeMarkerPool : UniversalPool<ProbeMarker>;

/// <summary>
/// Follows a smooth curve through some points and plants markers from a pool on the way, of which it takes back the
/// oldest. Every second lap is in slow motion.
/// </summary>
public sealed class HelpersProbe : KeelBehaviour
{
    private const int MostMarkers = 6;

    private static readonly Vector4[] s_knots = [new(-8, 1, 0, 0), new(-3, 3, 5, 0), new(2, 1, 1, 0), new(5, 4, -4, 0), new(9, 1, 2, 0)];

    private readonly Vector4[] m_first = new Vector4[s_knots.Length];
    private readonly Vector4[] m_second = new Vector4[s_knots.Length];
    private readonly Queue<ProbeMarker> m_planted = [];
    private float m_at;
    private int m_laps;

    [Dependency] private IUniversalPool<ProbeMarker> pool { get; set; } = null!;

    [Dependency] private IGameTimeScaleProvider timeScale { get; set; } = null!;

    protected override void OnCreated()
    {
        SplineUtility.ComputeSmoothControlPoints(s_knots, m_first, m_second);
        // 60 pieces of 1/15 end at 4, the index of the last of the five knots; another number of
        // knots needs another count here.
        for (var i = 0; i < 60; i++) DebugDraw.DrawLine(PointAt(i / 15f), PointAt((i + 1) / 15f), Color.Parse("#F2A93B"), float.MaxValue);
        foreach (var knot in s_knots) DebugDraw.DrawSphere(new Vector3(knot.X, knot.Y, knot.Z), 0.2f, Color.Parse("#E0604C"), float.MaxValue);
    }

    protected override void OnUpdate()
    {
        var before = m_at;
        m_at += Time.Delta;
        // Doubling and truncating makes the whole number change at each half: from 0.49 to 0.51 it
        // goes from 0 to 1. A long frame that crosses two halves still plants one marker.
        if ((int)(m_at * 2) != (int)(before * 2)) Plant(PointAt(m_at));
        if (m_at >= s_knots.Length - 1)
        {
            // The overshoot is dropped, so a lap starts exactly at the first knot. After laps 1,
            // 3, 5 the time is scaled in, after 2, 4, 6 out again.
            m_at = 0;
            (++m_laps % 2 == 1 ? timeScale.ScaleIn(0.3f, 1) : timeScale.ScaleOut(0.3f, 1)).Forget(this);
        }
        DebugDraw.DrawCube(PointAt(m_at), new Vector3(0.5f), Color.Parse("#7DBE6E"));
        DebugDraw.DrawCross(PointAt(m_at), Color.White, size: 0.8f);
    }

    private void Plant(Vector3 point)
    {
        // Releasing before asking keeps at most six markers out of the pool. If the pool then
        // gives none, the oldest is gone all the same.
        if (m_planted.Count == MostMarkers) pool.Release(m_planted.Dequeue());
        if (pool.GetObject() is not { } marker) return;
        marker.Transform.Position = point.WithY(0);
        marker.Object.SetActive(true);
        m_planted.Enqueue(marker);
    }

    private Vector3 PointAt(float at)
    {
        // The whole part picks the segment and the rest is the position in it: 2.25 is a quarter
        // of the way from knot 2 to knot 3. The clamp lets 4 be the end of segment 3, as there is
        // no knot 5.
        var i = Math.Clamp((int)at, 0, s_knots.Length - 2);
        static Vector3 Flat(Vector4 v) => new(v.X, v.Y, v.Z);
        return SplineUtility.Bezier3(at - i, Flat(s_knots[i]), Flat(m_first[i]), Flat(m_second[i]), Flat(s_knots[i + 1]));
    }
}
