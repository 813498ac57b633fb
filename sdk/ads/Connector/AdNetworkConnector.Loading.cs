/*
 * Gets advertisements one at a time and stores them in m_cache. Load answers at once from what is
 * ready, joins a running loading that nobody waits for, or calls BeginLoading, which opens a page
 * kept from before or sends a bid request. The answer goes through TakeBid either to TakeVideo and
 * Finish, which download and store a film, or to TakePage and OpenPage, which store a page and
 * open it. A loading stands in m_cache.Loadings under the request's id, which also names its
 * folder, and Fail clears both when a step goes wrong.
 */
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Mraid;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Connector;

/// <summary>Loads advertisements: asks the ad server for one, takes what it offers, and keeps that on disk.</summary>
public sealed partial class AdNetworkConnector
{
    public void Load(AdType adType, IAdLoadListener listener, string? placementId)
    {
        if (!isInitialized)
        {
            listener.OnLoadError(adType, LoadErrorType.NOT_INITIALIZED_ERROR, ErrorDescription.NOT_INITIALIZED);
            return;
        }
        if (!GetSupportedAdTypes().Contains(adType))
        {
            listener.OnLoadError(adType, LoadErrorType.NOT_SUPPORTED_AD_TYPE, ErrorDescription.NOT_SUPPORTED_AD_TYPE);
            return;
        }
        workParams.m_autoLoadEnabled = true;
        // Advertisements that Renew marked as outdated still count as ready here, so the game can
        // go on showing them until their replacement has arrived.
        if (m_cache.GetActualLoadedIds(adType).Count > 0) listener.OnLoadComplete(adType);
        else if (m_cache.GetFreeActiveLoading(adType) is { } running) running.AddListener(listener);
        else BeginLoading(adType, listener);
    }

    /// <summary>
    /// Loads advertisements in the language that the player has just chosen. Those in the old language stay until the new ones are
    /// there, since the game has already told the player that he can watch one.
    /// </summary>
    private void Renew()
    {
        foreach (var adType in GetSupportedAdTypes())
        {
            // Marking comes first because CanLoadVideo leaves outdated ones out of its count: with
            // room for 1 and 1 ready, the new loading would otherwise be refused. Without a
            // listener the loading is free, so a later Load can join it.
            if (m_cache.MarkAsOutdated(adType)) BeginLoading(adType, null);
        }
    }

    private void BeginLoading(AdType adType, IAdLoadListener? listener)
    {
        if (!m_cache.CanLoadVideo(adType))
        {
            listener?.OnLoadError(adType, LoadErrorType.TO_MANY_VIDEOS_LOADED, ErrorDescription.TO_MANY_VIDEOS_LOADED);
            return;
        }
        var loading = new AdNetworkConnectorLoadListener(listener);
        // Only pages can be banners.
        var takesPages = !m_cache.WantsFilm || adType == AdType.BANNER;
        if (takesPages && m_cache.GetFreeMraidDataId(adType) is { } id && m_cache.GetMraidData(id) is { } kept)
        {
            // Registered before the page opens, because FinishLoading ignores unknown ids and a
            // failure in OpenPage would leave the files behind.
            m_cache.Loadings[adType].Add(id, loading);
            OpenPage(kept, loading);
            return;
        }
        var request = new RtbRequestData
        {
            m_id = Guid.NewGuid().ToString(),
            m_gameId = workParams.m_gameId,
            m_bundle = workParams.m_bundle,
            m_adType = adType,
            m_isTest = workParams.m_test || workParams.m_isEditor,
            m_hasVideo = workParams.m_videoAvailable || workParams.m_isEditor,
            m_hasBanner = workParams.m_mraidAvailable && !workParams.m_isEditor && takesPages,
        };
        m_cache.Loadings[adType].Add(request.m_id, loading);
        restController.SendRtbRequest(request, isMeta, workParams.m_isSspEnabled, Answer,
            error => Fail(request.m_id, adType, loading, error.m_errorType, error.Message));

        void Answer(RtbResponse response)
        {
            // An answer to another request is refused before its id is used as the name of a folder.
            if (response.id == request.m_id) TakeBid(response, adType, loading);
            else Fail(request.m_id, adType, loading, LoadErrorType.DATA_PROCESSING_ERROR, "The answer belongs to another request");
        }
    }

    /// <summary>
    /// isMraid picks the folder to delete. The default fits films and failures before anything is
    /// stored; a stored page has to pass true, or its files stay.
    /// </summary>
    private void Fail(string id, AdType adType, AdNetworkConnectorLoadListener loading, LoadErrorType errorType, string message, bool isMraid = false)
    {
        // Before the listener hears of the failure, since it may ask again at once.
        m_cache.FinishLoading(id, isMraid, success: false);
        loading.OnLoadError(adType, errorType, message);
    }

