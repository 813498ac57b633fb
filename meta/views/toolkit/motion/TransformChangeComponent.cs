using System.Globalization;
using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Puts its object into another scale, turn or place when an event or an animation says so: three numbers with commas.</summary>
public sealed class TransformChangeComponent : Component
{
    [AuthoredAction]
    public void SetScale(string value) => Transform.LocalScale = StringToVector3(value);

    /// <param name="value">Degrees.</param>
    [AuthoredAction]
    public void SetRotation(string value) => Transform.EulerAngles = StringToVector3(value);

    [AuthoredAction]
    public void SetPosition(string value) => Transform.Position = StringToVector3(value);

    /// <returns>Zero when it isn't three numbers.</returns>
    public static Vector3 StringToVector3(string value)
    {
        Span<float> numbers = stackalloc float[3];
        var parts = value.Split(',');
        if (parts.Length < numbers.Length) return Vector3.Zero;
        for (var i = 0; i < numbers.Length; i++)
        {
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return Vector3.Zero;
        }
        return new Vector3(numbers);
    }
}
