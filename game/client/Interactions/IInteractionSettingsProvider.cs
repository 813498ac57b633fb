/*
 * Lets callers ask, by kind of interaction, for its settings or for its picture, which may be
 * null.
 */
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.InteractiveObjects
{
    public interface IInteractionSettingsProvider
    {
        InteractionSettings GetInteractionSettings(InteractionType type);
    }
}

namespace AV.Q4.Client.Core
{
    public interface IInteractionIconProvider
    {
        Sprite? GetInteractionSprite(InteractionType type);
    }
}