    private void TakeBid(RtbResponse response, AdType adType, AdNetworkConnectorLoadListener loading)
    {
        // Looks at the first bid of the first seat alone, and treats a bid without ext like no
        // bid, since the timeouts and limits used below come from there.
        if (response.seatbid.FirstOrDefault()?.bid.FirstOrDefault() is not { ext: { } ext } bid)
        {
            Fail(response.id, adType, loading, LoadErrorType.AVAILABLE_VIDEO_NOT_FOUND, ErrorDescription.AVAILABLE_VIDEO_NOT_FOUND);
            return;
        }
        m_cache.m_requestTimeOut = ext.req_timeout;
        if (bid.adm.StartsWith("<VAST", StringComparison.Ordinal)) TakeVideo(response, bid, ext, adType, loading);
        else TakePage(response, bid, ext, adType, loading);
    }

    private void TakePage(RtbResponse response, RtbResponse.Bid bid, RtbResponse.Ext ext, AdType adType, AdNetworkConnectorLoadListener loading)
    {
        // Goes by the size in the bid and not by adType. At 320 dots to the inch, such a banner
        // becomes 320 * 50 / 160 = 100 pixels high; the width is the screen's in both cases.
        var isBannerSize = bid is { w: 320, h: 50 };
        var data = new MraidData
        {
            m_id = response.id,
            m_bidid = response.bidid,
            m_isRewarded = adType == AdType.REWARDED,
            m_cacheTimeout = ext.cache_timeout,
            m_cacheMax = ext.cache_max,
            m_adType = adType,
            m_impTimeout = ext.imp_timeout,
            m_w = (int)Screen.Width,
            // Sizes of banners count in points of 160 to the inch.
            m_h = isBannerSize ? (int)(Screen.Dpi * 50 / 160) : (int)Screen.Height,
        };
        try
        {
            m_cache.SaveMraidCreative(data.m_id, bid.adm);
            m_cache.SaveMraidData(data);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Fail(data.m_id, adType, loading, LoadErrorType.UNKNOWN, e.Message, isMraid: true);
            return;
        }
        // Sent only once the page is on disk. OpenPage doesn't send it, so a page opened again in
        // a later run isn't reported twice.
        restController.SendPixelRequest(bid.nurl, isMeta);
        OpenPage(data, loading);
    }

    /// <summary>Opens a page unseen. The page reports to <paramref name="loading"/> when it is ready.</summary>
    private void OpenPage(MraidData data, AdNetworkConnectorLoadListener loading)
    {
        var path = m_cache.GetMraidFilePath(data.m_id);
        if (!File.Exists(path))
        {
            Fail(data.m_id, data.m_adType, loading, LoadErrorType.AVAILABLE_VIDEO_NOT_FOUND,
                ErrorDescription.AVAILABLE_VIDEO_NOT_FOUND, isMraid: true);
            return;
        }
        // GetActualLoadedIds offers a page only if it has both this entry and the mark set by
        // MarkAsLoaded, and takes the mark away when the entry is missing.
        m_cache.WebViews[data.m_id] = MraidController.Build(m_poolObject!, "file:" + path, data, isMeta, loading, restController);
        m_cache.MarkAsLoaded(data.m_id, isMraid: true);
    }

    private void TakeVideo(RtbResponse response, RtbResponse.Bid bid, RtbResponse.Ext ext, AdType adType, AdNetworkConnectorLoadListener loading)
    {
        if (VideoOffer.Read(bid.adm) is not { } offer)
        {
            Fail(response.id, adType, loading, LoadErrorType.DATA_PROCESSING_ERROR, "The offered video can't be read");
            return;
        }
        var data = offer.CreateData(response, ext, adType);
        try
        {
            // The record goes to disk before the film. Until Finish has the folder marked as
            // loaded, it counts as unfinished, and CleanAllNotFinishedLoadings can remove it after
            // a run that broke off.
            m_cache.SaveVideoData(data);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Fail(data.m_id, adType, loading, LoadErrorType.UNKNOWN, e.Message);
            return;
        }
        restController.SendPixelRequest(bid.nurl, isMeta);
        restController.SendVideoRequest(data.m_videoSource, video => Finish(data, video.m_bytes, loading),
            error => Fail(data.m_id, adType, loading, error.m_errorType, error.Message));
    }

    private void Finish(VideoData data, byte[] video, AdNetworkConnectorLoadListener loading)
    {
        try
        {
            m_cache.SaveVideoCreativeFile(data.m_id, video);
            // Comes after the film is written, since it deletes the outdated advertisements and
            // marks this one as ready.
            m_cache.FinishLoading(data.m_id, isMraid: false, success: true);
            m_cache.WantsFilm = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Fail(data.m_id, data.m_adType, loading, LoadErrorType.UNKNOWN, e.Message);
            return;
        }
        // Stands outside the try, so that an IOException from the listener isn't reported as a
        // failed loading.
        loading.OnLoadComplete(data.m_adType);
    }
}
