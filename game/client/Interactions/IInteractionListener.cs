namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Hears of a long interaction of its object.</summary>
public interface IInteractionListener
{
    void OnInitialize();

    void OnStartInteraction();

    void OnEndInteraction();
}

/// <summary>Something that the player looks at for as long as he likes.</summary>
public interface IExploredObject
{
    void StartExplore();

    void EndExplore();
}
