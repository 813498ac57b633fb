/*
 * Shows a group of equal items in one reusable cell and turns taps into a selection command. Init
 * fills the cell and Hide empties it, and both may be called repeatedly; the button handlers are
 * hooked once, on wake, and read the data current at the time of the tap. A tap picks one item of
 * the group and passes it to Send, which executes the command given to Init. A tutorial
 * subscription, renewed by Init, can limit which cells react.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Equal items in one cell: picture, level, number, bonuses and marks. What a tap does is up to the screen.</summary>
public sealed class AvatarItemView : Component
{
    [Authored] private RewardItem m_rewardItem = null!;
    [Authored] private SceneObject m_selectedObj = null!;
    [Authored] private SceneObject m_donorObj = null!;
    [Authored(Meaning = "The one that the screen is about")] private SceneObject m_sourceObj = null!;
    [Authored] private SceneObject m_favoriteImage = null!;
    [Authored(Meaning = "One of them was never looked at")] private SceneObject m_newObj = null!;
    [Authored] private SceneObject m_levelContainer = null!;
    [Authored] private Label m_levelText = null!;
    [Authored] private SceneObject m_countContainer = null!;
    [Authored] private Label m_countText = null!;
    [Authored] private SceneObject m_buffContainer = null!;
    [Authored] private SceneObject m_buffPrefab = null!;
    [Authored(Meaning = "Chooses the item, or adds one more of them to what is used up")] private Button m_selectButton = null!;
    [Authored] private Button m_removeFromDonorButton = null!;
    [Authored(Meaning = "Shown with an item")] private SceneObject m_dataObject = null!;
    [Authored(Meaning = "Shown without one")] private SceneObject? m_emptyObject;
    [Authored(Meaning = "Shown while the tutorial wants just this one")] private SceneObject m_tutorialHighlighter = null!;
    [Authored(Meaning = "The tutorial may want it, and closes all the others")] private bool m_canBeHighlighted;

    private readonly SerialDisposable m_tutorial = new();
    /// <summary>
    /// Null while the cell is empty, which makes taps do nothing.
    /// </summary>
    private AvatarItemSetupData? m_setupData;
    private Command<AvatarSelectItemData>? m_selectCommand;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    public void Init(AvatarItemSetupData data, Command<AvatarSelectItemData>? selectCommand)
    {
        (m_setupData, m_selectCommand) = (data, selectCommand);
        // The group must hold at least one item; the first one stands for the rest in picture and
        // level mark.
        var first = data.m_items[0].m_itemModel;
        m_rewardItem.Init(new RewardEntity
        {
            id = data.m_cId,
            type = data.m_bodyPart == BodyPart.EXP_POT ? RewardConstants.EXP_POT_TYPE : "item",
            amount = data.m_items.Count,
            @params = new RewardEntityParams { rarity = data.m_rarity },
            itemModel = first,
        });
        m_selectedObj.SetActive(data.m_isSelected);
        m_favoriteImage.SetActive(data.m_isFavorite);
        m_donorObj.SetActive(data.m_isDonor);
        var isAmongOthers = data is { m_isInteractable: true, m_isShowCount: true };
        m_sourceObj.SetActive(data.m_isSourceToUpgrade && isAmongOthers);
        m_removeFromDonorButton.Object.SetActive(data.m_isDonor);
        // An item whose isViewed is null counts as new too.
        m_newObj.SetActive(isAmongOthers && data.m_items.Exists(i => i.m_itemModel.isViewed != true));
        // Items with an nft and experience pots show no level.
        m_levelContainer.SetActive(first.nft == null && data.m_bodyPart != BodyPart.EXP_POT);
        m_levelText.Text = data.m_level.ToString();
        var donors = data.m_items.Count(i => i.m_isDonor);
        // Five items with two of them donors read "2/5" in a donor cell and "5" in another. A
        // donor cell shows its number even for a single item, as "1/1".
        m_countText.Text = data.m_isDonor ? $"{donors}/{data.m_items.Count}" : $"{data.m_items.Count}";
        // A number is shown only for more than one.
        m_countContainer.SetActive(data.m_isShowCount && (data.m_isDonor || data.m_items.Count > 1));
        m_selectButton.Object.SetActive(data.m_isInteractable);
        m_selectButton.Object.Name = data.m_cId;
        SetBuffs(data.m_buffs);
        m_dataObject.SetActive(true);
        m_emptyObject?.SetActive(false);
        FollowTutorial();
    }

    public void Hide()
    {
        m_setupData = null;
        // Ends the tutorial's hold on the cell, so a later step can't light up an empty one.
        m_tutorial.Disposable = null;
        m_dataObject.SetActive(false);
        m_emptyObject?.SetActive(true);
    }

    protected override void OnWake()
    {
        m_selectButton.Clicked.Add(OnSelectClicked);
        // Sends the first donor of the group, marked as a donor, so that the receiver can tell
        // removing from adding.
        m_removeFromDonorButton.Clicked.Add(() => Send(m_setupData?.m_items.Find(i => i.m_isDonor), isDonor: true));
    }

    protected override void OnDestroy() => m_tutorial.Dispose();

    private void SetBuffs(Dictionary<string, bool>? buffs)
    {
        // The children are copied first, so that destroying them can't disturb the loop.
        foreach (var icon in m_buffContainer.Children.ToArray()) icon.Object.Destroy();
        foreach (var buff in buffs?.Keys ?? Enumerable.Empty<string>())
            m_buffPrefab.Clone(m_buffContainer.Transform).GetComponent<AvatarItemBuffView>()!.Init(buff);
    }

    private void OnSelectClicked()
    {
        if (m_setupData is not { } data) return;
        // While a donor is being chosen, with exp 0, 40 and 90 and the first already a donor, a
        // tap sends the 40; otherwise it sends the 90. A missing exp counts as 0. When no item is
        // left to give, the result is null and Send drops it.
        var choosesDonor = Items.sourceItemForUpgrade.CurrentValue != "";
        // The most advanced is worth choosing, the least advanced worth giving away.
        var item = choosesDonor
            ? data.m_items.Where(i => !i.m_isDonor).MinBy(i => i.m_itemModel.exp ?? 0)
            : data.m_items.MaxBy(i => i.m_itemModel.exp ?? 0);
        Send(item, isDonor: false);
    }

    private void Send(AvatarItemFullData? item, bool isDonor)
    {
        // The check for interactable matters for the remove button, which Init shows by the donor
        // mark alone.
        if (m_setupData is not { m_isInteractable: true } data || item == null) return;
        m_selectCommand?.Execute(new AvatarSelectItemData
        {
            m_itemId = item.m_id,
            m_bodyPart = data.m_bodyPart,
            m_isEquipped = data.m_isSelected,
            m_isFavorite = data.m_isFavorite,
            m_isDonor = isDonor,
        });
    }

    /// <summary>During the lesson about improving clothes, lets the player touch only the piece that comes next.</summary>
    private void FollowTutorial()
    {
        m_tutorialHighlighter.SetActive(false);
        // Dropped before the early return, so a cell used again doesn't follow the tutorial for
        // its former item.
        m_tutorial.Disposable = null;
        if (!m_canBeHighlighted) return;
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        // Any change of step, of the next piece or of the current tutorial is judged anew. Outside
        // the lesson the result is default, with Holds false, which leaves the buttons open.
        m_tutorial.Disposable = tutorials.ObserveStep(TutorialConstants.AVATAR_TUTORIAL_ID)
            .CombineLatest(Items.nextTutorItemToChoose, tutorials.currentTutor, (step, next, tutor) =>
            tutor == TutorialConstants.AVATAR_TUTORIAL_ID && AvatarUpgradeLesson.Holds(step)
                ? (Holds: true, IsNext: next == m_setupData)
                : default).Subscribe(lesson =>
        {
            m_tutorialHighlighter.SetActive(lesson is { Holds: true, IsNext: true });
            // Both buttons close only when the lesson holds and this cell isn't next.
            m_selectButton.Interactable = m_removeFromDonorButton.Interactable = !lesson.Holds || lesson.IsNext;
        });
    }
}
