/*
 * Checks how durations are worded, how a localized label gets and loses its text, and how saved
 * preferences cope with unreadable data. The constructor installs a small text table in English
 * and Russian, and the tests read results back through it. The label tests drive
 * RichTextLocalization and look only at what arrives in the Label on the same object. The
 * preference test works in a temporary directory and also compares the log that the base class
 * collects.
 */
using AV.Q4.Client;
using AV.Q4.Scripts.Client.Core.UI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Toolkit.Tests;

public class TextTests : ToolkitTest
{
    public TextTests() => Localization.SetTable("UI", """
        {
          "timeFormat_s": { "en": "{0} s", "ru": "{0} с" },
          "timeFormat_m": { "en": "{0} min", "ru": "{0} мин" },
          "timeFormat_h": { "en": "{0} h", "ru": "{0} ч" },
          "timeFormat_hm": { "en": "{0} h {1} min", "ru": "{0} ч {1} мин" }
        }
        """);

    [Theory]
    [InlineData("0:00:59", "00:00:59", "0 min", "59 s")]
    [InlineData("0:01:30", "00:01:30", "1 min", "1 min")]
    [InlineData("0:59:59", "00:59:59", "59 min", "59 min")]
    [InlineData("1:30:00", "01:30:00", "1 h 30 min", "1 h")]
    [InlineData("1.02:05:03", "26:05:03", "26 h 5 min", "26 h")]
    public void Durations_have_three_forms(string span, string full, string hoursAndMinutes, string shortest)
    {
        // Units are cut off, not rounded: 59 seconds give "0 min" in the middle form. Days turn
        // into hours, so "1.02:05:03" is 24 + 2 = 26 hours.
        var time = TimeSpan.Parse(span);
        Assert.Equal(full, time.FormatTimeLong());
        Assert.Equal(hoursAndMinutes, time.FormatTimeLocalized(new()).ToString());
        Assert.Equal(shortest, time.FormatTimeShortestLocalized(new()).ToString());
    }

    [Fact]
    public void A_localized_label_follows_the_language_until_it_gets_a_text_by_hand()
    {
        var label = new SceneObject("Text", null, new RectTransform()).AddComponent<Label>();
        var text = label.Object.AddComponent<RichTextLocalization>();
        Assert.Equal(" ", label.Text);
        text.StringReference = new LocalizedString("UI", "timeFormat_s", 5);
        Assert.Equal("5 s", label.Text);
        Localization.Language = "ru";
        Assert.Equal("5 с", label.Text);
        // Only the argument changes here; the reference to the table entry stays, so the text is
        // built again in the current language.
        text.SetArguments(6);
        Assert.Equal("6 с", label.Text);
        text.SetManualText("by hand");
        Localization.Language = "en";
        Assert.Equal("by hand", label.Text);
        // An empty label reads as one space, both before the first text and after this call.
        text.ClearReference(keepText: false);
        Assert.Equal(" ", label.Text);
    }

    [Fact]
    public void A_text_set_before_the_label_is_shown_stays()
    {
        var root = new SceneObject("Window", null, new RectTransform());
        // The window is inactive while its label is built and filled, so activating it comes after
        // the manual text and must not replace it.
        root.SetActive(false);
        var label = new SceneObject("Text", root.Transform, new RectTransform()).AddComponent<Label>();
        label.Object.AddComponent<RichTextLocalization>().SetManualText("by hand");
        root.SetActive(true);
        Assert.Equal("by hand", label.Text);
    }

    [Fact]
    public void Preferences_keep_objects_and_survive_damaged_ones()
    {
        Application.DataPath = Directory.CreateTempSubdirectory("quarry").FullName;
        var preferences = new PrefSerializer();
        preferences.SaveToPref(new List<int> { 1, 2 }, "numbers");
        Assert.Equal([1, 2], preferences.LoadFromPref<List<int>>("numbers")!);
        // The closing bracket is missing, so the stored text is no valid list and loading has to
        // give null instead of throwing.
        Engine.Files.Preferences.Set("numbers", "[1, 2");
        Assert.Null(preferences.LoadFromPref<List<int>>("numbers"));
        preferences.DeleteKey("numbers");
        Assert.Null(preferences.LoadFromPref<List<int>>("numbers"));
        // The whole list is compared, so one more log entry from any step above fails the test.
        Assert.Equal(["Error", "Warning"], Logged.Select(l => l.Split(':')[0]));
    }
}
