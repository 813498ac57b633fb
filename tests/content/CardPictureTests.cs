using System.Numerics;
using Quarry.App;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Content.Tests;

/// <summary>Rows of cards stretch the pictures to their cells, so the pictures must be cut to the same shape.</summary>
public sealed class CardPictureTests
{
    [Theory]
    [InlineData("Hub/Ui/Cards/CardRow")]
    [InlineData("Hub/Ui/Cards/ResultRow")]
    public void Cards_are_shown_in_their_own_shape(string row)
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote", "Hub"));
        Screen.SetWindowSize(1080, 1920);
        var list = new SceneObject("List", null, new RectTransform());
        list.AddComponent<Canvas>();
        ((RectTransform)list.Transform).Pin(new Vector2(0.5f), new Vector2(672, 1000), Vector2.Zero);

        var cards = Assets.Load<SceneObject>(row)!.Clone(list.Transform);
        Layout.Settle();
        var cell = ((RectTransform)cards.GetComponentsInChildren<Image>().First(i => i.Object.Name == "Picture").Transform).Size;
        var picture = Assets.Load<Sprite>("Hub/Cards/Long/conveyor")!;

        Assert.InRange(cell.X / cell.Y / (picture.Width / (float)picture.Height), 0.95f, 1.05f);
    }
}
