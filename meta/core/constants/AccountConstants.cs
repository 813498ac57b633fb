namespace Ambervale.Lodestar.Constants;

/// <summary>What a player can log in with.</summary>
public static class TokenTypes
{
    public const string MAIN_TOKEN = "mainToken";
    public const string AUTH_CODE_TOKEN = "autorizationCode";
    public const string INVITE_TOKEN = "invite";
}

/// <summary>Links that open the hub, and what is filled in when a game is opened from it.</summary>
public static class DeeplinkConstants
{
    public const string META_PARAM_KEY = "deep_link_sub1";
    public const string LOGIN_PARAM_KEY = "deep_link_sub2";
    public const string LOGIN_TYPE_PARAM_KEY = "deep_link_sub3";
    public const string META_PARAM_VALUE = "av_meta";
    public const string LOGIN_TYPE_PARAM_TEMPLATE = "*AV_META_AUTH_TYPE*";
    public const string LINK_TOKEN_TEMPLATE = "*AV_META_USER*";
    public const string CAMPAIGN_PARAM_TEMPLATE = "*AV_META_HOST*";
}
