using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>The texts of the SDK's own controls, in English and Russian.</summary>
internal static class TextValues
{
    private static bool IsRussian => Localization.Language == "ru";

    public static string popupAdvice => IsRussian ? "Награда не будет начислена" : "Reward will not be charged";

    public static string popupClose => IsRussian ? "Ок" : "Ok";

    public static string popupContinue => IsRussian ? "Отмена" : "Cancel";
}
