namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Any title with any text.</summary>
public sealed class CustomeMessagePopup : BasePopupView
{
    public void Init(string titleKey, string textKey) => BaseInit(titleKey, textKey);
}
