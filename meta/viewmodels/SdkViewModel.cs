namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Moments of the start-up, for views that are there before the view models are.</summary>
public static class SdkViewModel
{
    public static event Action<AVMetaErrorType>? onInitialisationError;

    public static event Action? onInitialisationSuccess;

    /// <summary>From now on texts can be looked up.</summary>
    public static event Action? onLocalisationServiceRegistered;

    internal static void RaiseInitialisationError(AVMetaErrorType type) => onInitialisationError?.Invoke(type);

    internal static void RaiseInitialisationSuccess() => onInitialisationSuccess?.Invoke();

    internal static void RaiseLocalisationServiceRegistered() => onLocalisationServiceRegistered?.Invoke();
}
