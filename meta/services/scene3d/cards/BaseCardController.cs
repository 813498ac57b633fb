/*
 * Builds a card out of a front, a back and a frame that are loaded as prefabs. InitCard asks the
 * subclass through FindLook which prefabs and rarity the item has, loads them, and only then
 * clears the CardObjectsHolder and places the clones. SwitchShowingSide then picks the visible
 * side and its parallax layers, and can be called again later, with NeedShowBackSide telling which
 * side the camera sees. The item in itemModel also serves as the mark by which a slow load knows
 * whether it is still wanted.
 */
using System.Numerics;
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Fills a card of the 3D scene for one item. Each kind of item has its own configs.</summary>
public abstract class BaseCardController : Component
{
    private const string LOG_PREFIX = nameof(BaseCardController);

    [Authored(Meaning = "Trigger for the animator of a back that comes into view")] private string m_showBacksideAnimatorKey = "Flash";

    /// <summary>
    /// Set by InitCard; without it NeedShowBackSide measures from the world's origin.
    /// </summary>
    private Transform? m_cameraTransform;
    private CollectableItemSideView? m_currentFrontObject;
    private CollectableItemSideView? m_currentBackObject;

    public CardObjectsHolder cardHolder => field ??= GetComponent<CardObjectsHolder>()!;

    public ItemModel? itemModel { get; private set; }

    public RarityConfig? rarity { get; private set; }

    public bool isShowingBackSide { get; private set; }

    /// <summary>Layers of the side that is shown.</summary>
    public IReadOnlyList<CardParallaxData> currentParallaxList { get; private set; } = [];

    public CollectableItemFrameView? currentFrame { get; private set; }

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    private static IFetchService fetchService => ServiceLocator.Get<IFetchService>();

    /// <param name="camera">Whoever looks at the card.</param>
    public async Task InitCard(ItemModel item, Transform camera, bool showBack, bool showLevel)
    {
        (itemModel, m_cameraTransform) = (item, camera);
        if (FindLook(item) is not { } look)
        {
            LogService.LogError("Cant find UI config with id " + item.cId, LOG_PREFIX);
            return;
        }
        // An unknown rarity is logged but doesn't stop the card: the frame then can't be coloured
        // and stays as its prefab has it.
        rarity = FindRarity(look.Rarity);
        if (await Load<CollectableItemSideView>(look.Front) is not { } front)
        {
            LogService.LogError("Cant get front prefab", LOG_PREFIX);
            return;
        }
        // Unlike the front and the frame, the back may be missing; the card is then built with an
        // empty back.
        var back = await Load<CollectableItemSideView>(look.Back);
        if (FindFrame(look.FrameLevel) is not { } frameConfig) return;
        if (await Load<CollectableItemFrameView>(frameConfig.assetFrame) is not { } frame)
        {
            LogService.LogError("Cant get frame prefab", LOG_PREFIX);
            return;
        }
        // By now the card may be gone, or meant for another item.
        if (!this.IsAlive() || itemModel != item) return;
        // Old content goes only now that everything has loaded, so a failed load above leaves the
        // card's objects as they were.
        cardHolder.Clear();
        currentFrame = Place(frame, cardHolder.frameHolder);
        m_currentFrontObject = Place(front, cardHolder.frontData.contentHolder);
        m_currentBackObject = back == null ? null : Place(back, cardHolder.backData.contentHolder);
        // An item without a level counts as level 1, both for the frame's colours and for the
        // text.
        var level = item.level ?? 1;
        if (!currentFrame.Init(rarity, level))
        {
            LogService.LogError($"Cant init frame for card with id {item.cId} with error: Cannot create card frame without colors in config",
                LOG_PREFIX);
        }
        if (showLevel) cardHolder.ShowLevel(level);
        // The rarity label stays hidden until someone calls ShowCanvas on the frame.
        currentFrame.CloseCanvas();
        m_currentFrontObject.GetComponent<ICardPicture>()?.Load(item);
        // Comes last, since it reads the front and back that were placed just above.
        SwitchShowingSide(showBack);
    }

    public void SwitchShowingSide(bool isBack)
    {
        isShowingBackSide = isBack;
        var side = isBack ? m_currentBackObject : m_currentFrontObject;
        // A side that has no object gives an empty list, so readers of the layers needn't check
        // for null.
        currentParallaxList = side.OrNull()?.parallaxes ?? [];
        cardHolder.ShowSide(isBack);
        if (isBack) m_currentBackObject.OrNull()?.backSideAnimator?.SetTrigger(m_showBacksideAnimatorKey);
    }

    /// <summary>Whether the camera sees the card from behind.</summary>
    public bool NeedShowBackSide()
    {
        var way = cardHolder.Transform.Position - (m_cameraTransform.OrNull()?.Position ?? Vector3.Zero);
        // With the card at the origin facing along +z, a camera at z = -5 gives 5 and sees the
        // front; one at z = 5 gives -5 and sees the back. Exactly edge-on gives 0, which counts as
        // the back.
        return Vector3.Dot(way, cardHolder.Transform.Forward) <= 0;
    }

    public void ClearOldObjects() => cardHolder.Clear();

    /// <summary>What the configs say about the item; none when they don't know it.</summary>
    protected abstract CardLook? FindLook(ItemModel item);

    protected override void OnDisable()
    {
        // Makes an InitCard that is still loading fail its check against the item, so it places
        // nothing on a disabled card.
        itemModel = null;
        ClearOldObjects();
    }

    private RarityConfig? FindRarity(string id)
    {
        var found = configService.FindRarity(id);
        // Relies on InitCard having set itemModel already, with no await in between.
        if (found == null) LogService.LogError("Cant receive cardRarity config for " + itemModel!.cId, LOG_PREFIX);
        return found;
    }

    /// <summary>
    /// Null both when the list is missing, which is logged, and when no frame has this level, which
    /// isn't.
    /// </summary>
    private FrameAssetConfig? FindFrame(int? level)
    {
        if (configService.GetConfig<List<FrameAssetConfig>>(ConfigsNames.FRAME_UI) is { } frames) return frames.Find(f => f.id == level);
        LogService.LogError("Cant find List<FrameAssetConfig> with key frameUI", LOG_PREFIX);
        return null;
    }

    /// <summary>
    /// Null when the prefab doesn't load or lacks the component; callers decide whether that
    /// matters.
    /// </summary>
    private async Task<T?> Load<T>(string address) where T : Component =>
        (await AddressablePrefabsLoader.LoadPrefab(address, fetchService))?.GetComponent<T>();

    private static T Place<T>(T template, SceneObject holder) where T : Component
    {
        var placed = template.Object.Clone(holder.Transform);
        placed.SetLayerRecursively(holder.Layer);
        // Returns the component of the clone, so that later changes don't land on the loaded
        // prefab.
        return placed.GetComponent<T>()!;
    }
}

/// <summary>The parts of which an item's card is made.</summary>
/// <param name="FrameLevel">Chooses the frame.</param>
public sealed record CardLook(string Front, string Back, string Rarity, int? FrameLevel);
