/*
 * Applies a Fault's switches to one request. Run waits out the delay, which combines with the
 * other switches, then takes the first branch that fits, so refuse wins over forbid and both win
 * over cut. The refusing branches answer without calling next. Spoil lets next write its whole
 * reply into memory, damages that copy and has Send write it out, slowly if asked.
 */
namespace Quarry.Services;

/// <summary>Lets requests through to a server, or spoils them as its fault switches ask.</summary>
internal static class FaultyReplies
{
    public static async Task Run(HttpContext context, IServer server, Fault fault, RequestDelegate next)
    {
        if (fault.Delay > TimeSpan.Zero) await Task.Delay(fault.Delay, context.RequestAborted);
        if (fault.Refuse || (fault.RefuseReads && HttpMethods.IsGet(context.Request.Method)))
        {
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        }
        else if (fault.Forbid)
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
        }
        else if (fault.Answer != null)
        {
            await server.ReplyRefusal(context, fault.Answer);
        }
        else if (fault.Maintenance)
        {
            await server.ReplyMaintenance(context);
        }
        else if (fault.Cut || fault.WrongSize || fault.BytesPerSecond > 0)
        {
            await Spoil(context, fault, next);
        }
        else
        {
            await next(context);
        }
    }

    private static async Task Spoil(HttpContext context, Fault fault, RequestDelegate next)
    {
        // The real stream is set aside while next writes, because the length must be known before
        // the first byte goes out. It has to be back in place before Send.
        var wire = context.Response.Body;
        using var reply = new MemoryStream();
        context.Response.Body = reply;
        await next(context);
        context.Response.Body = wire;
        var body = reply.ToArray();
        if (fault.WrongSize) body = body[..Math.Max(0, body.Length - 3)];
        // Announces the length after shortening but before cutting: of 10 bytes, wrong-size
        // announces and sends 7, while cut announces 10 and sends 5. A cut empty reply announces
        // 1, so that something is still missing.
        if (body.Length > 0 || fault.Cut) context.Response.ContentLength = Math.Max(body.Length, 1);
        await Send(context, fault.Cut ? body[..(body.Length / 2)] : body, fault.BytesPerSecond);
        if (fault.Cut)
        {
            await context.Response.Body.FlushAsync();
            // Gives the client time to read the first half: aborting the connection throws away what wasn't read yet.
            await Task.Delay(100);
            context.Abort();
        }
    }

    private static async Task Send(HttpContext context, byte[] body, int bytesPerSecond)
    {
        // Twenty parts a second: 1000 bytes per second become 50 bytes every 50 ms. Below 20 a
        // part stays at one byte, since a step of 0 would never end the loop.
        var part = bytesPerSecond > 0 ? Math.Max(1, bytesPerSecond / 20) : Math.Max(1, body.Length);
        for (var at = 0; at < body.Length; at += part)
        {
            await context.Response.Body.WriteAsync(body.AsMemory(at, Math.Min(part, body.Length - at)), context.RequestAborted);
            if (bytesPerSecond <= 0) continue;
            await context.Response.Body.FlushAsync(context.RequestAborted);
            await Task.Delay(50, context.RequestAborted);
        }
    }
}
