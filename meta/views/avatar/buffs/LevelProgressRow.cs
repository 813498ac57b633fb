using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>A number between the texts that say what it counts.</summary>
public sealed record ComplexValueData(string m_value, string m_prefixLocale = "", string m_postfixLocale = "")
{
    public string Write()
    {
        var texts = ServiceLocator.Get<ILocalizationService>();
        return Get(m_prefixLocale) + m_value + Get(m_postfixLocale);

        string Get(string key) => key.Length == 0 ? "" : texts.GetStringById(key);
    }
}

/// <summary>One bonus of an item: its sign, what it gives now, and what it would give.</summary>
public sealed class LevelProgressRow : Component
{
    [Authored] private AddressableIconView m_icon = null!;
    [Authored] private Label m_leftValue = null!;
    [Authored] private Label? m_rightValue;

    public void Init(string iconPath) => m_icon.Init(iconPath, ServiceLocator.Get<IFetchService>());

    public void SetLeftValue(ComplexValueData data) => m_leftValue.Text = data.Write();

    public void SetRightValue(ComplexValueData data) => m_rightValue?.Text = data.Write();
}
