namespace AV.Q4.Client.Core.Craft;

/// <summary>The machine that the window shows, and what is chosen there. All parts of the window learn it here.</summary>
public interface IActiveCraftMachineProvider
{
    event Action<CraftRecipeConfig?>? RecipeSelected;
    event Action<IReadOnlyCraftMachine>? CraftMachineChanged;
    event Action? CraftMachineStateUpdated;
    event Action? CraftStarted;
    event Action? CraftFinished;

    IReadOnlyCraftMachine? activeCraftMachine { get; }

    CraftRecipeConfig? selectedRecipe { get; }

    void SetActiveCraftMachine(IReadOnlyCraftMachine machine);

    void SelectRecipe(CraftRecipeConfig? recipe);

    void ClearActiveCraftMachine();

    /// <summary>Notices that a craft has ended, for as long as somebody looks at the machine.</summary>
    void Update();
}

public sealed class ActiveCraftMachineProvider : IActiveCraftMachineProvider, IDisposable
{
    private bool m_isCraftStarted;

    public event Action<CraftRecipeConfig?>? RecipeSelected;
    public event Action<IReadOnlyCraftMachine>? CraftMachineChanged;
    public event Action? CraftMachineStateUpdated;
    public event Action? CraftStarted;
    public event Action? CraftFinished;

    public IReadOnlyCraftMachine? activeCraftMachine { get; private set; }

    public CraftRecipeConfig? selectedRecipe { get; private set; }

    public void SetActiveCraftMachine(IReadOnlyCraftMachine machine)
    {
        ClearActiveCraftMachine();
        activeCraftMachine = machine;
        machine.StateUpdated += OnStateUpdated;
        CraftMachineChanged?.Invoke(machine);
        OnStateUpdated();
        SelectRecipe(machine.recipe ?? machine.availableRecipes.FirstOrDefault());
    }

    public void SelectRecipe(CraftRecipeConfig? recipe)
    {
        selectedRecipe = recipe;
        RecipeSelected?.Invoke(recipe);
    }

    public void ClearActiveCraftMachine()
    {
        activeCraftMachine?.StateUpdated -= OnStateUpdated;
        m_isCraftStarted = false;
    }

    public void Update()
    {
        if (!m_isCraftStarted || activeCraftMachine is not { isFinished: true }) return;
        m_isCraftStarted = false;
        CraftFinished?.Invoke();
    }

    public void Dispose() => activeCraftMachine?.StateUpdated -= OnStateUpdated;

    private void OnStateUpdated()
    {
        CraftMachineStateUpdated?.Invoke();
        if (m_isCraftStarted || activeCraftMachine is not { isStarted: true }) return;
        m_isCraftStarted = true;
        CraftStarted?.Invoke();
    }
}
