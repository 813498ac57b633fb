/*
 * Turns a held trigger into single shots. Press and Release tell the press listeners at once,
 * while shots come only from OnUpdate, one a frame at most. Overheating isn't looked at here: the
 * shoot listeners are called all the same and decide for themselves.
 */
using AV.Q4.Client.Core.Combat.Interfaces;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>The trigger: one shot at once, and then one after the other for as long as it is held.</summary>
public sealed class StaticWeaponOutput : Component
{
    [Authored(Meaning = "Seconds between two shots")] private float m_shotInterval = 0.1f;

    private IPressListener[] m_pressListeners = [];
    private IShootListener[] m_shootListeners = [];
    private float m_shotElapsedTime;

    public bool isPressed { get; private set; }

    public void Press()
    {
        (isPressed, m_shotElapsedTime) = (true, m_shotInterval);
        foreach (var listener in m_pressListeners) listener.OnPress();
    }

    public void Release()
    {
        isPressed = false;
        foreach (var listener in m_pressListeners) listener.OnRelease();
    }

    protected override void OnStart()
    {
        m_pressListeners = [.. Object.Components.OfType<IPressListener>()];
        m_shootListeners = [.. Object.Components.OfType<IShootListener>()];
    }

    protected override void OnUpdate()
    {
        if (!isPressed) return;
        m_shotElapsedTime += Time.Delta;
        if (m_shotElapsedTime < m_shotInterval) return;
        // What went beyond the interval is dropped: with frames of 0.04 seconds and an interval of
        // 0.1, a shot comes every 0.12 seconds.
        m_shotElapsedTime = 0;
        foreach (var listener in m_shootListeners) listener.OnShoot();
    }
}
