/*
 * Brings one dealt card from face down to face up. InitCard chooses the controller for the item's
 * type and must come first, since nearly everything else works through cardController. OpenCard
 * lets ShowParticles shake and burst epic and legendary cards, then sets the trigger that turns
 * the card. Clips can call back to change the side, play sounds and report that the card was seen.
 * The skip switch is read anew at each step, so a skip during the reveal shortens what is left.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.SoundService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>
/// One card out of a chest: dealt face down, then turned over, with more ado the rarer it is. Its animator stands on the same
/// object, so that clips can call the operations at the end.
/// </summary>
public sealed class GachaRewardItemView : Component
{
    [Authored(Meaning = "Knows the triggers SlowShake, FastShake, Open, Close and SkipOpen")] private Animator m_animator = null!;
    [Authored(Meaning = "Burst around epic and legendary cards")] private List<ParticleSystem> m_particleSystems = [];
    [Authored] private float m_slowShakeDuration = 0.7f;
    [Authored] private float m_fastShakeDuration = 0.3f;
    [Authored(Meaning = "Seconds from the burst to the turn")] private float m_delayPerOpen = 0.5f;
    [Authored(Meaning = "By rarity, common first")] private List<AudioMeta> m_flipSounds = [];
    [Authored(Meaning = "By rarity, common first")] private List<AudioMeta> m_openingSounds = [];
    [Authored(Meaning = "Each further epic or legendary card of a deal sounds this much higher")]
    private float m_pitchIncreaseForEveryAnimatedCard = 0.06f;

    private GachiesRewardView? m_gachiesRewardView;
    /// <summary>
    /// Null when nothing has been dealt since the card was last disabled; OnEnable goes by this.
    /// </summary>
    private ItemModel? m_itemModel;
    private bool m_isOpened;

    public BaseCardController cardController { get; private set; } = null!;

    /// <summary>The opened card was looked at for a while.</summary>
    public bool isOpenAnimationEnded { get; private set; }

    /// <summary>The rarer, the heavier; below 0 for what has no rarity.</summary>
    public int rarityWeight => RarityConstants.RarityWeights.GetValueOrDefault(rarity, -1);

    private static GachaViewModel gachaViewModel => ServiceLocator.Get<GachaViewModel>();

    private bool isSkipping => gachaViewModel.skipOpenGacha.CurrentValue;

    private string rarity => cardController.rarity?.id ?? "";

    private bool isSpecial => rarity is RarityConstants.EPIC or RarityConstants.LEGENDARY;

    public async Task InitCard(ItemModel item, Transform camera, GachiesRewardView rewardView, bool showBack, bool showLevel)
    {
        (m_itemModel, m_gachiesRewardView, m_isOpened) = (item, rewardView, false);
        cardController = ChooseController(item.type);
        await cardController.InitCard(item, camera, showBack, showLevel);
        if (isSkipping)
        {
            // The face is there from the start, but m_isOpened stays false, so a later OpenCard
            // still runs and adds the burst.
            ShowFace();
            ShowFrame();
            m_animator.SetTrigger("SkipOpen");
        }
        else
        {
            // The frame stays hidden until ShowParticles brings it, after the shaking.
            HideFrame();
            ShowBack();
            CloseCard();
        }
    }

    /// <summary>Turns the card over. Does nothing if it has been turned since it was dealt.</summary>
    public async Task OpenCard(bool skipSound)
    {
        if (m_isOpened) return;
        if (!skipSound) PlayOpeningSound();
        isOpenAnimationEnded = false;
        if (!isSkipping) await ShowParticles();
        // The player may have skipped the reveal meanwhile, which has turned the card over.
        if (m_isOpened) return;
        // Set only after the awaited particles, because ShowParticles breaks off as soon as it
        // finds the card opened. When skipping, the particles start after this line, which does no
        // harm as that path has no such checks.
        m_isOpened = true;
        if (isSkipping) ShowParticles().Forget(this);
        m_animator.SetTrigger(isSkipping ? "SkipOpen" : "Open");
    }

    public void CloseCard()
    {
        isOpenAnimationEnded = false;
        m_animator.SetTrigger("Close");
    }

    /// <summary>
    /// With the default times a special card takes 0.7 + 0.3 + 0.5 = 1.5 seconds here; other cards
    /// get their frame at once without waiting.
    /// </summary>
    public async Task ShowParticles()
    {
        if (isSpecial)
        {
            if (!isSkipping)
            {
                m_animator.SetTrigger("SlowShake");
                await Wait.RealSeconds(m_slowShakeDuration, this);
                // Another OpenCard call may have turned the card during the wait; a further shake
                // trigger would then disturb the opened card.
                if (m_isOpened) return;
                m_animator.SetTrigger("FastShake");
                await Wait.RealSeconds(m_fastShakeDuration, this);
                if (m_isOpened) return;
            }
            Burst();
        }
        ShowFrame();
        if (isSpecial && !isSkipping) await Wait.RealSeconds(m_delayPerOpen, this);
    }

    public void ShowFrame() => cardController.cardHolder.frameHolder.SetActive(true);

    public void HideFrame() => cardController.cardHolder.frameHolder.SetActive(false);

    public void ShowRarityText() => cardController.currentFrame.OrNull()?.ShowCanvas();

    [AuthoredAction]
    public void HideRarityText() => cardController.currentFrame.OrNull()?.CloseCanvas();

    [AuthoredAction]
    public void ShowBack() => cardController.SwitchShowingSide(true);

    [AuthoredAction]
    public void ShowFace() => cardController.SwitchShowingSide(false);

    [AuthoredAction]
    public void PlayFlipSound() => Sound(m_flipSounds)?.Play();

    [AuthoredAction]
    public void SetCardWasShowedForWhile() => isOpenAnimationEnded = true;

    [AuthoredAction]
    public void PlayOpeningSound()
    {
        // A card without rarity has weight -1, for which Sound finds nothing, so it stays silent.
        // The same holds for a weight beyond the end of the list.
        if (Sound(m_openingSounds) is not { } sound) return;
        if (!isSpecial)
        {
            sound.Play();
            return;
        }
        // The pitch is kept in the rewards view, so the cards of a deal share it. It starts at 1
        // and is raised before playing: with a step of 0.06 the first special card sounds at 1.06,
        // the second at 1.12.
        m_gachiesRewardView!.nextPitchForEpicPlusCard += m_pitchIncreaseForEveryAnimatedCard;
        sound.Play(new SoundPitchParams
        {
            behaviour = PitchSpecialBehaviour.CHANGE_PITCH,
            pitchValue = m_gachiesRewardView.nextPitchForEpicPlusCard
        });
    }

    /// <summary>Cards of a spread get their item before they are shown, and triggers don't reach what is switched off.</summary>
    protected override void OnEnable()
    {
        if (m_itemModel != null) m_animator.SetTrigger(isSkipping ? "SkipOpen" : "Close");
    }

    /// <summary>
    /// Without this, showing the object again would set a trigger for a card that belongs to an
    /// earlier deal.
    /// </summary>
    protected override void OnDisable() => m_itemModel = null;

    /// <summary>
    /// The two exact types are tested before the body part, and what matches nothing falls to the
    /// unknown controller. The controllers are looked up on this same object, so each must be
    /// attached to it.
    /// </summary>
    private BaseCardController ChooseController(string type) => type switch
    {
        "promoCode" => GetComponent<GachaPromocodeCardController>()!,
        CollectionConstants.CARD_ITEM_TYPE => GetComponent<GachaCollectionCardController>()!,
        _ when type.GetBodyPart() != BodyPart.UNKNOWN => GetComponent<GachaAvatarCardController>()!,
        _ => GetComponent<GachaUnknownCardController>()!,
    };

    private AudioMeta? Sound(List<AudioMeta> sounds) => sounds.ElementAtOrDefault(rarityWeight);

    private void Burst()
    {
        // The colour depends on rarity and level, with level 1 where there is none. If any step of
        // the lookup fails, the effects keep their colour.
        var color = cardController.rarity?.colorsByLevel.GetValueOrDefault(m_itemModel?.level
            ?? 1)?.GetValueOrDefault(RarityConstants.PARTICLE_COLOR_LABEL);
        foreach (var effect in m_particleSystems)
        {
            if (color != null) effect.StartColor = color.GetColor();
            effect.Stop();
            effect.Play();
        }
    }
}
