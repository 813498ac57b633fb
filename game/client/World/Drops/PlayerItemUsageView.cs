/*
 * Plays the sound of a food item when it is used and floats the item's icon over the player's head
 * for a moment. UseItem starts both and stamps the time; OnLateUpdate then moves the icon until
 * that time is up and switches it off. The sound bank is asked for on creation and released on
 * destruction.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Items;

/// <summary>Lets the use of an item be heard and seen.</summary>
public interface IPlayerItemUsageView
{
    void UseItem(IItem item);
}

/// <summary>What he eats is heard, and floats above his head for a moment.</summary>
public sealed class PlayerItemUsageView : KeelBehaviour, IPlayerItemUsageView
{
    private const string BANK = "Items";
    private const float SHOWN_SECONDS = 1.1f;

    private static readonly Vector3 s_aboveHead = new(0, 2.3f, 0);

    [Authored(Meaning = "Left out: he is only heard")] private AsyncSpriteRenderer? m_icon;

    /// <summary>
    /// Before the first use the elapsed time is huge, so an icon left switched on is hidden in the
    /// first late update.
    /// </summary>
    private double m_shownSince = double.MinValue;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void UseItem(IItem item)
    {
        if (item.config is FoodItemConfig { useSoundEvent: { Length: > 0 } sound }) audioSystem.PlayOneShot(sound, Transform.Position);
        if (m_icon == null) return;
        m_shownSince = Time.Now;
        m_icon.Object.SetActive(true);
        m_icon.SetSpriteAsync(item.config.icon).Forget(this);
    }

    protected override void OnCreated() => audioSystem.TryLoadBank(BANK, silentValidation: true).Forget(this);

    protected override void OnLateUpdate()
    {
        if (m_icon is not { Object.ActiveSelf: true }) return;
        // Share of the showing time that has gone by: 0.55 s of 1.1 s gives 0.5.
        var passed = (float)(Time.Now - m_shownSince) / SHOWN_SECONDS;
        if (passed is < 0 or >= 1)
        {
            m_icon.UnloadSprite();
            m_icon.Object.SetActive(false);
            return;
        }
        var icon = m_icon.Transform;
        var eye = cameraProvider.currentCamera.Transform;
        // Shown beside the number that says what the item did.
        icon.Position = playerView.pos + s_aboveHead + Vector3.UnitY * passed * 0.4f - eye.Right * 0.9f;
        icon.Rotation = eye.Rotation;
        // Grows to full size in the first sixth and shrinks over the last quarter: 0.1 gives 0.6,
        // 0.5 gives 1, 0.9 gives 0.4.
        icon.LocalScale = new Vector3(Math.Min(Math.Min(passed * 6, (1 - passed) * 4), 1));
    }

    protected override void OnDestroy() => audioSystem?.ReleaseBank(BANK);
}
