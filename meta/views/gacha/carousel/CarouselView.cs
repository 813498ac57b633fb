/*
 * Turns a fixed set of pages through a ring of ids by moving the pages between holders. Init
 * clones one page per holder; Turn then shifts each by one holder, and the page that falls off one
 * end is refilled and set down at the other. Arrows, swipes and taps on a neighbour all lead to
 * Turn, which keeps the arrows off until the pages have reported to OnMoveFinished. Init must come
 * before the first turn, since it supplies the pages, the ids and the middle holder.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Carousel;

/// <summary>Pages in a row that never ends: one in the middle, its neighbours beside it.</summary>
public sealed class CarouselView : UiComponent, IPointerHandler
{
    [Authored(Meaning = "From left to right; the outermost are best hidden")] private List<SceneObject> m_holders = [];
    [Authored(Meaning = "The page that is copied for each holder")] private CarouselItem m_itemPrefab = null!;
    [Authored] private Button m_leftButton = null!;
    [Authored] private Button m_rightButton = null!;
    [Authored(Meaning = "Nothing turns before this one is finished")] private string m_tutorialId = TutorialConstants.GACHA_TUTORIAL_ID;
    [Authored(Meaning = "Shortest way of a finger that turns it")] private float m_swipeThreshold = 100;

    private readonly List<CarouselItem> m_currentItems = [];
    private List<string> m_data = [];
    /// <summary>
    /// Position in m_data of the id in the middle.
    /// </summary>
    private int m_currentIndex;
    private int m_centerHolderIndex;
    /// <summary>
    /// Position in m_currentItems of the page in the middle. It changes with each turn while
    /// m_centerHolderIndex stays, because pages travel and holders don't.
    /// </summary>
    private int m_midItem;
    /// <summary>
    /// Moves of the running turn that have finished.
    /// </summary>
    private int m_animCounter;
    private bool m_isSwipeInteractable;
    private Vector2 m_startTouchPosition;

    /// <summary>Says what comes into the middle.</summary>
    public Command<string> onIndexChangeAnimationStart { get; } = new();

    public Command<string> onIndexChangeAnimationEnd { get; } = new();

    public PointerKinds Hears => PointerKinds.Click | PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag;

    public void Init(IEnumerable<string> ids, int startIndex)
    {
        (m_data, m_currentIndex, m_centerHolderIndex) = ([.. ids], startIndex, m_holders.Count / 2);
        foreach (var holder in m_holders)
        {
            var page = m_itemPrefab.Object.Clone(holder.Transform);
            page.SetActive(true);
            m_currentItems.Add(page.GetComponent<CarouselItem>()!);
        }
        m_midItem = m_currentItems.Count / 2;
        FillPages();
        m_currentItems[m_midItem].EnableFrame();
    }

    /// <summary>
    /// The index is kept, so the middle shows whichever id now stands there, and GetId wraps if the
    /// list became shorter. An empty list leaves the pages as they are.
    /// </summary>
    public void UpdateData(IEnumerable<string> ids)
    {
        m_data = [.. ids];
        FillPages();
    }

    /// <summary>
    /// Pages stay in their holders and get new content. Neither command is executed, so listeners
    /// don't hear of this change.
    /// </summary>
    public void MoveWithoutAnimation(int index)
    {
        if (index == m_currentIndex) return;
        m_currentIndex = index;
        FillPages();
    }

    [AuthoredAction]
    public void SwipeRight() => Turn(-1);

    [AuthoredAction]
    public void SwipeLeft() => Turn(1);

    public void OnPointer(in PointerEvent e)
    {
        if (e.Kind == PointerKinds.Click) TurnTo(e.Position);
        if (e.Kind == PointerKinds.BeginDrag) m_startTouchPosition = e.PressedAt;
        if (e.Kind != PointerKinds.EndDrag || !m_isSwipeInteractable) return;
        // Dividing by the scale measures the way in the carousel's own units: 150 at a scale of 2
        // is 75, which does not pass a threshold of 100. The lower bound prevents a division by
        // zero.
        var way = (e.Position.X - m_startTouchPosition.X) / MathF.Max(Rect.WorldScale.X, 1e-4f);
        m_startTouchPosition = e.Position;
        // A finger that moves right pulls the left neighbour into the middle, hence the opposite
        // sign.
        if (MathF.Abs(way) > m_swipeThreshold) Turn(way > 0 ? -1 : 1);
    }

    protected override void OnWake()
    {
        m_leftButton.Clicked.Add(SwipeRight);
        m_rightButton.Clicked.Add(SwipeLeft);
        if (m_tutorialId == "") return;
        Hold(ServiceLocator.Get<TutorialViewModel>().ObserveFinished(m_tutorialId).Subscribe(isFinished =>
        {
            m_isSwipeInteractable = isFinished;
            SwitchButtons(isFinished);
        }));
    }

    protected override void OnEnable() => FillPages();

    /// <summary>A neighbour comes into the middle when it is tapped.</summary>
    private void TurnTo(Vector2 position)
    {
        var tapped = m_holders.FindIndex(holder => ((RectTransform)holder.Transform).WorldRect.Contains(position));
        // The left arrow's state serves as the lock, so taps do nothing during a turn or while the
        // tutorial keeps the arrows off. A holder two places away still turns by only one step.
        if (m_leftButton.Interactable && tapped >= 0 && tapped != m_centerHolderIndex) Turn(Math.Sign(tapped - m_centerHolderIndex));
    }

    private void FillPages()
    {
        // OnEnable can come before Init, when there are no ids yet and Wrap would divide by zero.
        if (m_data.Count == 0) return;
        for (var i = 0; i < m_holders.Count; i++) GetPage(i)?.InitContent(GetId(i));
    }

    private void Turn(int direction)
    {
        if (m_data.Count == 0) return;
        SwitchButtons(false);
        // A swipe may come in the middle of a turn, whose moves then never end.
        m_animCounter = 0;
        m_currentItems[m_midItem].DisableFrame();
        // Pages and ids are wrapped apart, because there may be more ids than pages or fewer.
        m_midItem = Wrap(m_midItem + direction, m_currentItems.Count);
        // Must be advanced before the loop, since GetId counts from it when the page that changes
        // ends is refilled.
        m_currentIndex = Wrap(m_currentIndex + direction, m_data.Count);
        // All pages are taken before the first one moves, or one holder would give two away.
        var pages = Enumerable.Range(0, m_holders.Count).Select(GetPage).ToArray();
        for (var i = 0; i < pages.Length; i++)
        {
            // With five holders and direction 1, the page in holder 3 glides to 2, while the one
            // in holder 0 gets target -1, wraps to 4 and jumps there with new content.
            var (page, target) = (pages[i]!, i - direction);
            if (target >= 0 && target < m_holders.Count)
            {
                page.MoveToNewParent(m_holders[target], OnMoveFinished);
                continue;
            }
            target = Wrap(target, m_holders.Count);
            page.InitContent(GetId(target));
            page.MoveWithoutAnimation(m_holders[target], OnMoveFinished);
        }
        m_currentItems[m_midItem].EnableFrame();
        m_currentItems[m_midItem].TurnIndicatorsOff();
        onIndexChangeAnimationStart.Execute(m_data[m_currentIndex]);
    }

    private void OnMoveFinished()
    {
        // The page that jumps counts as well, and its call comes while Turn is still in its loop.
        // With five holders, the fifth call ends the turn.
        if (++m_animCounter < m_holders.Count) return;
        m_animCounter = 0;
        SwitchButtons(true);
        onIndexChangeAnimationEnd.Execute(m_data[m_currentIndex]);
    }

    private void SwitchButtons(bool isOn) => m_leftButton.Interactable = m_rightButton.Interactable = isOn;

    /// <summary>
    /// Looked up in the hierarchy each time, because the pages change holders with every turn.
    /// </summary>
    private CarouselItem? GetPage(int holder) => m_holders[holder].GetComponentInChildren<CarouselItem>(includeInactive: true);

    private string GetId(int holder) => m_data[Wrap(m_currentIndex + holder - m_centerHolderIndex, m_data.Count)];

    /// <summary>
    /// The remainder in C# keeps the sign, so the count is added and the remainder taken again: -2
    /// with 7 ids gives -2, then 5, the second id from the end.
    /// </summary>
    private static int Wrap(int value, int count) => (value % count + count) % count;
}
