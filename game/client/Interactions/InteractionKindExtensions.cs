/*
 * Sorts kinds of interaction for the manager: taking may go on while the button is held, and a way
 * out counts as farther away when the nearest object is sought. A kind in neither list gets false
 * from both.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

internal static class InteractionKindExtensions
{
    /// <summary>He has more in his bag afterwards.</summary>
    public static bool IsTaking(this InteractionType type) => type is InteractionType.PICKUP_ITEM or InteractionType.OPEN_CONTAINER
        or InteractionType.CHECK_CORPSE or InteractionType.OPEN_HOOD or InteractionType.CHOP_TREE or InteractionType.MINE_RESOURCE;

    /// <summary>He is somewhere else afterwards.</summary>
    public static bool IsWayOut(this InteractionType type) => type is InteractionType.USE_LADDER or InteractionType.USE_LADDER_DOWN
        or InteractionType.GLIDE_FROM_PANDUS or InteractionType.JUMP_OVER_PIT or InteractionType.CROUCH_INTO_HOLE or InteractionType.CLIMB_ON_WALL
        or InteractionType.JUMP_FROM_WALL or InteractionType.TELEPORT_TO_LOCATION or InteractionType.COMPLETE_LEVEL;
}
