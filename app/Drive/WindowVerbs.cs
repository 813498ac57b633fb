using System.Numerics;
using System.Text.RegularExpressions;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.App.Drive;

/// <summary>Lines that change the window's size and the language, and check whether everything on the screen still fits.</summary>
internal static class WindowVerbs
{
    private static readonly (int Width, int Height)[] s_sizes = [(1280, 720), (1920, 1080), (1024, 768), (2560, 1080)];

    /// <param name="sparesPictures">Whether "look" draws only what has a fault.</param>
    public static void Add(ScriptRunner runner, ScriptHost host, bool sparesPictures)
    {
        runner.Add("size", line => Resize((int)line.Amount(0), (int)line.Amount(1)));
        runner.Add("look", line => Look(line, host, sparesPictures));
        runner.Add("language", SpeakLanguage);
    }

    /// <summary>language CODE: as if the player had chosen it; on a first line, as if his system spoke it.</summary>
    private static IEnumerable<bool> SpeakLanguage(ScriptLine line)
    {
        Localization.Language = line.Value(0);
        yield return true;
    }

    /// <summary>size W H: as if the player pulled the window there.</summary>
    private static IEnumerable<bool> Resize(int width, int height)
    {
        if (!Window.Resize(width, height)) throw new ScriptFailure($"the window stays at {Screen.WindowSize.X:0} x {Screen.WindowSize.Y:0}");
        // Gives the interface time to lay itself out anew.
        foreach (var _ in ScriptRunner.Frames(0.1f)) yield return true;
    }

    /// <summary>look NAME: a picture in every size and language; fails where a text is cut off or a button lies outside.</summary>
    private static IEnumerable<bool> Look(ScriptLine line, ScriptHost host, bool sparesPictures)
    {
        var (size, language) = (Screen.WindowSize, Localization.Language);
        var faults = new List<string>();
        // Few changes of the language: after each the hub fetches its texts and advertisements anew.
        foreach (var other in Localization.Languages)
        {
            Localization.Language = other;
            foreach (var (width, height) in s_sizes)
            {
                foreach (var _ in Resize(width, height)) yield return true;
                var found = FindFaults().Select(f => $"{width}x{height} {other}: {f}").ToList();
                faults.AddRange(found);
                if (found.Count > 0 || !sparesPictures) host.RequestPicture($"{line.Value(0)}-{width}x{height}-{other}.png");
                yield return true;
            }
        }
        Localization.Language = language;
        foreach (var _ in Resize((int)size.X, (int)size.Y)) yield return true;
        if (faults.Count > 0) throw new ScriptFailure(string.Join("\n  ", faults));
    }

    private static IEnumerable<string> FindFaults()
    {
        var screen = new Rect(-1, -1, Screen.Width + 2, Screen.Height + 2);
        foreach (var label in Scenes.FindAll<Label>())
        {
            if (label.IsCut && IsSeen(label)) yield return $"\"{label.Text}\" is cut off ({label.Object.Path})";
            if (IsForeign(label) && IsSeen(label)) yield return $"\"{label.Text}\" is in another language ({label.Object.Path})";
        }
        foreach (var button in Scenes.FindAll<Button>())
        {
            // Buttons in a list may lie outside the screen: the player scrolls to them.
            if (button.Transform is not RectTransform rect || button.GetComponentInParent<Mask>() != null) continue;
            if (button.Object.GetComponentInChildren<Graphic>() is not { } graphic || !IsSeen(graphic)) continue;
            var area = rect.WorldRect;
            if (IsOfHub(button))
            {
                if (IsCoveredByNeighbour(rect)) yield return $"the button {button.Object.Path} lies under something else";
                // Areas that close what is open are larger than any screen, and notices wait outside until they slide in.
                if (area.Width > screen.Width || !screen.Overlaps(area)) continue;
            }
            if (!screen.Contains(new Vector2(area.X, area.Y)) || !screen.Contains(new Vector2(area.X + area.Width, area.Y + area.Height)))
            {
                yield return $"the button {button.Object.Path} lies outside";
            }
        }
    }

    /// <summary>Whether a finger on its middle would touch something else of the same layer. Popups lie on a layer of their own.</summary>
    private static bool IsCoveredByNeighbour(RectTransform rect) =>
        HitTest.Top(rect.WorldRect.Center) is { } top && top.Rect.Canvas == rect.Canvas
        && !top.Transform.IsWithin(rect) && !rect.IsWithin(top.Transform);

    /// <summary>
    /// True for a text that isn't in the chosen language. Names of languages and keys don't count, nor do short words, as
    /// times ("5 min") follow a second later, nor the hub's texts, which change only after its server has answered.
    /// </summary>
    private static bool IsForeign(Label label)
    {
        var text = Regex.Replace(label.Text, "<[^>]*>", "");
        if (text is "English" or "Русский" or "Space" || IsOfHub(label)) return false;
        var isRussian = Regex.IsMatch(text, "[А-я]{4}");
        return Localization.Language == "ru" ? !isRussian && Regex.IsMatch(text, "[A-Za-z]{4}") : isRussian;
    }

    private static bool IsOfHub(Component component) => component.Object.Path.StartsWith(nameof(ServiceLocator), StringComparison.Ordinal);

    private static bool IsSeen(Graphic graphic)
    {
        for (Transform? at = graphic.Transform; at != null; at = at.Parent)
        {
            if (at.Object.GetComponent<UiGroup>() is { Alpha: 0 }) return false;
        }
        return graphic.Object.ActiveInHierarchy && graphic.Color.A > 0;
    }
}
