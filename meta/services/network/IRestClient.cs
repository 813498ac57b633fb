
namespace Ambervale.Lodestar.Services.Network;

public interface IRestClient
{
    /// <summary>Sends the command once. However it ends, the outcome is in the command.</summary>
    Task ExecuteCommand(BaseMetaCommand _command, IUpdatableModel _model, CancellationToken _token);

    /// <summary>For tests by hand: as if the net were gone, and back.</summary>
    void SwitchFakeNoInternetConnection();
}
