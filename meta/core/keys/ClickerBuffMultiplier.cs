/*
 * Powers of two from 1 to 8, each equal to the number in its member's name.
 */
namespace Ambervale.Lodestar.DataModel;

public enum ClickerBuffMultiplier
{
    X1 = 1,
    X2 = 2,
    X4 = 4,
    X8 = 8,
}
