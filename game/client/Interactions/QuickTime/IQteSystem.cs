/*
 * Declares the contracts for timed chances: what one offers, the system that registers them and
 * can be switched on and off, and the source of their icons.
 */
using System.Numerics;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

public enum QteType
{
    EXPLODE,
}

/// <summary>A chance that the player must take in time.</summary>
public interface IQte
{
    QteType qteType { get; }

    Vector3 position { get; }

    bool canStartup { get; }

    void Startup();

    void PerformAction();
}

public interface IQteSystem
{
    bool isActive { get; }

    void RegisterQte(IQte qte);

    void UnregisterQte(IQte qte);

    void ActivateSystem();

    void DeactivateSystem();
}

public interface IQteIconProvider
{
    /// <summary>
    /// May be null, so callers must cope with a type that has no icon.
    /// </summary>
    Sprite? GetQteSprite(QteType type);
}
