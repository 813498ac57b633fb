/*
 * Turns a large card by the finger or by a timeline and shifts the layers of its picture to give
 * depth. Both ways end in RotateCard, which takes an offset in shares of the screen, sets the
 * angles, changes the side if needed and moves the layers. m_isAnimationRotationOn decides who
 * leads: Init and the finger switch it off, EnableRotationByAnimation switches it on.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.Views;
using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>One card, large, to be turned with the finger. Left alone it sways by itself.</summary>
public sealed class CollectableItemView : Component
{
    [Authored] private BaseCardController m_cardController = null!;
    [Authored(Meaning = "How far the nearest layer of the picture shifts")] private float m_maxParallaxDistance = 2;
    [Authored(Meaning = "Degrees up and round for a finger's way across the whole screen")] private Vector2 m_rotationLimit = new(85, 40);
    [Authored] private TimelineHelper m_timelineHelper = null!;
    [Authored] private TimelinePlayer m_playableDirector = null!;
    [Authored(Meaning = "Moves rotationByAnimation")] private Timeline m_rotateAsset = null!;
    [Authored(Meaning = "What the timeline's value counts as the way of a finger")] private Vector2 m_animationRotationLimit = new(0.1f, 0);

    private bool m_isAnimationRotationOn;

    public TimelineHelper timelineHelper => m_timelineHelper;

    /// <summary>Written by the timeline.</summary>
    [Authored] public Vector2 rotationByAnimation { get; set; }

    public void Init(ItemModel item, Transform camera, bool showBack, bool showLevel)
    {
        m_isAnimationRotationOn = false;
        m_cardController.InitCard(item, camera, showBack, showLevel).Forget(this);
    }

    /// <param name="offset">The finger's way, in shares of the screen.</param>
    public void RotateCardByUser(Vector2 offset)
    {
        m_isAnimationRotationOn = false;
        RotateCard(offset);
    }

    public void EnableRotationByAnimation()
    {
        // Repeated calls leave the running timeline alone instead of starting it over.
        if (m_isAnimationRotationOn) return;
        m_isAnimationRotationOn = true;
        m_playableDirector.Asset = m_rotateAsset;
        m_playableDirector.Play();
    }

    protected override void OnUpdate()
    {
        // With the default limit of (0.1, 0), a timeline value of (1, 0) counts as a tenth of the
        // screen, which is 4 degrees of yaw.
        if (m_isAnimationRotationOn) RotateCard(rotationByAnimation * m_animationRotationLimit);
    }

    /// <summary>The timeline that opens it brings the card back.</summary>
    protected override void OnDisable() => m_timelineHelper.Transform.LocalScale = Vector3.Zero;

    private void RotateCard(Vector2 offset)
    {
        var (pitch, yaw) = (-offset.Y * m_rotationLimit.X, offset.X * m_rotationLimit.Y);
        m_cardController.cardHolder.Transform.EulerAngles = new Vector3(pitch, yaw, 0);
        var showsBack = m_cardController.NeedShowBackSide();
        // Asked after the angles are set and before the layers are moved, so that
        // currentParallaxList is read once the side is right.
        if (m_cardController.isShowingBackSide != showsBack) m_cardController.SwitchShowingSide(showsBack);

        // The shift grows with the angle as well as with the offset, so it is slight near the
        // middle. An offset of (0.5, 0) gives a yaw of 20, a share of 0.22 and a shift of about
        // 0.22; a layer of weight 0.5 moves 0.11.
        var share = new Vector2(MathF.Min(MathF.Abs(yaw) / 90, 1), MathF.Min(MathF.Abs(pitch) / 90, 1));
        var shift = offset * share * m_maxParallaxDistance;
        foreach (var layer in m_cardController.currentParallaxList) layer.parallaxObject?.LocalPosition = new Vector3(shift * layer.weight, 0);
    }
}
