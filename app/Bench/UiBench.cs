/*
 * Measures frames of the interface in three cases: a page at rest, the same page moving, and a
 * long list scrolling. Idle and Moving open the gallery scene, while ListAllocated builds a canvas
 * with a table fed by Rows. All of them go through Start, which must add the content folder before
 * anything is loaded.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Measuring;
using Quarry.Engine.Ui;

namespace Quarry.App.Bench;

/// <summary>What the interface costs with the real kit and no window.</summary>
internal static class UiBench
{
    private const float FrameTime = 1 / 60f;

    /// <summary>Microseconds a frame of a full page on which nothing happens.</summary>
    public static double Idle()
    {
        OpenGallery();
        return Measure.Milliseconds(static () => GameLoop.RunFrame(FrameTime), calls: 200) * 1000;
    }

    /// <summary>Milliseconds a frame in which something on the same page moves.</summary>
    public static double Moving()
    {
        var page = (RectTransform)OpenGallery().FindDescendant("Page")!.Transform;
        var at = 0f;
        return Measure.Milliseconds(() =>
        {
            // Runs through 0 to 6 and starts again, so the position differs from that of the frame
            // before and no frame finds the page at rest.
            page.AnchoredPosition = new Vector2(at++ % 7, 0);
            GameLoop.RunFrame(FrameTime);
        }, calls: 50);
    }

    /// <summary>Bytes a frame while a list of 10,000 rows runs by.</summary>
    public static double ListAllocated()
    {
        Start();
        var canvas = new SceneObject("Canvas", transform: new RectTransform());
        canvas.AddComponent<Canvas>();
        var view = Assets.Load<SceneObject>("Ui/ScrollView")!.Clone(canvas.Transform);
        var table = view.AddComponent<TableView>();
        (table.Scroll, table.Spacing) = (view.GetComponent<ScrollView>(), 8);
        table.Source = new Rows(Assets.Load<SceneObject>("Ui/ListRow")!);
        var offset = 0f;
        // A row takes 88 and the spacing 8, so 310 a frame moves on by about three rows. 3,000
        // calls add up to 930,000, which wraps once to the top; the limit of 900,000 stays within
        // the 960,000 or so of the list.
        return Measure.AllocatedBytes(() =>
        {
            // Up and down the whole list, a few rows a frame.
            offset += 310;
            table.Scroll!.Offset = new Vector2(0, offset % 900_000);
            GameLoop.RunFrame(FrameTime);
        }, calls: 3000);
    }

    private static void Start()
    {
        EngineParts.Start();
        Screen.SetWindowSize(1920, 1080);
        Assets.AddFolder(Application.ContentPath);
    }

    private static SceneObject OpenGallery()
    {
        Start();
        var scene = Assets.Load<SceneContent>("Scenes/Probe/Gallery")!;
        return Scenes.Replace(scene.Name, scene.Roots).Roots[0];
    }

    private sealed class Rows(SceneObject template) : ITableSource
    {
        /// <summary>
        /// Written out beforehand, so that making the titles doesn't count as bytes of a frame.
        /// </summary>
        private readonly string[] m_titles = [.. Enumerable.Range(1, 10_000).Select(i => $"Row {i}")];
        /// <summary>
        /// Remembers the label of each cell, so that a reused cell needs no search. CellFor relies
        /// on Make having entered the cell here; an unknown one would throw.
        /// </summary>
        private readonly Dictionary<TableCell, Label> m_labels = [];

        public int RowCount => m_titles.Length;

        public float HeightOf(int row) => 88;

        public TableCell? CellFor(TableView table, int row)
        {
            // Takes a free cell if the table has one and clones the template only otherwise. Rows
            // count from 0, titles from 1: row 0 shows "Row 1".
            var cell = table.TakeFree("ListRow") ?? Make(table);
            m_labels[cell].Text = m_titles[row];
            return cell;
        }

        private TableCell Make(TableView table)
        {
            var made = template.Clone(table.Scroll!.Content).GetComponent<TableCell>()!;
            m_labels[made] = TemplateIds.Find(made.Object, "title")!.GetComponent<Label>()!;
            return made;
        }
    }
}
