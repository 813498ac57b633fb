/*
 * Fetches texts over HTTP with a limited number of attempts, behind one interface with a plain and
 * a packed variant. Both read timeout and attempt count from ConnectionSettings at each request,
 * so changes there take effect at once. They report failure differently: NetworkDataLoader returns
 * a Request with an empty text and the collected errors, while GZipLoader gives a faulted task.
 * Callers have to handle both.
 */
using System.IO.Compression;
using System.Text;
using Game.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Net;

namespace Game.Model
{
    /// <summary>What a loader got: a text, or what went wrong on the way. Both, when a later attempt worked.</summary>
    public sealed record Request(string m_json, string m_error);
}

namespace Network
{
    public interface IDataLoader
    {
        Task<Request> Get(string url);

        Task<Request> Post(string url, string body);
    }

    /// <summary>Fetches plain texts.</summary>
    public sealed class NetworkDataLoader : IDataLoader
    {
        private static readonly Dictionary<string, string> s_headers = new() { ["Content-Type"] = "application/json" };

        public Task<Request> Get(string url) => Run(() => Http.Get(url, ConnectionSettings.timeoutSeconds));

        public Task<Request> Post(string url, string body) => Run(() => Http.Post(url, body, ConnectionSettings.timeoutSeconds, s_headers));

        /// <summary>
        /// Sends again at once after a failure, without a pause. If attempt 1 fails and attempt 2
        /// works, the result has the text and also the message of attempt 1; if all fail, the text
        /// is empty.
        /// </summary>
        private static async Task<Request> Run(Func<Task<HttpReply>> send)
        {
            var errors = new StringBuilder();
            for (var attempt = 1; attempt <= ConnectionSettings.m_AttemptsConnection; attempt++)
            {
                var reply = await send();
                if (reply.IsSuccess) return new Request(reply.Text, errors.ToString());
                errors.Append($"attempt: {attempt} networkDataLoader: {reply.Error}");
            }
            return new Request("", errors.ToString());
        }
    }

    /// <summary>Fetches packed texts, holding the calling thread meanwhile.</summary>
    public sealed class GZipLoader : IDataLoader
    {
        /// <summary>
        /// The work is done before the task is returned, so awaiting it doesn't free the calling
        /// thread. Exceptions are put into the task and surface at the await, as with an
        /// asynchronous loader.
        /// </summary>
        public Task<Request> Get(string url)
        {
            try
            {
                return Task.FromResult(new Request(GetJson(url), ""));
            }
            catch (Exception e)
            {
                return Task.FromException<Request>(e);
            }
        }

        public Task<Request> Post(string url, string body) => throw new NotImplementedException("Packed texts are only fetched.");

        private static string GetJson(string url)
        {
            // Reported as it is only when the attempt count is zero or less; otherwise the last
            // reply's error takes its place.
            var error = "Gzip error from url: " + url;
            for (var attempt = 0; attempt < ConnectionSettings.m_AttemptsConnection; attempt++)
            {
                var reply = Http.GetBlocking(url, ConnectionSettings.timeoutSeconds);
                // Only failed replies are tried again. A body that can't be unpacked or parsed
                // throws out of the loop at once. The text is indented anew, so its length can
                // differ from what was sent.
                if (reply.IsSuccess) return JToken.Parse(Unpack(reply.Body)).ToString(Formatting.Indented);
                error = reply.Error;
            }
            throw new HttpRequestException(error);
        }

        private static string Unpack(byte[] body)
        {
            // Some hosts declare the packing, and then the body has been unpacked on its way.
            if (body is not [0x1f, 0x8b, ..]) return Encoding.UTF8.GetString(body);
            using var reader = new StreamReader(new GZipStream(new MemoryStream(body), CompressionMode.Decompress));
            return reader.ReadToEnd();
        }
    }
}
