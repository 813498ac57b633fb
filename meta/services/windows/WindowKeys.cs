/*
 * Turns window and controller keys into numbers and tests whether numbers name existing ones; the
 * pair overloads all end in the one with two ints, which wants both halves valid.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.Helpers.Extensions;

/// <summary>Checks the numbers by which configs name a window and its controller.</summary>
public static class ControllerExtensions
{
    public static int GetInt(this Controllers key) => (int)key;

    /// <summary>
    /// Zero is refused even where the enum defines it.
    /// </summary>
    public static bool IsValidController(int key) => key != 0 && Enum.IsDefined((Controllers)key);

    public static bool IsValidWindow(int key) => key != 0 && Enum.IsDefined((Windows)key);

    /// <summary>
    /// The list pattern also turns down null and arrays of any length but two.
    /// </summary>
    public static bool IsValidControllerWindow(int[]? pair) => pair is [var controller, var window] && IsValidControllerWindow(controller, window);

    public static bool IsValidControllerWindow(float[]? pair) => pair is [var controller, var window] && IsValidControllerWindow(controller, window);

    public static bool IsValidControllerWindow(int controller, int window) => IsValidController(controller) && IsValidWindow(window);

    /// <summary>
    /// The cast cuts the fraction off: 3.9 is checked as 3, while 0.5 becomes 0 and fails.
    /// </summary>
    public static bool IsValidControllerWindow(float controller, float window) => IsValidControllerWindow((int)controller, (int)window);

    public static bool IsValidControllerWindow(Vector2 pair) => IsValidControllerWindow(pair.X, pair.Y);
}

public static class WindowExtensions
{
    public static int GetInt(this Windows key) => (int)key;
}
