/*
 * Walks through the tutorials as data, without running the hub: JSON configs give the steps, the
 * XML of the screens and the source text of the views show who reports them. The first test takes
 * the tutorials in an order their requirements allow and follows each from its start step to its
 * finish step, with FindTrouble judging the steps between. Troubles are gathered in one list, so a
 * single run names them all. The second test looks at single triggers in their windows.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Ambervale.Lodestar.Constants;

namespace Quarry.Meta.Tests.Screens;

/// <summary>
/// Checks that a new player can finish every step of the hub's tutorials: some screen, or its code, must offer the step.
/// </summary>
public sealed class LessonWalkTests
{
    /// <summary>
    /// Both are values in a step's stepModifiers: the first demands a gap in the shade, the second
    /// exempts the step from all checks.
    /// </summary>
    private const int Fade = 1;
    private const int SelfAction = 3;

    /// <summary>
    /// The elements of all files lie in one flat list, so a search tells that something exists, not
    /// in which screen.
    /// </summary>
    private readonly List<XElement> m_ui =
        [.. Directory.GetFiles(Path.Combine(HubFiles.Folder, "Ui"), "*.xml", SearchOption.AllDirectories).SelectMany(f => XDocument.Load(f).Descendants())];
    private readonly string m_code = string.Join('\n', Directory.GetFiles(Path.Combine(HubFiles.Folder, "../../meta/views"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));

    [Fact]
    public void A_new_player_can_finish_every_step_of_every_tutorial()
    {
        var tutorials = Read("tutorials").AsArray().ToDictionary(t => (string)t!["id"]!, t => t!);
        var left = Read("gameSettings")["actualTutorials"]!["v2"]!.AsArray().Select(id => (string)id!).ToList();
        var (finished, stuck) = (new HashSet<string>(), new List<string>());
        // A tutorial that requires nothing passes at once, since All is true for an empty list. If
        // B requires A, A is taken first and B in a later round. When none fits, Find gives null
        // and the loop ends; what is left waits for itself or for something outside the list.
        while (left.Find(id => tutorials[id]["requiredTutors"]!.AsArray().All(r => finished.Contains((string)r!))) is { } next)
        {
            left.Remove(next);
            // Counted as finished even if a step turns out to be stuck, so one trouble is not
            // reported again for all that depend on it.
            finished.Add(next);
            if (!Uses("TutorialStartView", "tutorialId", next)) stuck.Add($"{next}: no window begins it");
            var step = tutorials[next]["steps"]!.AsArray().Single(s => (bool?)s!["start"] == true)!;
            // The finish step ends the walk and is not checked itself. The chain must lead to it,
            // and a nextStep that names no step makes Single throw.
            while ((bool?)step["finish"] != true)
            {
                stuck.AddRange(FindTrouble(next, (string)step["id"]!));
                var after = (string?)step["actions"]!["defaultClient"]!["nextStep"];
                step = tutorials[next]["steps"]!.AsArray().Single(s => (string?)s!["id"] == after)!;
            }
        }
        stuck.AddRange(left.Select(id => $"{id}: what it requires never ends"));
        Assert.True(stuck.Count == 0, string.Join("\n", stuck));
    }

    /// <summary>Whichever button led there: the step looks at the window itself.</summary>
    [Theory]
    [InlineData("open_hub_screen", "Holders/Menu.xml", "Hub/Ui/Windows/Hub")]
    [InlineData("open_gacha_screen", "Holders/Menu.xml", "Hub/Ui/Holders/Gacha")]
    [InlineData("close_gacha_screen", "Holders/Gacha.xml", null)]
    [InlineData("close_collection_screen", "Windows/Collection.xml", "Hub/Ui/Kit/Screen")]
    [InlineData("open_merge_screen", "Holders/Menu.xml", "Hub/Ui/Holders/Merge")]
    [InlineData("close_merge_screen", "Holders/Merge.xml", null)]
    [InlineData("open_task_screen", "Holders/Menu.xml", "Hub/Ui/Holders/Quests")]
    [InlineData("open_custom_avatar_screen", "Holders/Menu.xml", "Hub/Ui/Holders/Avatar")]
    public void A_step_that_wants_a_window_open_or_closed_asks_for_just_that(string step, string file, string? window)
    {
        var asking = XDocument.Load(Path.Combine(HubFiles.Folder, "Ui", file)).Descendants("TutorialOnActivationNextStep")
            .Single(e => (string?)e.Attribute("stepToSkip") == step);
        // The step's name decides: one that starts with "open" needs onActivation="yes", and for a
        // closing one a missing attribute is as good as any other value.
        Assert.Equal(step.StartsWith("open"), (string?)asking.Attribute("onActivation") == "yes");
        // Null means that the element around the trigger uses no template.
        Assert.Equal(window, (string?)asking.Parent!.Attribute("template"));
    }

    /// <summary>
    /// Gives no message, one or two for a step. SelfAction is asked first and ends the search even
    /// if the step has a shade.
    /// </summary>
    private IEnumerable<string> FindTrouble(string tutorial, string step)
    {
        var shown = Read("tutorialsUI").AsArray().Single(t => (string?)t!["id"] == tutorial)!["steps"]!.AsArray().Single(s => (string?)s!["id"] == step)!;
        var modifiers = shown["stepModifiers"]!.AsArray().Select(m => (int)m!).ToList();
        if (modifiers.Contains(SelfAction)) yield break;
        if (modifiers.Contains(Fade) && !m_ui.Exists(e => e.Name == "TutorialMaskMarker" && (string?)e.Attribute("tutorialId") == tutorial && (string?)e.Attribute("stepId") == step))
            yield return $"{tutorial}, {step}: the shade has no gap";
        // Any one of three will do: a trigger on activation, a tutorStepsToFinish entry on any
        // element, or a mention in the views' code.
        if (!Uses("TutorialOnActivationNextStep", "stepToSkip", step) && !Uses(null, "tutorStepsToFinish", step) && !IsFinishedByCode(step))
            yield return $"{tutorial}, {step}: nobody reports that it is done";
    }

    /// <summary>Whether the code of a view names the step, as a text or by its constant.</summary>
    private bool IsFinishedByCode(string step) =>
        m_code.Contains($"\"{step}\"")
        || typeof(TutorialConstants).GetFields().Where(f => f.IsLiteral && step.Equals(f.GetRawConstantValue()))
            .Any(f => Regex.IsMatch(m_code, $@"TutorialConstants\.{f.Name}\b"));

    /// <summary>
    /// A null component accepts any element. The attribute may hold several values, as in "a; b",
    /// and whole entries are compared, so "open" does not match "open_hub_screen". A missing
    /// attribute counts as no.
    /// </summary>
    private bool Uses(string? component, string attribute, string value) =>
        m_ui.Exists(e => (component == null || e.Name == component) && ((string?)e.Attribute(attribute))?.Split("; ").Contains(value) == true);

    private static JsonNode Read(string config) => JsonNode.Parse(File.ReadAllText(Path.Combine(HubFiles.Folder, "Configs", config + ".json")))!;
}
