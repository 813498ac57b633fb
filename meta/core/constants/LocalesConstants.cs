/*
 * Holds the text keys that code uses by name and builds the keys for error screens.
 * GetErrorLabelLocaleByType and GetErrorTextLocaleByType share GetErrorName, which turns an error
 * type into the middle part of the key. The results are keys, not readable texts; they still have
 * to be looked up in a locale table. Some of these keys are also in the built-in tables of this
 * class, and the others depend on loaded configs.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.Constants;

/// <summary>Keys of the texts that code asks for.</summary>
public static partial class LocalesConstants
{
    /// <summary>
    /// Its name, "English", is also a key of LocalSettingsConfig.links, so the default language has
    /// built-in texts. A different default should be a language linked there too.
    /// </summary>
    public const SystemLanguage DEFAULT_LANGUAGE = SystemLanguage.English;
    public const string ERROR_PASSWORDS_NOT_THE_SAME = "errors_passwdNotTheSame";
    public const string ERROR_WRONG_PASSWORD_LENGTH = "errors_wrongPasswordLength";
    public const string ERROR_INCORRECT_EMAIL = "errors_incorrectEmail";
    /// <summary>
    /// From here to UI_COMMON_OK_BUTTON the keys exist in the four built-in tables, so the loading
    /// banner and support form can be shown before any config arrives. Renaming one means renaming
    /// it in those tables as well.
    /// </summary>
    public const string UI_SUPPORT_FORM_EMAIL_ERROR = "ui_supportForm_emailError";
    public const string UI_SUPPORT_FORM_SEND_ERROR_INFO = "ui_supportForm_sendErrorInfo";
    public const string UI_SUPPORT_FORM_SEND_SUCCESS_INFO = "ui_supportForm_sendSuccessInfo";
    public const string UI_BANNER_LOADING_LABEL = "ui_banner_loadingLabel";
    public const string UI_BANNER_ERROR_LABEL = "ui_banner_errorLabel";
    public const string UI_SUPPORT_FORM_LABEL = "ui_supportForm_label";
    public const string UI_SUPPORT_FORM_INFO = "ui_supportForm_info";
    public const string UI_SUPPORT_FORM_EMAIL_LABEL = "ui_supportForm_emailLabel";
    public const string UI_SUPPORT_FORM_COMMENT_LABEL = "ui_supportForm_commentLabel";
    public const string UI_SUPPORT_FORM_COMMENT_PLACEHOLDER = "ui_supportForm_commentPlaceholder";
    public const string UI_SUPPORT_FORM_SEND_BUTTON = "ui_supportForm_sendButton";
    public const string UI_COMMON_OK_BUTTON = "ui_common_okButton";
    /// <summary>
    /// From here to UI_COMMON_ENTER_PASSWD the keys have no built-in text, so screens that use them
    /// need loaded locales.
    /// </summary>
    public const string UI_COMMON_BACK_BUTTON = "ui_common_backButton";
    public const string UI_COMMON_ATTENTION_LABEL = "ui_common_attentionLabel";
    public const string UI_LOGIN_POPUP_INFO = "ui_loginPopup_info";
    public const string UI_LOGIN_COMMON_REGISTRATION = "ui_loginCommon_registration";
    public const string UI_REGISTRATION_POPUP_INFO = "ui_registrationPopup_info";
    public const string UI_LOGOUT_POPUP_INFO = "ui_logoutPopup_info";
    public const string UI_REGISTRATION_OFFER_POPUP_INFO = "ui_registrationOfferPopup_info";
    public const string UI_CONFIRM_CODE_POPUP_MESSAGE = "ui_confirmCodePopup_message";
    public const string UI_COMMON_SEC_SUFFIX = "ui_common_secSuffix";
    public const string UI_CONFIRM_CODE_POPUP_SEND_AGAIN_TIMER_PREFIX = "ui_confirmCodePopup_sendAgainTimerPrefix";
    public const string UI_COMMON_ENTER_PASSWD = "ui_common_enterPasswd";
    public const string UI_SUCCESS_MESSAGE_HEADER = "ui_successMessage_header";
    public const string UI_SUCCESS_MESSAGE_MESSAGE = "ui_successMessage_message";
    /// <summary>
    /// Equals what GetErrorLabelLocaleByType returns for SERVER_ERROR; the two maintenance keys
    /// below likewise equal the computed label and text for MAINTENANCE. Keep the constants and the
    /// pattern in step.
    /// </summary>
    public const string ERROR_SERVER_ERROR_LABEL = "errors_serverError_label";
    public const string ERRORS_MAINTENANCE_LABEL = "errors_maintenance_label";
    public const string ERRORS_MAINTENANCE_TEXT = "errors_maintenance_text";
    public const string SUPPORT_BUTTON_LABEL = "ui_support_button_label";
    /// <summary>
    /// The time unit keys have no built-in text either, so durations can be worded only once
    /// locales are loaded.
    /// </summary>
    public const string MIN_LOCALE_ID = "ui_time_min";
    public const string HOUR_LOCALE_ID = "ui_time_hour";
    public const string DAYS_LOCALE_ID = "ui_time_days";
    public const string MONTH_LOCALE_ID = "ui_time_month";
    public const string YEAR_LOCALE_ID = "ui_time_year";
    public const string UI_RARITY_LABEL = "ui_rarity";

    /// <summary>
    /// CONNECTION_PROBLEMS gives "errors_connectionProblems_label", which the built-in tables
    /// contain. A type without its own arm gives "errors_unknown_label".
    /// </summary>
    public static string GetErrorLabelLocaleByType(ErrorType type) => $"errors_{GetErrorName(type)}_label";

    /// <summary>
    /// Of the keys this can build, the built-in tables contain only "errors_maintenance_text"; the
    /// other error types have their text in loaded locales alone.
    /// </summary>
    public static string GetErrorTextLocaleByType(ErrorType type) => $"errors_{GetErrorName(type)}_text";

    /// <summary>
    /// The names are written out because they are part of the locale keys and do not follow the
    /// enum: DOCUMENT_WAS_DELETED becomes "account_was_deleted", giving
    /// "errors_account_was_deleted_label". Changing a name here requires the same change in the
    /// locale tables. The last arm catches new error types, so they show the unknown error instead
    /// of throwing.
    /// </summary>
    private static string GetErrorName(ErrorType type) => type switch
    {
        ErrorType.SERVER_ERROR => "serverError",
        ErrorType.CONNECTION_PROBLEMS => "connectionProblems",
        ErrorType.VERSION_MISMATCH => "versionMismatch",
        ErrorType.MAINTENANCE => "maintenance",
        ErrorType.DOCUMENT_WAS_DELETED => "account_was_deleted",
        _ => "unknown",
    };
}
