/*
 * Turns a reply or an error into the flags, message and updates of a command. ResponseFactory lets
 * the command read its data, then reads the envelope around it for the shared fields.
 * ConfigResponseFactory leaves it all to the command, as a config file has no envelope.
 */
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>Writes the outcome of an exchange into its command.</summary>
public interface IResponseFactory
{
    void CreateSuccessResponse(BaseMetaCommand command, JToken reply);

    void CreateErrorResponse(BaseMetaCommand command, string error);
}

public sealed class ResponseFactory : IResponseFactory
{
    public void CreateSuccessResponse(BaseMetaCommand command, JToken reply)
    {
        // An exception from reading or from ApplyUpdates ends as an error response, which
        // overwrites flags already set.
        try
        {
            command.ApplyResponse(reply);
            // Without a readable envelope, what ApplyResponse set stands and no updates are
            // applied.
            if (JsonStaticProxy.GetObjectFromJContainer<MetaResponse<JToken>>(reply) is not { } envelope) return;
            command.errorMessage = envelope.error ?? command.errorMessage;
            // True also when the answer's data can't be read, since the server has carried the command out.
            command.restSuccess = envelope.success && command.commandProcessSuccess;
            command.serverTime = envelope.serverTime;
            command.errorStatus = envelope.status;
            if (envelope.success) command.ApplyUpdates(envelope.updates);
        }
        catch (Exception e)
        {
            CreateErrorResponse(command, e.Message);
        }
    }

    public void CreateErrorResponse(BaseMetaCommand command, string error)
    {
        command.errorMessage = error;
        command.restSuccess = false;
        command.commandProcessSuccess = false;
        // Clears a status left by an earlier answer to the same command.
        command.errorStatus = null;
    }
}

/// <summary>For config files, which come as they are.</summary>
public sealed class ConfigResponseFactory : IResponseFactory
{
    public void CreateSuccessResponse(BaseMetaCommand command, JToken reply) => command.ApplyResponse(reply);

    public void CreateErrorResponse(BaseMetaCommand command, string error)
    {
        command.errorMessage = error;
        command.restSuccess = false;
        command.commandProcessSuccess = false;
    }
}

/// <summary>
/// The factories hold no state, so commands can share one instance of each.
/// </summary>
public static class StaticResponseFactory
{
    public static readonly IResponseFactory m_configFactory = new ConfigResponseFactory();
    public static readonly IResponseFactory m_defaultFactory = new ResponseFactory();
}
