/*
 * Checks how a video offer is read from its XML document and how limits are applied to it and to a
 * bid. The tests share one small valid document and change it by replacing text, so each variant
 * differs from it in a known place. VideoOffer.Read gives null for what it refuses, and CreateData
 * turns an accepted offer into the record that is kept and shown.
 */
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Connector;
using Ambervale.AdNetworkSDK.Model;
using Quarry.Engine.Net;

namespace Quarry.Sdk.Tests.Ads;

public class VastTests
{
    /// <summary>
    /// The details matter: spaces surround the film's address, one event is written "Start", and
    /// two impressions and two starts check that lists keep their order. The replacements below
    /// depend on this exact text.
    /// </summary>
    private const string Document = """
        <VAST version="2.0"><Ad id="1"><InLine><AdSystem>us</AdSystem><Impression>http://i/1</Impression><Impression>http://i/2</Impression>
        <Creatives><Creative id="1" adID="2"><Linear skipoffset="5"><Duration>00:00:30</Duration>
        <MediaFiles><MediaFile id="1" bitrate="9" width="640" height="360" type="video/mp4"><![CDATA[ http://m/film ]]></MediaFile></MediaFiles>
        <TrackingEvents><Tracking event="start">http://s/1</Tracking><Tracking event="Start">http://u/1</Tracking><Tracking event="start">http://s/2</Tracking></TrackingEvents>
        <VideoClicks><ClickThrough>http://shop</ClickThrough><ClickTracking>http://c/1</ClickTracking></VideoClicks><Extension>Buy</Extension></Linear></Creative></Creatives></InLine></Ad></VAST>
        """;

    [Fact]
    public void A_document_becomes_a_record()
    {
        var data = VideoOffer.Read(Document)!.CreateData(new RtbResponse { id = "7", bidid = "b" }, RtbResponse.Ext.Default, AdType.REWARDED);
        // The duration of 30 seconds becomes 30000 milliseconds, and the address has lost its
        // spaces.
        Assert.Equal((640, 360, 5, 30000, "http://m/film", "Buy", true), (data.m_width, data.m_height, data.m_skipOffset, data.m_impTimeout, data.m_videoSource, data.m_cta, data.m_isRewarded));
        Assert.Equal(["http://s/1", "http://s/2"], data.GetPixel(TrackingEvent.START)!.value);
        // Names of events are compared with their case, so "Start" isn't a start and lands under
        // UNKNOWN.
        Assert.Equal(["http://u/1"], data.GetPixel(TrackingEvent.UNKNOWN)!.value);
        Assert.Equal(["http://i/1", "http://i/2"], data.GetPixel(TrackingEvent.IMPRESSION)!.value);

        // The record is kept as JSON, so lists and nested data must survive being written and
        // read.
        var kept = Json.Read<VideoData>(Json.Write(data));
        Assert.Equal(["http://s/1", "http://s/2"], kept.GetPixel(TrackingEvent.START)!.value);
        Assert.Equal("http://shop", kept.m_videoClickData.m_clickThrough);
    }

    [Fact]
    public void An_advertiser_neither_holds_the_player_for_long_nor_makes_his_machine_call_without_end()
    {
        var many = string.Concat(Enumerable.Repeat("<Tracking event=\"start\">https://s</Tracking>", 15_000));
        var clicks = string.Concat(Enumerable.Repeat("<ClickTracking>https://c</ClickTracking>", 15_000));
        var greedy = Document.Replace("skipoffset=\"5\"", "skipoffset=\"7200\"").Replace("<TrackingEvents>", "<TrackingEvents>" + many)
            .Replace("</ClickThrough>", "</ClickThrough>" + clicks);
        var data = VideoOffer.Read(greedy)!.CreateData(new RtbResponse(), RtbResponse.Ext.Default, AdType.REWARDED);
        // With the document's own entries there are 15,002 starts and 15,001 clicks, and 20 of
        // each remain. The wait before skipping falls from 7200 to 30.
        Assert.Equal((30, 20, 20), (data.m_skipOffset, data.GetPixel(TrackingEvent.START)!.value.Count, data.m_videoClickData.m_clickTracking.Count));
    }

    [Theory]
    [InlineData("skipoffset=\"5\"", "skipoffset=\"00:00:05\"")]
    [InlineData("00:00:30", "soon")]
    [InlineData("VAST", "Vast")]
    [InlineData("MediaFile ", "Other ")]
    [InlineData("</Ad>", "")]
    [InlineData("<VAST version", "<!DOCTYPE VAST [<!ENTITY a SYSTEM \"file:///etc/passwd\">]><VAST version")]
    public void What_is_no_such_document_is_refused(string part, string instead) => Assert.Null(VideoOffer.Read(Document.Replace(part, instead)));

    [Theory]
    [InlineData("{\"cache_max\":0,\"cache_timeout\":60}", 10, 86400)]
    [InlineData("{\"cache_max\":2,\"cache_timeout\":60}", 2, 60)]
    [InlineData("null", 10, 86400)]
    public void A_bid_without_usable_limits_gets_the_usual_ones(string ext, int count, int seconds)
    {
        // The ext text goes in without quotes, so "null" becomes a JSON null. A cache_max of 0
        // makes the whole record unusable: its timeout of 60 is dropped too, and both usual values
        // apply.
        var reply = new HttpReply(HttpOutcome.Success, 200, "", System.Text.Encoding.UTF8.GetBytes($"{{\"id\":\"7\",\"seatbid\":[{{\"bid\":[{{\"adm\":null,\"ext\":{ext}}}]}}]}}"), new Dictionary<string, string>());
        var bid = RtbResponse.CreateResponse("", reply).seatbid[0].bid[0];
        // An adm of null is read as an empty string, so later code needs no check for null.
        Assert.Equal((count, seconds, ""), (bid.ext!.cache_max, bid.ext.cache_timeout, bid.adm));
    }
}
