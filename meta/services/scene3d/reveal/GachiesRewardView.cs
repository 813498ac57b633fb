/*
 * Deals a chest's items as one card or a spread and turns the cards over in order. Init ends any
 * earlier round, hides both holders, hands the items to the cards and plays a spawn timeline, with
 * events at its start and end. OpenCards then goes through the cards, waiting after each unless
 * the player skips. Init must come before OpenCards, since it settles through m_isSingle which
 * cards are meant.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Deals what came out of a chest, one card or a spread of them, and turns them over.</summary>
public sealed class GachiesRewardView : Component
{
    [Authored] private SceneObject m_singleHolder = null!;
    [Authored] private SceneObject m_multipleHolder = null!;
    [Authored] private GachaRewardItemView m_singleGachaRewardItem = null!;
    [Authored(Meaning = "In the order in which they are turned over, each below an object of its own")]
    private List<GachaRewardItemView> m_multipleGachaRewardItemViews = [];
    [Authored(Meaning = "Seconds to look at each card of a spread")] private float m_delayBetweenOpenCards = 1;
    [Authored] private TimelinePlayer m_playableDirector = null!;
    [Authored(Meaning = "Ways of dealing by the name that a chest's config gives them; singleSpawnDefault must be there")]
    private Dictionary<string, Timeline> m_singleOpenAsset = [];
    [Authored(Meaning = "With singleSkipSpawnDefault")] private Dictionary<string, Timeline> m_singleSkipOpenAsset = [];
    [Authored(Meaning = "With multipleSpawnDefault")] private Dictionary<string, Timeline> m_multipleOpenAsset = [];
    [Authored(Meaning = "With multipleSkipSpawnDefault")] private Dictionary<string, Timeline> m_multipleSkipOpenAsset = [];

    private bool m_isSingle;

    /// <summary>Counts the rounds of opening: whoever loses patience begins another, which ends the one before.</summary>
    private int m_round;

    [Authored] public AuthoredEvents onCardSpawnStarted { get; private set; } = new();

    [Authored] public AuthoredEvents onCardSpawnFinished { get; private set; } = new();

    [Authored] public AuthoredEvents onCardOpenFinished { get; private set; } = new();

    /// <summary>Rises with each epic or legendary card of a deal.</summary>
    public float nextPitchForEpicPlusCard { get; set; } = 1;

    private static GachaViewModel gachaViewModel => ServiceLocator.Get<GachaViewModel>();

    private bool isSkipping => gachaViewModel.skipOpenGacha.CurrentValue;

    private List<GachaRewardItemView> dealt => m_isSingle ? [m_singleGachaRewardItem] : m_multipleGachaRewardItemViews;

    /// <param name="camera">Whoever looks at the cards.</param>
    public void Init(List<ItemModel> items, Transform camera)
    {
        nextPitchForEpicPlusCard = 1;
        // An OpenCards still waiting from the earlier deal sees the new number and returns without
        // raising onCardOpenFinished.
        m_round++;
        m_isSingle = items.Count == 1;
        // Must come before dealing: disabling a card makes it forget its item, which would
        // otherwise wipe out the new one.
        CloseAll();
        if (m_isSingle) DealOne(items[0], camera).Forget(this);
        else DealSpread(items, camera);
    }

    /// <summary>
    /// With the default times, a spread of an epic and a common card takes 1.5 + 1 seconds for the
    /// first and 1 for the second. Once skipping is on, the cards that remain are opened in one go,
    /// and onCardOpenFinished comes without waiting for their clips.
    /// </summary>
    public async Task OpenCards()
    {
        var round = ++m_round;
        // Taken once for the round: if it began as a skip, its cards stay silent even if the
        // switch goes off midway.
        var skipSound = isSkipping;
        foreach (var card in dealt)
        {
            if (isSkipping)
            {
                card.OpenCard(skipSound: true).Forget(card);
                continue;
            }
            await card.OpenCard(skipSound);
            // The name of a single card is shown after it has turned over completely.
            if (round == m_round)
                await (m_isSingle ? Wait.Until(() => card.isOpenAnimationEnded, this) : Wait.RealSeconds(m_delayBetweenOpenCards, this));
            // Checked after the waits, so an overtaken round neither opens another card nor
            // reports the end; the newer round does that.
            if (round != m_round) return;
        }
        onCardOpenFinished.Invoke();
    }

    /// <summary>Of equals the first; none where nobody knows what was dealt.</summary>
    public GachaRewardItemView? FindRarestCard() =>
        dealt.Where(c => c.cardController is not GachaUnknownCardController).MaxBy(c => c.rarityWeight);

    public void CloseAll()
    {
        m_singleHolder.SetActive(false);
        m_multipleHolder.SetActive(false);
    }

    private async Task DealOne(ItemModel item, Transform camera)
    {
        // The holder is shown once the card is ready. DealSpread doesn't wait and shows its holder
        // while cards may still be loading.
        await m_singleGachaRewardItem.InitCard(item, camera, this, showBack: true, showLevel: false);
        m_singleHolder.SetActive(true);
        PlaySpawnCardsTimeline();
    }

    private void DealSpread(List<ItemModel> items, Transform camera)
    {
        for (var i = 0; i < m_multipleGachaRewardItemViews.Count; i++)
        {
            var card = m_multipleGachaRewardItemViews[i];
            // The parent is switched, not the card, so places without an item vanish as a whole.
            // With 3 items, places 0 to 2 are shown and the rest hidden.
            card.Transform.Parent!.Object.SetActive(i < items.Count);
            if (i < items.Count) card.InitCard(items[i], camera, this, showBack: true, showLevel: isSkipping).Forget(card);
        }
        m_multipleHolder.SetActive(true);
        PlaySpawnCardsTimeline();
    }

    private void PlaySpawnCardsTimeline()
    {
        m_playableDirector.Asset = GetSpawnAsset();
        // Removing the handler first keeps it registered once, even if an earlier timeline never
        // reached its end; removing one that isn't there does nothing.
        m_playableDirector.Stopped -= OnSpawnFinished;
        m_playableDirector.Stopped += OnSpawnFinished;
        m_playableDirector.Play();
        onCardSpawnStarted.Invoke();
    }

    private Timeline? GetSpawnAsset()
    {
        var ui = gachaViewModel.currentGacha.CurrentValue?.m_uiConfig;
        var (assets, key, usual) = (m_isSingle, isSkipping) switch
        {
            (true, false) => (m_singleOpenAsset, ui?.spawnSingleKey, "singleSpawnDefault"),
            (true, true) => (m_singleSkipOpenAsset, ui?.spawnSingleSkipKey, "singleSkipSpawnDefault"),
            (false, false) => (m_multipleOpenAsset, ui?.spawnMultipleKey, "multipleSpawnDefault"),
            (false, true) => (m_multipleSkipOpenAsset, ui?.spawnMultipleSkipKey, "multipleSkipSpawnDefault"),
        };
        // A chest without a config, without a key or with a key missing from the dictionary gets
        // the usual timeline. Null is left if that is missing too.
        return assets.GetValueOrDefault(key ?? "") ?? assets.GetValueOrDefault(usual);
    }

    private void OnSpawnFinished(TimelinePlayer player)
    {
        // Signs off after one call, so a later stop of the same player doesn't report a second
        // finished spawn.
        player.Stopped -= OnSpawnFinished;
        onCardSpawnFinished.Invoke();
    }
}
