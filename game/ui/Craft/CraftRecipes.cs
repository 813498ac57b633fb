/*
 * Lists what the active machine can make and shows a timer on the recipe being made. A new machine
 * rebuilds the entries, and each state update splits them by level, hands both halves to the page,
 * then renews the highlight and the timer. Clicks go the other way, from a button through the page
 * to the panel, which turns the id back into a recipe and selects it at the provider; the
 * highlight then follows from the provider's event. Buttons are reused, so the page must be set up
 * before one is looked up by recipe id.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What a machine can make: first what it can already, then what higher levels will bring.</summary>
public sealed class CraftRecipesPanel : KeelBehaviour
{
    [Authored] private RichTextLocalization? m_title;
    [Authored] private CraftRecipePage? m_recipePage;
    [Authored] private CraftRecipeTimer? m_recipeTimer;

    /// <summary>
    /// Level is the index into the machine's configured levels, and it is compared directly with
    /// the machine's own level.
    /// </summary>
    private readonly List<(CraftRecipeConfig Recipe, int Level)> m_entries = [];
    private IReadOnlyCraftMachine? m_craftMachine;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void HighlightRecipe(string? id) => m_recipePage?.HighlightRecipe(id);

    protected override void OnCreated()
    {
        this.CheckNotNull(m_recipeTimer);
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineChanged += OnMachineChanged;
        activeCraftMachineProvider.CraftMachineStateUpdated += OnStateUpdated;
        activeCraftMachineProvider.CraftStarted += RefreshTimer;
        activeCraftMachineProvider.CraftFinished += HideTimer;
        m_recipePage?.RecipeClicked += OnRecipeClicked;
        // Events raised before the subscription were missed, so the current state is applied by
        // hand. The machine comes first, as it fills the buttons that the highlight then goes
        // through.
        if (activeCraftMachineProvider.activeCraftMachine is { } machine) OnMachineChanged(machine);
        OnRecipeSelected(activeCraftMachineProvider.selectedRecipe);
    }

    protected override void OnDestroy()
    {
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineChanged -= OnMachineChanged;
        activeCraftMachineProvider.CraftMachineStateUpdated -= OnStateUpdated;
        activeCraftMachineProvider.CraftStarted -= RefreshTimer;
        activeCraftMachineProvider.CraftFinished -= HideTimer;
        m_recipePage?.RecipeClicked -= OnRecipeClicked;
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe) => HighlightRecipe(recipe?.id);

    private void OnMachineChanged(IReadOnlyCraftMachine machine)
    {
        m_craftMachine = machine;
        m_entries.Clear();
        for (var level = 0; level < machine.config.levels.Count; level++)
        {
            // A level that is null or has no recipe list adds nothing, but the index still counts
            // on, so later levels keep their numbers.
            foreach (var recipe in machine.config.levels[level]?.availableRecipeConfigs ?? []) m_entries.Add((recipe, level));
        }
        OnStateUpdated();
    }

    private void OnStateUpdated()
    {
        if (m_craftMachine == null) return;
        m_title?.StringReference = m_craftMachine.GetLocalizedTitle();
        var level = m_craftMachine.level;
        // At machine level 1 the entries of levels 0 and 1 are unlocked, and those from 2 up are
        // locked. Within each half the order of the entries is kept.
        m_recipePage?.SetupButtons([.. m_entries.Where(e => e.Level <= level).Select(e => e.Recipe)], [.. m_entries.Where(e => e.Level > level).Select(e => e.Recipe)]);
        // Highlight and timer both go by recipeId, which SetupButtons may have just given to other
        // buttons, so they come after it.
        HighlightRecipe(activeCraftMachineProvider.selectedRecipe?.id);
        RefreshTimer();
    }

    /// <summary>
    /// Entries are added level by level, so for an id listed twice the one of the lowest level is
    /// taken.
    /// </summary>
    private void OnRecipeClicked(string id) => activeCraftMachineProvider.SelectRecipe(m_entries.Find(e => e.Recipe.id == id).Recipe);

    private void RefreshTimer()
    {
        // Comparing with true also covers a missing page, where the call gives null. A machine
        // without a recipe, a finished one, or a recipe that got no button ends in HideTimer.
        if (m_craftMachine is { recipe: { } recipe, isFinished: false } && m_recipePage?.TryGetRecipeButtonByRecipeId(recipe.id, out var button) == true)
        {
            m_recipeTimer?.SetRecipeButton(button!);
            m_recipeTimer?.SetCraftMachine(m_craftMachine);
            m_recipeTimer?.Object.SetActive(true);
            return;
        }
        HideTimer();
    }

    private void HideTimer() => m_recipeTimer?.Object.SetActive(false);
}

public sealed class CraftRecipePage : KeelBehaviour
{
    [Authored] private List<RecipeButton> m_recipeButtons = [];

    public event Action<string>? RecipeClicked;

    /// <summary>What has no button isn't shown.</summary>
    public void SetupButtons(IReadOnlyCollection<CraftRecipeConfig> unlocked, IReadOnlyCollection<CraftRecipeConfig> locked)
    {
        Object.SetActive(unlocked.Count + locked.Count > 0);
        var recipes = unlocked.Concat(locked).ToList();
        // Runs over the buttons and not the recipes, so that leftovers of a longer list are
        // cleared: after a machine with 5 recipes, one with 3 empties buttons 3 and 4.
        for (var i = 0; i < m_recipeButtons.Count; i++)
        {
            var button = m_recipeButtons[i];
            if (i >= recipes.Count)
            {
                button.Clear();
                continue;
            }
            // Init sets the id before its first await, so the button can be found by it at once;
            // only the icon may come later.
            button.Init(recipes[i]).Forget(button);
            // Unlocked recipes fill the first places: with 2 of them, index 2 is the first locked
            // one.
            button.SetLock(i >= unlocked.Count);
            button.Object.SetActive(true);
        }
    }

    public void HighlightRecipe(string? id)
    {
        // Clear leaves recipeId in place, so isNotEmpty keeps an emptied button from lighting up
        // for its former recipe. A null id puts out every highlight.
        foreach (var button in m_recipeButtons) button.isHighlighted = button.isNotEmpty && button.recipeId == id;
    }

    /// <summary>
    /// Find gives null when nothing matches, so the out value and the result come from the same
    /// search.
    /// </summary>
    public bool TryGetRecipeButtonByRecipeId(string id, out RecipeButton? button) => (button = m_recipeButtons.Find(b => b.recipeId == id)) != null;

    protected override void OnCreated()
    {
        this.CheckAny(m_recipeButtons);
        foreach (var button in m_recipeButtons) button.Clicked += OnClicked;
    }

    protected override void OnDestroy()
    {
        foreach (var button in m_recipeButtons) button.Clicked -= OnClicked;
    }

    private void OnClicked(string id) => RecipeClicked?.Invoke(id);
}

/// <summary>
/// One reusable place for a recipe: Init fills it, Clear empties it, and SetLock is applied
/// separately, because whether a recipe is locked depends on the machine and not on the recipe.
/// </summary>
public sealed class RecipeButton : KeelBehaviour
{
    [Authored] private AsyncImage? m_recipeIcon;
    [Authored] private Image? m_background;
    [Authored(Meaning = "Over things that the player still has none of")] private Image? m_blueprint;
    [Authored] private Image? m_highlight;
    [Authored] private SceneObject? m_lock;
    [Authored(Meaning = "Where the timer stands while this is being made")] private Transform? m_timerContainer;
    [Authored] private CellStyle m_baseStyle = new();
    [Authored] private CellStyle m_emptyStyle = new();
    [Authored] private Material? m_lockedMaterial;
    [Authored] private Color m_highlightedColor = Theme.Accent;

    public event Action<string>? Clicked;

    public string recipeId { get; private set; } = "";

    public bool isNotEmpty { get; private set; } = true;

    /// <summary>
    /// Read from the lock object instead of being stored; false when there is no such object.
    /// </summary>
    public bool isLocked => m_lock is { ActiveInHierarchy: true };

    public Transform? timerContainer => m_timerContainer;

    public bool isHighlighted
    {
        get;
        set
        {
            // The style not in use is disabled before the other is enabled. The highlight colour
            // is written last, so that it overrides whatever the style has set.
            field = value;
            (isNotEmpty ? m_emptyStyle : m_baseStyle).Disable();
            (isNotEmpty ? m_baseStyle : m_emptyStyle).Enable(m_background, m_highlight);
            if (value) m_highlight?.Color = m_highlightedColor;
        }
    }

    [Dependency] private ICraftRecipeMediator craftRecipeMediator { get; set; } = null!;

    public async Task Init(CraftRecipeConfig recipe)
    {
        // Comes before the injected mediator is used below, since the page may call Init on a
        // button that hasn't been active yet.
        BuildUp();
        (recipeId, isNotEmpty) = (recipe.id, true);
        m_blueprint?.Object.SetActive(!craftRecipeMediator.IsOneTimeRecipeCreated(recipe));
        if (m_recipeIcon != null) await m_recipeIcon.SetSpriteAsync(recipe.result.icon);
    }

    public void Clear()
    {
        // recipeId keeps its old value; isNotEmpty is what marks the place as free.
        m_blueprint?.Object.SetActive(false);
        isNotEmpty = isHighlighted = false;
        SetLock(false);
    }

    public void SetLock(bool isLocked)
    {
        m_lock?.SetActive(isLocked);
        // Null takes the locked material off again, so a reused button doesn't keep the look of
        // its last recipe.
        m_recipeIcon?.material = isLocked ? m_lockedMaterial : null;
        m_blueprint?.Material = isLocked ? m_lockedMaterial : null;
    }

    public void SelectRecipe()
    {
        // Locked buttons raise the event too, so their recipes can be selected and looked at; only
        // empty ones stay silent.
        if (isNotEmpty) Clicked?.Invoke(recipeId);
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_lock);
        this.CheckNotNull(m_highlight);
        this.CheckNotNull(m_recipeIcon);
        this.CheckNotNull(m_timerContainer);
        GetComponent<Button>()?.Clicked.Add(SelectRecipe);
    }
}

public sealed class CraftRecipeTimer : KeelBehaviour
{
    [Authored] private Image? m_progress;
    [Authored] private Label? m_timeText;

    private IReadOnlyCraftMachine? m_craftMachine;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public void SetRecipeButton(RecipeButton button)
    {
        // The new parent comes first, as the zeroed position below is relative to it.
        Transform.SetParent(button.timerContainer, keepWorld: false);
        ((RectTransform)Transform).AnchoredPosition = default;
    }

    public void SetCraftMachine(IReadOnlyCraftMachine machine) => m_craftMachine = machine;

    protected override void OnUpdate()
    {
        // Until the machine is started the last drawn values stay.
        if (m_craftMachine is not { isStarted: true } machine) return;
        var left = machine.totalFinishTime - timeProvider.utcTime;
        // Past the finish time the difference turns negative: 2 seconds late gives -2 s, which is
        // shown as zero.
        m_timeText?.Text = (left > TimeSpan.Zero ? left : TimeSpan.Zero).FormatTimeLong();
        m_progress?.FillAmount = machine.currentProgress;
    }
}
