using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using static Ambervale.AdNetworkSDK.Player.AdParts;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Asks the player whether he really wants to leave before he has earned the reward.</summary>
internal static class RewardWarning
{
    /// <returns>The question. The caller destroys it when it gets the answer.</returns>
    public static SceneObject Show(SceneObject parent, bool isPortrait, Action leave, Action stay)
    {
        var popup = Add("ad_popup_container", parent, Vector2.Zero, Vector2.One);
        popup.AddComponent<Image>().Color = Color.Black.WithAlpha(0.4f);
        // Takes the touches that would else reach the film, and with it the advertiser's page.
        popup.AddComponent<Button>();
        var margin = isPortrait ? 0.2f : 0.25f;
        var room = Add("ad_popup_size_container", popup, new(0.1f, margin), new(0.9f, 1 - margin));
        var panel = Add("ad_popup_background_container", room, new(0.5f), new(0.5f));
        SetSprite(panel.AddComponent<Image>(), SpriteType.POPUP_BACKGROUND);
        Fit(panel, AspectMode.FitInParent, 1.64f);
        AddText(TextValues.popupAdvice, panel, new(0.1f, 0.3f), new(0.9f, 0.5f), 300);
        AddChoice("popup_close", panel, new(0, 0), new(0.49f, 0.21f), TextValues.popupClose, leave);
        AddChoice("popup_continue", panel, new(0.51f, 0), new(1, 0.21f), TextValues.popupContinue, stay);
        return popup;
    }

    private static void AddChoice(string name, SceneObject panel, Vector2 anchorMin, Vector2 anchorMax, string text, Action chosen)
    {
        var choice = Add(name, panel, anchorMin, anchorMax);
        choice.AddComponent<HitArea>();
        Listen(choice, chosen);
        AddText(text, choice, new(0.1f, 0.25f), new(0.9f, 0.75f), 110);
    }
}
