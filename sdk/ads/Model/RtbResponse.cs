using Ambervale.AdNetworkSDK.Player;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine.Net;

namespace Ambervale.AdNetworkSDK.Model;

/// <summary>The ad server's answer to a request: bids for the place. Only the first bid counts.</summary>
public sealed class RtbResponse : IResponseCreator<RtbResponse>
{
    /// <summary>The id of the request that this answers.</summary>
    public string id = "";

    public string bidid = "";
    public List<Seatbid> seatbid = [];

    public static RtbResponse CreateResponse(string url, HttpReply reply)
    {
        var response = Json.Read<RtbResponse>(reply.Text);
        foreach (var bid in response.seatbid.FirstOrDefault()?.bid ?? [])
        {
            if (bid.ext == null || bid.ext.cache_max <= 0) bid.ext = Ext.Default;
        }
        return response;
    }

    public sealed class Seatbid
    {
        public List<Bid> bid = [];
    }

    public sealed class Bid
    {
        public string id = "";
        public string impid = "";

        /// <summary>The address to call when this bid has won.</summary>
        public string nurl = "";

        public string lurl = "";

        /// <summary>The advertisement itself: a VAST document or a web page.</summary>
        public string adm = "";

        public string cid = "";
        public string crid = "";
        public Ext? ext;
        public int api;
        public int w;
        public int h;
    }

    /// <summary>How many advertisements to keep, and for how long.</summary>
    public sealed class Ext
    {
        /// <summary>Advertisements of one kind to keep ready.</summary>
        public int cache_max;

        /// <summary>Seconds until a kept one is too old.</summary>
        public int cache_timeout;

        /// <summary>Seconds to wait before asking again when nobody has bid.</summary>
        public int req_timeout;

        /// <summary>Milliseconds after which it counts as watched; 0 for its whole length.</summary>
        public int imp_timeout;

        public static Ext Default => new()
        {
            cache_max = DefaultValues.CACHE_SIZE_MAX,
            cache_timeout = DefaultValues.CACHE_TIMEOUT,
            req_timeout = DefaultValues.REQ_TIMEOUT,
        };
    }
}
