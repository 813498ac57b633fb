namespace AV.Q4.Client.Core.Combat.Interfaces;

/// <summary>Hears of the trigger of a mounted weapon.</summary>
public interface IPressListener
{
    void OnPress();

    void OnRelease();
}

public interface IShootListener
{
    void OnShoot();
}
