namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Stands between the player model and the views of one area.</summary>
public abstract class ViewModel(IModel model)
{
    public IModel model { get; } = model;
}
