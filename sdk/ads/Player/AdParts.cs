/*
 * Builds the objects from which VideoAdView and RewardWarning put their controls together. Add
 * makes the object with its rectangle, and AddIcon and AddText hang a picture or a label on one.
 * Listen and Fit then give touch or proportions to an object that exists already.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Creates the controls that lie over an advertisement. Rectangles are given as shares of the parent's size.</summary>
internal static class AdParts
{
    public static SceneObject Add(string name, SceneObject parent, Vector2 anchorMin, Vector2 anchorMax)
    {
        // With no size offset the anchors alone decide the size, so equal anchors on an axis leave
        // it zero there until Fit gives it a measure.
        var rect = new RectTransform { AnchorMin = anchorMin, AnchorMax = anchorMax, SizeOffset = Vector2.Zero };
        return new SceneObject(name, parent.Transform, rect);
    }

    public static Image AddIcon(string name, SceneObject parent, SpriteType sprite)
    {
        // Covers the whole parent; a caller who wants another place changes the anchors
        // afterwards, as is done for the logo.
        var image = Add(name, parent, Vector2.Zero, Vector2.One).AddComponent<Image>();
        SetSprite(image, sprite);
        return image;
    }

    public static void SetSprite(Image image, SpriteType sprite) => (image.Sprite, image.KeepsAspect) = (SpritePicker.PickResource(sprite), true);

    public static Label AddText(string text, SceneObject parent, Vector2 anchorMin, Vector2 anchorMax, float size)
    {
        var label = Add(parent.Name + "Text", parent, anchorMin, anchorMax).AddComponent<Label>();
        // Advertisers write some of these texts, so no formatting marks in them count.
        (label.HasMarks, label.Text, label.Color) = (false, text, Color.White);
        label.Font = FontPicker.PickResource(FontType.MAIN_FONT);
        (label.Size, label.SmallestSize, label.Overflow) = (size, 5, TextOverflow.Shrink);
        (label.Align, label.Wraps) = (Alignment.Center, false);
        return label;
    }

    public static void Listen(SceneObject button, Action clicked) => button.AddComponent<Button>().Clicked.Add(clicked);

    public static void Fit(SceneObject what, AspectMode mode, float ratio)
    {
        var fitter = what.AddComponent<AspectFitter>();
        (fitter.Mode, fitter.Ratio) = (mode, ratio);
    }
}
