namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Tells the player that a call failed.</summary>
public interface IErrorHandlingService
{
    void ShowErrorCommandPopup(BaseMetaCommand? command);
}
