using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>
/// How authors write a rectangle: a word for each axis (left, center, right, fill; top, middle, bottom, fill), then
/// width, height and, if need be, an offset: "left top 164 64 8 -8". On a filled axis the size is what is added to the
/// parent's, so 0 is all of it. "fill" alone fills both, "fill 16" leaves a margin, "120 48" is a size for groups.
/// </summary>
internal static class RectText
{
    public static void Register()
    {
        SceneReader.Transforms["rect"] = static () => new RectTransform();
        SceneReader.ObjectAttributes["rect"] = (target, text) => Apply(Of(target), text);
        SceneReader.ObjectAttributes["anchors"] = (target, text) =>
        {
            var n = ValueParser.Numbers(text, 4);
            (Of(target).AnchorMin, Of(target).AnchorMax) = (new Vector2(n[0], n[1]), new Vector2(n[2], n[3]));
        };
        SceneReader.ObjectAttributes["pivot"] = (target, text) =>
        {
            var n = ValueParser.Numbers(text, 2);
            Of(target).Pivot = new Vector2(n[0], n[1]);
        };
    }

    public static void Apply(RectTransform rect, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var named = words.TakeWhile(w => char.IsLetter(w[0])).ToArray();
        var numbers = words.Length == named.Length ? [] : ValueParser.Numbers(string.Join(' ', words[named.Length..]), words.Length - named.Length);
        if (named is ["fill"])
        {
            if (numbers.Length > 1) throw new FormatException("\"fill\" takes one margin");
            rect.Fill(numbers.ElementAtOrDefault(0));
            return;
        }
        if (named.Length is not (0 or 2) || numbers.Length is not (0 or 2 or 4)) throw new FormatException($"\"{text}\" is no rectangle");
        if (named.Length == 2)
        {
            var (x, y) = (Across(named[0]), Upwards(named[1]));
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(x.Min, y.Min), new Vector2(x.Max, y.Max), new Vector2(x.Pivot, y.Pivot));
        }
        if (numbers.Length >= 2) rect.SizeOffset = new Vector2(numbers[0], numbers[1]);
        if (numbers.Length == 4) rect.AnchoredPosition = new Vector2(numbers[2], numbers[3]);
    }

    private static RectTransform Of(SceneObject target) =>
        target.Transform as RectTransform ?? throw new FormatException($"\"{target.Name}\" is no part of the interface");

    private static (float Min, float Max, float Pivot) Across(string word) => word switch
    {
        "left" => (0, 0, 0),
        "center" => (0.5f, 0.5f, 0.5f),
        "right" => (1, 1, 1),
        "fill" => (0, 1, 0.5f),
        _ => throw new FormatException($"\"{word}\" should be left, center, right or fill"),
    };

    private static (float Min, float Max, float Pivot) Upwards(string word) => word switch
    {
        "bottom" => (0, 0, 0),
        "middle" => (0.5f, 0.5f, 0.5f),
        "top" => (1, 1, 1),
        "fill" => (0, 1, 0.5f),
        _ => throw new FormatException($"\"{word}\" should be top, middle, bottom or fill"),
    };
}
