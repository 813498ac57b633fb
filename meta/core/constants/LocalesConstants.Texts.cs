/*
 * Carries the built-in texts in four languages, used until remote configs take over. A lookup
 * takes two steps: LocalSettingsConfig.links turns a language name into a config name, and
 * LocalLocaleConfigs turns that into its texts. "Russian" leads to "localesRu", where
 * "ui_banner_loadingLabel" is "Загрузка". The four tables hold the same 19 keys, so add a new key
 * to all of them. A new language needs both a link and a table under the same name. Languages
 * without a link, and keys outside the 19, have no entry here, so readers need a fallback.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>What the hub says before it has any config: the first error screen must be readable.</summary>
public static partial class LocalesConstants
{
    /// <summary>System language to the name of its texts.</summary>
    public static readonly LocalizationSettingsConfig LocalSettingsConfig = new()
    {
        links = new() { ["English"] = "localesEn", ["Russian"] = "localesRu", ["Spanish"] = "localesEs", ["Portuguese"] = "localesPt" },
    };

    /// <summary>By the name of the config that replaces them.</summary>
    public static readonly IReadOnlyDictionary<string, LocaleConfig> LocalLocaleConfigs = new Dictionary<string, LocaleConfig>
    {
        ["localesEn"] = Create(new()
        {
            ["ui_banner_loadingLabel"] = "Loading",
            ["ui_banner_errorLabel"] = "Login error! Please log in again or contact support.",
            ["ui_supportForm_label"] = "Login Error!",
            ["ui_supportForm_info"] = "An error occurred when trying to log into your account! "
                + "Please provide an e-mail address so that tech support can contact you.",
            ["ui_supportForm_emailLabel"] = "Enter e-mail",
            ["ui_supportForm_emailError"] = "Invalid e-mail",
            ["ui_supportForm_commentLabel"] = "Comment",
            ["ui_supportForm_commentPlaceholder"] = "Optional field. Add a comment",
            ["ui_supportForm_sendButton"] = "Send",
            ["ui_supportForm_sendErrorInfo"] = "Sorry, something went wrong! Please try again or contact us directly by "
                + ModelConstants.DEFAULT_SUPPORT_MAIL,
            ["ui_supportForm_sendSuccessInfo"] = "Thank you for the information! We will look into your issue and get back to you shortly!",
            ["ui_common_okButton"] = "Ok",
            ["ui_successMessage_header"] = "Success",
            ["ui_successMessage_message"] = "Congratulations, the request was completed successfully",
            ["errors_connectionProblems_label"] = "No connection",
            ["errors_serverError_label"] = "Something went wrong...",
            ["errors_maintenance_label"] = "Technical works",
            ["errors_maintenance_text"] = "Technical works. Availability will be restored shortly.",
            ["ui_support_button_label"] = "Help Desk",
        }),
        ["localesRu"] = Create(new()
        {
            ["ui_banner_loadingLabel"] = "Загрузка",
            ["ui_banner_errorLabel"] = "Ошибка входа! Перезайдите или обратитесь в поддержку",
            ["ui_supportForm_label"] = "Ошибка входа!",
            ["ui_supportForm_info"] = "Произошла ошибка при попытке входа в учетную запись! "
                + "Пожалуйста, укажите e-mail, по которому с Вами свяжется техподдержка.",
            ["ui_supportForm_emailLabel"] = "Введите e-mail",
            ["ui_supportForm_emailError"] = "Неверный e-mail",
            ["ui_supportForm_commentLabel"] = "Комментарий",
            ["ui_supportForm_commentPlaceholder"] = "Необязательное поле. Добавьте комментарий",
            ["ui_supportForm_sendButton"] = "Отправить",
            ["ui_supportForm_sendErrorInfo"] = "Извините, что-то пошло не так! Пожалуйста, повторите попытку еще раз "
                + "или свяжитесь с нами напрямую по почте " + ModelConstants.DEFAULT_SUPPORT_MAIL,
            ["ui_supportForm_sendSuccessInfo"] = "Спасибо за информацию! Мы изучим ваш вопрос и свяжемся с вами в ближайшее время!",
            ["ui_common_okButton"] = "Ок",
            ["ui_successMessage_header"] = "Успех",
            ["ui_successMessage_message"] = "Поздравляю, запрос успешно выполнен",
            ["errors_connectionProblems_label"] = "Нет связи",
            ["errors_serverError_label"] = "Что-то пошло не так..",
            ["errors_maintenance_label"] = "Технические работы",
            ["errors_maintenance_text"] = "Технические работы. В скором времени работоспособность восстановится.",
            ["ui_support_button_label"] = "Служба поддержки",
        }),
        ["localesEs"] = Create(new()
        {
            ["ui_banner_loadingLabel"] = "Descarga",
            ["ui_banner_errorLabel"] = "¡Error de inicio de sesión! Vuelva a entrar o contacte al soporte técnico",
            ["ui_supportForm_label"] = "¡Error de inicio de sesión!",
            ["ui_supportForm_info"] = "Por favor, indique el email para que el soporte técnico pueda contactarle.",
            ["ui_supportForm_emailLabel"] = "Introduzca el e-mail",
            ["ui_supportForm_emailError"] = "E-mail inválido",
            ["ui_supportForm_commentLabel"] = "Comentario",
            ["ui_supportForm_commentPlaceholder"] = "Campo opcional. Añadir un comentario",
            ["ui_supportForm_sendButton"] = "Enviar",
            ["ui_supportForm_sendErrorInfo"] = "Por favor, intente nuevamente o contáctenos directamente en el correo "
                + ModelConstants.DEFAULT_SUPPORT_MAIL,
            ["ui_supportForm_sendSuccessInfo"] =
                "¡Gracias por la información! Examinaremos su consulta y nos pondremos en contacto con usted lo antes posible!",
            ["ui_common_okButton"] = "Ok",
            ["ui_successMessage_header"] = "Éxito",
            ["ui_successMessage_message"] = "Felicitaciones, la solicitud se completó con éxito",
            ["errors_connectionProblems_label"] = "Sin conexión",
            ["errors_serverError_label"] = "Algo salió mal...",
            ["errors_maintenance_label"] = "Trabajos técnicos",
            ["errors_maintenance_text"] = "Trabajos técnicos. El funcionamiento se restablecerá en breve.",
            ["ui_support_button_label"] = "Mesa de ayuda",
        }),
        ["localesPt"] = Create(new()
        {
            ["ui_banner_loadingLabel"] = "Download",
            ["ui_banner_errorLabel"] = "Erro de login! Tente novamente ou entre em contato com o suporte.",
            ["ui_supportForm_label"] = "Erro de login!",
            ["ui_supportForm_info"] = "Ocorreu um erro ao tentar acessar a conta! "
                + "Por favor, informe o e-mail para que o suporte técnico possa entrar em contato.",
            ["ui_supportForm_emailLabel"] = "Insira o e-mail",
            ["ui_supportForm_emailError"] = "E-mail inválido",
            ["ui_supportForm_commentLabel"] = "Comentário",
            ["ui_supportForm_commentPlaceholder"] = "Campo opcional. Adicione um comentário",
            ["ui_supportForm_sendButton"] = "Enviar",
            ["ui_supportForm_sendErrorInfo"] = "Desculpe, algo deu errado! Por favor, tente novamente "
                + "ou entre em contato conosco diretamente pelo " + ModelConstants.DEFAULT_SUPPORT_MAIL,
            ["ui_supportForm_sendSuccessInfo"] = "Obrigado pela informação! Vamos analisar sua questão e entraremos em contato em breve!",
            ["ui_common_okButton"] = "Ok",
            ["ui_successMessage_header"] = "Sucesso",
            ["ui_successMessage_message"] = "Parabéns, a solicitação foi concluída com sucesso",
            ["errors_connectionProblems_label"] = "Sem conexão",
            ["errors_serverError_label"] = "Algo deu errado...",
            ["errors_maintenance_label"] = "Trabalhos técnicos",
            ["errors_maintenance_text"] = "Trabalhos técnicos. O desempenho será restaurado em breve.",
            ["ui_support_button_label"] = "Suporte técnico",
        }),
    };

    /// <summary>
    /// Wraps one language's table in the config type, so built-in texts have the same shape as
    /// loaded ones. The concrete Dictionary parameter is what lets the callers write a bare new();
    /// an interface type here would stop them compiling. The tables use indexer initialisers, so a
    /// key written twice does not throw: the later text silently replaces the earlier. The calls
    /// run while the class's static fields are initialised, so an exception here would surface as a
    /// TypeInitializationException at the first use of either field. Reading only the string
    /// constants does not trigger that work.
    /// </summary>
    private static LocaleConfig Create(Dictionary<string, string> texts) => new() { locales = texts };
}
