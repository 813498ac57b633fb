using Ambervale.Lodestar.Services;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>How long a name may be, for every field in which the player writes one.</summary>
internal sealed class NameRules(IConfigService configs)
{
    private ProfileConstantsConfig Limits =>
        configs.GetConfig<ProfileConstantsConfig>(ConfigsNames.PROFILE_CONSTANTS) ?? new() { minNameLenght = 1, maxNameLenght = 16 };

    public bool IsLongEnough(string name) => name.Length >= Limits.minNameLenght;

    public bool IsRight(string name) => IsLongEnough(name) && name.Length <= Limits.maxNameLenght;

    public void Limit(TextField input) => input.CharacterLimit = Limits.maxNameLenght;
}
