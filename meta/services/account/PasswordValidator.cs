/*
 * Judges a password by two separate questions, its length and its strength, against limits in
 * shared fields that start with defaults and are replaced whenever the configs report themselves
 * loaded.
 */
using System.Text.RegularExpressions;
using R3;

namespace Ambervale.Lodestar.Services;

public interface IPasswordValidator
{
    /// <param name="_error">A text key, when the password won't do.</param>
    bool ValidatePassword(string _password, out string? _error);

    bool IsPasswordStrong(string _password);
}

/// <summary>What passwords have to be like. The configs may say otherwise once they are there.</summary>
public sealed class PasswordValidator : IPasswordValidator
{
    /// <summary>
    /// The defaults answer separately: Abc123 has a fitting length of 6, yet isn't strong.
    /// </summary>
    private string m_strongPasswordPattern = @"^(?=.*[\W_])(?=.*\d)(?=.*[a-z])(?=.*[A-Z]).{8,}$";
    private int m_minPasswordLenght = 6;
    private int m_maxPasswordLenght = 16;

    public PasswordValidator(IConfigService configService) => configService.isAllConfigsLoaded.Where(isLoaded => isLoaded).Subscribe(_ =>
    {
        if (configService.GetConfig<ProfileConstantsConfig>(ConfigsNames.PROFILE_CONSTANTS) is not { } constants) return;
        // A config without a pattern keeps the current one, while both lengths are taken as they
        // come.
        m_strongPasswordPattern = constants.strongPasswordPattern ?? m_strongPasswordPattern;
        m_minPasswordLenght = constants.minPasswordLenght;
        m_maxPasswordLenght = constants.maxPasswordLenght;
    });

    public bool ValidatePassword(string _password, out string? _error)
    {
        var isValid = _password.Length >= m_minPasswordLenght && _password.Length <= m_maxPasswordLenght;
        _error = isValid ? null : "errors_wrongPasswordLength";
        return isValid;
    }

    /// <summary>
    /// Matching that runs past a second throws RegexMatchTimeoutException instead of giving false.
    /// </summary>
    public bool IsPasswordStrong(string _password) => Regex.IsMatch(_password, m_strongPasswordPattern, RegexOptions.None, TimeSpan.FromSeconds(1));
}
