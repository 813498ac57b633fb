/*
 * Composes one square picture by drawing in layers, each over the last: background, frame, the
 * item itself, then a column of round signs at the left edge. The badge is the first sign and the
 * buffs follow in the order given. Every sign goes through the same local method, which draws
 * disc, ring and symbol. A colour missing from the settings is passed on as null.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The picture that goes with a minted piece: 512 x 512, in the colours of its rarity.</summary>
public sealed class MintCard : IAuthoredRecord
{
    private const int SIZE = 512;
    private const float BUFF_SIZE = 80;
    private const float BUFF_GAP = 16;

    [Authored] private Sprite m_background = null!;
    [Authored] private Sprite m_frame = null!;
    [Authored(Meaning = "Behind each sign")] private Sprite m_iconsBackground = null!;
    [Authored(Meaning = "Round each sign")] private Sprite m_circleFrame = null!;
    [Authored(Meaning = "Says that it was minted")] private Sprite m_badge = null!;

    /// <param name="item">In the chosen colours.</param>
    public Picture Draw(Picture item, IEnumerable<Sprite> buffs, AvatarNftUIRaritySettings colors)
    {
        var card = new RenderTextureHelper(SIZE, SIZE).DrawTexture(m_background.Picture, colors.backgroundColor?.GetColor())
            .DrawTexture(m_frame.Picture, colors.frameColor?.GetColor()).DrawTexture(item);
        DrawSign(new Rect(16, 16, 110, 110), new Rect(35, 35, 72, 72), m_badge, colors.nftFrameColor);
        // The badge's circle ends at 16 + 110 = 126, and a gap of 16 gives 142. Each buff then
        // moves on by 96, so four start at 142, 238, 334 and 430; the fourth ends at 510, just
        // inside 512.
        var y = 142f;
        foreach (var buff in buffs)
        {
            // The symbol sits in the middle of its circle: (80 - 32) / 2 = 24 on each side, hence
            // 16 + 24 = 40.
            DrawSign(new Rect(16, y, BUFF_SIZE, BUFF_SIZE), new Rect(40, y + 24, 32, 32), buff, colors.buffFrameColor);
            y += BUFF_SIZE + BUFF_GAP;
        }
        return card.GetTexture2D();

        void DrawSign(Rect circle, Rect inside, Sprite sign, SerializableColor? frameColor) =>
            card.DrawInRect(m_iconsBackground.Picture, circle, colors.iconsBackgroundColor?.GetColor())
                .DrawInRect(m_circleFrame.Picture, circle, frameColor?.GetColor()).DrawInRect(sign.Picture, inside);
    }
}
