/*
 * Builds the player's house at four levels of repair, each in a wood tone and in red. Make sets up
 * one model: it registers the materials, builds the fixed house through a fresh instance, then
 * hangs the door from it as a node of its own. Build goes from foundation over walls, windows,
 * roof and chimney to the additions a level brings, and its helpers read the level to choose
 * between broken, patched and finished parts. They share one shape, whose Material has to be 0
 * again when a method ends, and one random sequence, so the order of calls decides the look.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>The player's own house, from half a roof to a homestead. Front and door look to +z; 8 wide, 6 deep.</summary>
internal sealed class HomeHouse
{
    /// <summary>
    /// Half the width, half the depth, then the heights of floor, eaves and ridge above the ground.
    /// Walls, roof and panels are derived from these, but the places of windows along a wall and
    /// the porch's own measures are plain numbers to be fitted by hand.
    /// </summary>
    private const float Half = 4;
    private const float Deep = 3;
    private const float Floor = 0.35f;
    private const float Eaves = 3.1f;
    private const float Ridge = 5.3f;

    private readonly Shape m_shape;
    private readonly Color m_paint;
    private readonly int m_level;
    private readonly int m_glass;
    private readonly int m_lit;
    private readonly int m_cloth;
    /// <summary>
    /// The same seed for each house: paint takes no part in the draws, so both colours of a level
    /// have the same boards and gaps. Adding or dropping a draw changes what is drawn after it.
    /// </summary>
    private readonly Random m_random = new(11);

    private HomeHouse(Shape shape, Color paint, int level, int glass, int lit, int cloth) =>
        (m_shape, m_paint, m_level, m_glass, m_lit, m_cloth) = (shape, paint, level, glass, lit, cloth);

    public static IEnumerable<(string, Model)> All()
    {
        for (var level = 0; level < 4; level++)
        {
            yield return ($"HomeHouse{level}", Make(Palette.Wood.Times(1.02f), level));
            yield return ($"HomeHouse{level}Red", Make(Color.Parse("#7E4A3E"), level));
        }
    }

    private static Model Make(Color paint, int level)
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        var lit = model.AddMaterial(new ModelMaterial("LitWindow", Glow: 0.9f) { GlowColor = Palette.Lamp });
        // While the next house grows over this one, its shadow would still lie on the new roof.
        var cloth = model.AddMaterial(new ModelMaterial("RoofCloth") { CastsShadows = false });
        var house = model.Add("House", s =>
        {
            s.Grounding = (0.35f, 1.8f);
            new HomeHouse(s, paint, level, glass, lit, cloth).Build();
        });
        var door = level == 0 ? Palette.DarkWood : Color.Parse("#6A3F35").Times(1 + level * 0.06f);
        // The hinge is at the left edge of an opening 1 wide, and the boards run from there in +x.
        // The node is separate so that it can be turned, as level 0 does to leave the door ajar.
        var node = model.Add("Door", s =>
        {
            for (var i = 0; i < 5; i++) s.Box(new Vector3(0.1f + i * 0.2f, 1, 0), new Vector3(0.19f, 2, 0.05f), door.Times(0.94f + i % 2 * 0.1f));
            foreach (var y in (float[])[0.35f, 1.6f]) s.Box(new Vector3(0.5f, y, 0.035f), new Vector3(0.94f, 0.12f, 0.03f), door.Times(0.8f));
            s.Box(new Vector3(0.88f, 1, 0.06f), new Vector3(0.05f, 0.14f, 0.05f), Palette.Steel);
        }, new Vector3(-0.5f, Floor, Deep), house);
        if (level == 0) node.Rotation = Engine.Rotations.Euler(0, -64, 0);
        return model;
    }

    private void Build()
    {
        var s = m_shape;
        s.Box(new Vector3(0, Floor / 2, 0), new Vector3(Half * 2 + 0.3f, Floor, Deep * 2 + 0.3f), Palette.Stone.Times(0.8f));
        if (m_level == 0) s.Box(new Vector3(0, Floor + 0.01f, 0), new Vector3(Half * 2, 0.03f, Deep * 2), Palette.DarkWood);
        s.Box(new Vector3(0, 0.1f, Deep + 0.55f), new Vector3(1.5f, 0.2f, 0.8f), Palette.Stone);

        // isOpen gets the centre of a board and the height above the floor, not the ground. The
        // four boards centred 0.125 and 0.375 to either side of 0 give way to the door, an opening
        // from -0.5 to 0.5.
        Wall(new Vector3(0, 0, Deep), 0, Half, _ => Eaves, (x, y) => MathF.Abs(x) < 0.52f && y < 2.05f || IsWindow(MathF.Abs(x) - 2.3f, y));
        // Turned by 180 degrees, the wall's x runs the other way: the opening at 1.6 is at x =
        // -1.6 of the house, where the window is set below. The two must be changed together.
        Wall(new Vector3(0, 0, -Deep), 180, Half, _ => Eaves, (x, y) => IsWindow(x - 1.6f, y));
        foreach (var side in (float[])[-1, 1])
        {
            // The gable follows the roof: 5.3 in the middle, 4.2 halfway and 3.1 at the corners.
            Wall(new Vector3(side * Half, 0, 0), side * 90, Deep, x => Eaves + (Ridge - Eaves) * (1 - MathF.Abs(x) / Deep), (x, y) => IsWindow(x, y));
            foreach (var z in (float[])[-Deep, Deep]) s.Box(new Vector3(side * Half, (Floor + Eaves) / 2, z), new Vector3(0.24f, Eaves - Floor, 0.24f), Trim.Times(0.9f));
        }
        foreach (var x in (float[])[-2.3f, 2.3f]) Window(new Vector3(x, 0, Deep), 0);
        Window(new Vector3(-1.6f, 0, -Deep), 180);
        Window(new Vector3(Half, 0, 0), 90);
        Window(new Vector3(-Half, 0, 0), -90);
        Roof();
        Chimney();
        if (m_level >= 1) Bench();
        if (m_level >= 2) Porch();
        if (m_level == 3) Extras();
    }

    private Color Trim => m_level >= 2 ? Palette.Trim : Palette.DarkWood;

    /// <summary>
    /// Takes the distance from the middle of a window. The heights 0.85 to 2 fit the frames that
    /// Window centres 1.42 above the floor.
    /// </summary>
    private static bool IsWindow(float x, float y) => MathF.Abs(x) < 0.6f && y is > 0.85f and < 2;

    /// <summary>Upright boards from the floor to the height above them, around openings; the worse the house, the more are gone.</summary>
    private void Wall(Vector3 at, float yaw, float half, Func<float, float> height, Func<float, float, bool> isOpen) => m_shape.At(at, () =>
    {
        const float Board = 0.25f;
        for (var x = -half + Board / 2; x < half; x += Board)
        {
            // The level is tested first, so other levels take no draw for a missing board. At
            // level 0 about one in five is broken and loses 0.7 to 2.1 from its top.
            var (isGone, tone) = (m_level == 0 && m_random.NextSingle() < 0.2f, 0.88f + m_random.NextSingle() * 0.2f);
            var isPatch = m_level == 1 && m_random.NextSingle() < 0.18f;
            var top = height(x) - Floor - (isGone ? 0.7f + m_random.NextSingle() * 1.4f : 0);
            var color = (isPatch ? Palette.Wood.Times(1.3f) : m_level < 2 ? Color.Lerp(m_paint, Palette.Stone, 0.3f) : m_paint).Times(tone);
            // The bottom of the piece being gathered, or -1 while there is none.
            var from = -1f;
            // Walks up in cells of 0.05 and joins the solid ones into one box for each run. A
            // board through a window with its top at 2.75 becomes 0 to 0.85 and 2 to 2.75. The
            // walk goes up to one cell beyond the top, since a run is closed only by a cell that
            // isn't wall.
            for (var y = 0.025f; y <= top + 0.05f; y += 0.05f)
            {
                var isWall = y < top && !isOpen(x, y);
                if (isWall && from < 0) from = y - 0.025f;
                if (isWall || from < 0) continue;
                m_shape.Box(new Vector3(x, Floor + (from + y - 0.025f) / 2, isPatch ? 0.02f : 0), new Vector3(Board, y - 0.025f - from, 0.1f), color);
                from = -1;
            }
        }
    }, new Vector3(0, yaw, 0));

    private void Window(Vector3 at, float yaw) => m_shape.At(at + new Vector3(0, Floor + 1.42f, 0), () =>
    {
        var s = m_shape;
        foreach (var x in (float[])[-0.62f, 0.62f]) s.Box(new Vector3(x, 0, 0.04f), new Vector3(0.1f, 1.3f, 0.14f), Trim);
        foreach (var y in (float[])[-0.6f, 0.6f]) s.Box(new Vector3(0, y, 0.04f), new Vector3(1.34f, 0.1f, 0.16f), Trim);
        if (m_level == 0) return;
        if (m_level == 1)
        {
            for (var i = 0; i < 4; i++)
            {
                s.At(
                    new Vector3(0, -0.44f + i * 0.3f, 0.13f),
                    () => s.Box(Vector3.Zero, new Vector3(1.4f, 0.25f, 0.05f), Palette.Wood.Times(0.95f + m_random.NextSingle() * 0.3f)),
                    new Vector3(0, 0, m_random.NextSingle() * 10 - 5));
            }
            return;
        }
        // At level 2 the front windows alone are lit; yaw is passed as a plain 0 there, so the
        // exact comparison holds.
        var isLit = m_level == 3 || yaw == 0;
        s.Material = isLit ? m_lit : m_glass;
        s.Box(Vector3.Zero, new Vector3(1.16f, 1.14f, 0.06f), isLit ? Palette.Lamp.Times(0.2f) : Palette.Glass);
        s.Material = 0;
        s.Box(new Vector3(0, 0, 0.05f), new Vector3(0.05f, 1.1f, 0.05f), Trim);
        s.Box(new Vector3(0, 0.1f, 0.05f), new Vector3(1.16f, 0.05f, 0.05f), Trim);
        if (m_level < 3) return;
        foreach (var x in (float[])[-0.95f, 0.95f]) s.Box(new Vector3(x, 0, 0.08f), new Vector3(0.5f, 1.24f, 0.05f), Color.Parse("#4F6E62"));
        s.Box(new Vector3(0, -0.78f, 0.2f), new Vector3(1.2f, 0.2f, 0.24f), Palette.Wood);
        for (var i = 0; i < 5; i++) s.Rock(new Vector3(-0.46f + i * 0.23f, -0.62f, 0.2f), new Vector3(0.13f), i % 2 == 0 ? Palette.Leaves : Color.Parse("#A5553F"), i);
    }, new Vector3(0, yaw, 0));

    private void Roof()
    {
        var s = m_shape;
        const float Out = 0.45f;
        var (rise, run) = (Ridge - Eaves, Deep);
        var angle = MathF.Atan2(rise, run) * 180 / MathF.PI;
        // The slope from ridge to eaves, about 3.72, made longer in proportion so that it reaches
        // 0.45 beyond the wall: 4.28 in all, at 36 degrees.
        var length = MathF.Sqrt(rise * rise + run * run) * (1 + Out / run);
        var color = m_level == 3 ? Color.Parse("#5D5A5C") : Palette.Roof;
        foreach (var yaw in (float[])[0, 180])
        {
            // Either half starts at the ridge: z runs down the slope and y points away from it.
            // The second half is the first one turned round, so its x is reversed.
            s.At(new Vector3(0, Ridge + 0.06f, 0), () =>
            {
                for (var i = 0; i <= 8; i++) s.Box(new Vector3(-Half - 0.2f + i * (Half * 2 + 0.4f) / 8, -0.1f, length / 2), new Vector3(0.1f, 0.14f, length), Palette.DarkWood);
                // Closed below the tiles, or light from the windows behind shows through their joints.
                var boards = new Vector3(Half * 2 + Out * 2 - 0.06f, 0.02f, length - 0.04f);
                if (m_level > 0) s.Box(new Vector3(0, -0.045f, length / 2), boards, Palette.DarkWood);
                const int Rows = 6;
                const int Columns = 8;
                for (var row = 0; row < Rows; row++)
                {
                    for (var column = 0; column < Columns; column++)
                    {
                        // Seen from the front the right half is open to the sky.
                        var across = yaw == 0 ? column : Columns - 1 - column;
                        // Tears a ragged hole that shrinks towards the eaves. In row 0 the places
                        // up to 2 stay, 3 goes half the time and from 5 on they are gone; in row 5
                        // only the last two go for certain.
                        if (m_level == 0 && across + m_random.NextSingle() * 2 - row * 0.3f > 4) continue;
                        var (wide, deep) = ((Half * 2 + Out * 2) / Columns, length / Rows);
                        // Rows nearer the ridge lie higher, and the tilt of -2 degrees below lifts
                        // a tile's lower edge, so that it laps over the next row.
                        var at = new Vector3(-Half - Out + (column + 0.5f) * wide, (Rows - row) * 0.006f, (row + 0.5f) * deep);
                        var isPatch = m_level == 1 && m_random.NextSingle() < 0.22f;
                        var tile = isPatch ? Palette.Rust : color.Times(0.9f + m_random.NextSingle() * 0.2f);
                        s.At(at, () => s.Box(Vector3.Zero, new Vector3(wide * 0.99f, 0.05f, deep * 1.04f), tile), new Vector3(-2, 0, 0));
                    }
                }
                if (m_level == 1 && yaw == 0) s.At(new Vector3(1.9f, 0.1f, 1.7f), RoofCloth);
            }, new Vector3(angle, yaw, 0));
        }
        if (m_level > 0) s.Box(new Vector3(0, Ridge + 0.1f, 0), new Vector3(Half * 2 + Out * 2, 0.12f, 0.3f), color.Times(0.8f));
    }

    /// <summary>An old tarpaulin over the worst hole, held down by boards.</summary>
    private void RoofCloth()
    {
        m_shape.Material = m_cloth;
        const int Wide = 5;
        const int Long = 4;
        // Corners are worked out once and shared by the triangles around them; drawing a new shift
        // for each triangle would tear the cloth apart.
        var corners = new Vector3[Wide + 1, Long + 1];
        for (var x = 0; x <= Wide; x++)
        {
            for (var z = 0; z <= Long; z++)
            {
                var isEdge = x is 0 or Wide || z is 0 or Long;
                corners[x, z] = new Vector3(
                    (x / (float)Wide - 0.5f) * 2.4f + Shift(), isEdge ? 0 : m_random.NextSingle() * 0.12f, (z / (float)Long - 0.5f) * 2 + Shift());
            }
        }
        for (var x = 0; x < Wide; x++)
        {
            for (var z = 0; z < Long; z++)
            {
                m_shape.Facing(Cloth(), Vector3.UnitY, corners[x, z], corners[x, z + 1], corners[x + 1, z + 1]);
                m_shape.Facing(Cloth(), Vector3.UnitY, corners[x, z], corners[x + 1, z + 1], corners[x + 1, z]);
            }
        }
        // The boards are drawn before the material is set back, so like the cloth they cast no
        // shadow.
        foreach (var x in (float[])[-0.85f, 0.05f, 0.9f])
        {
            var board = Palette.Wood.Times(0.6f + m_random.NextSingle() * 0.2f);
            m_shape.At(new Vector3(x, 0.08f, 0), () => m_shape.Box(Vector3.Zero, new Vector3(0.13f, 0.05f, 2.2f), board), new Vector3(0, m_random.NextSingle() * 10 - 5, 0));
        }
        m_shape.Material = 0;

        float Shift() => (m_random.NextSingle() - 0.5f) * 0.3f;

        Color Cloth() => Color.Parse("#66705E").Times(0.86f + m_random.NextSingle() * 0.26f);
    }

    private void Chimney()
    {
        var s = m_shape;
        // At level 0 a stump that barely clears the roof, which is about 4.4 high here; later it
        // stands 0.9 above the ridge.
        var height = m_level == 0 ? 4.6f : 6.2f;
        s.Box(new Vector3(-2.5f, height / 2, -1.3f), new Vector3(0.75f, height, 0.75f), Palette.OldBrick, 0.04f);
        if (m_level > 0) s.Box(new Vector3(-2.5f, height + 0.06f, -1.3f), new Vector3(0.95f, 0.16f, 0.95f), Palette.OldBrick.Times(0.7f));
    }

    private void Porch()
    {
        var s = m_shape;
        s.Box(new Vector3(0, 0.22f, Deep + 0.95f), new Vector3(4.2f, 0.16f, 1.8f), Palette.Wood);
        s.Box(new Vector3(0, 0.08f, Deep + 2.05f), new Vector3(1.6f, 0.14f, 0.5f), Palette.Wood.Times(0.9f));
        foreach (var x in (float[])[-1.95f, -0.9f, 0.9f, 1.95f]) s.Box(new Vector3(x, 1.4f, Deep + 1.7f), new Vector3(0.13f, 2.3f, 0.13f), Trim);
        foreach (var x in (float[])[-1.42f, 1.42f]) s.Box(new Vector3(x, 1.05f, Deep + 1.7f), new Vector3(1, 0.08f, 0.08f), Trim);
        FlowerPots();
        // The turn lowers the front edge, so that the underside meets the post tops at 2.55. The
        // grey of level 3 has to match the one in Roof and Extras.
        s.At(new Vector3(0, 2.72f, Deep + 0.95f), () => s.Box(Vector3.Zero, new Vector3(4.6f, 0.1f, 2.1f), m_level == 3 ? Color.Parse("#5D5A5C") : Palette.Roof), new Vector3(9, 0, 0));
    }

    private void Bench()
    {
        var s = m_shape;
        var at = new Vector3(-3.05f, 0, Deep + 0.5f);
        for (var i = 0; i < 3; i++) s.Box(at + new Vector3(0, 0.46f, -0.16f + i * 0.16f), new Vector3(1.5f, 0.06f, 0.14f), Palette.Wood.Times(0.95f + i * 0.08f));
        foreach (var x in (float[])[-0.55f, 0.55f]) s.Box(at + new Vector3(x, 0.22f, 0), new Vector3(0.1f, 0.44f, 0.4f), Palette.DarkWood);
    }

    private void FlowerPots()
    {
        foreach (var (x, z, petals) in ((float, float, string)[])[(-1.5f, 1.35f, "#D9A441"), (1.5f, 1.35f, "#B86A8C"), (1.62f, 0.7f, "#E4DCC8")])
        {
            var foot = new Vector3(x, 0.3f, Deep + z);
            m_shape.Lathe(foot, 7, Color.Parse("#A5603F"), new Vector2(0.13f, 0), new Vector2(0.19f, 0.26f));
            m_shape.Rock(foot + new Vector3(0, 0.4f, 0), new Vector3(0.2f, 0.17f, 0.2f), Color.Parse("#5F7A45"), (int)(x * 10 + 40));
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + x);
                m_shape.Box(foot + new Vector3(sin * 0.14f, 0.52f + i % 2 * 0.04f, cos * 0.14f), new Vector3(0.08f), Color.Parse(petals));
            }
        }
    }

    /// <summary>Lamps on a wire from the porch to both corners: whoever comes home late sees them first.</summary>
    private void Lanterns()
    {
        var s = m_shape;
        foreach (var side in (float[])[-1, 1])
        {
            var (from, to) = (new Vector3(side * 1.95f, 2.5f, Deep + 1.75f), new Vector3(side * Half, 2.95f, Deep + 0.2f));
            var last = from;
            for (var i = 1; i <= 5; i++)
            {
                var share = i / 5f;
                // A parabola for the sag: 0 at both ends and deepest, 0.45, in the middle, so at
                // shares 0.2 and 0.4 the wire hangs 0.29 and 0.43 lower.
                var next = Vector3.Lerp(from, to, share) - new Vector3(0, 0.45f * 4 * share * (1 - share), 0);
                s.Bar(last, next, 0.015f, 3, Palette.DarkWood);
                last = next;
                // The fifth point is the wire's end at the corner and gets no lamp.
                if (i == 5) continue;
                s.Material = m_lit;
                s.Rock(next - new Vector3(0, 0.11f, 0), new Vector3(0.085f, 0.11f, 0.085f), Palette.Lamp, i, 0.05f);
                s.Material = 0;
            }
        }
    }

    /// <summary>A lean-to for wood, a water barrel, panels on the roof.</summary>
    private void Extras()
    {
        var s = m_shape;
        Lanterns();
        s.At(new Vector3(Half + 1, 2, -0.4f), () => s.Box(Vector3.Zero, new Vector3(2, 0.08f, 3.4f), Color.Parse("#5D5A5C")), new Vector3(0, 0, -12));
        foreach (var z in (float[])[-1.9f, 1.1f]) s.Box(new Vector3(Half + 1.8f, 0.9f, z), new Vector3(0.12f, 1.8f, 0.12f), Palette.Wood);
        for (var i = 0; i < 12; i++)
        {
            // Integer division gives the layer: i = 5 is the second log of the second layer. The
            // spacing of 0.28 is twice the radius, so the logs touch.
            var at = new Vector3(Half + 0.45f + i % 4 * 0.28f, 0.16f + i / 4 * 0.26f, -0.5f);
            s.Bar(at - Vector3.UnitZ, at + Vector3.UnitZ, 0.14f, 6, Palette.DarkWood.Times(1 + i % 3 * 0.12f));
        }
        s.Lathe(new Vector3(-Half - 0.6f, 0, Deep - 0.5f), 9, Color.Parse("#4F6E7C"), new Vector2(0.38f, 0), new Vector2(0.42f, 0.5f), new Vector2(0.38f, 1));
        s.Bar(new Vector3(-Half - 0.5f, 1, Deep - 0.45f), new Vector3(-Half - 0.2f, Eaves, Deep + 0.3f), 0.04f, 5, Palette.Steel);
        // Set over the middle of the front slope and turned by the same angle as in Roof, so the
        // panels stay parallel to it when Ridge or Eaves change.
        s.At(new Vector3(1.8f, (Ridge + Eaves) / 2 + 0.22f, Deep / 2), () =>
        {
            foreach (var x in (float[])[-0.8f, 0.8f])
            {
                s.Box(new Vector3(x, 0, 0), new Vector3(1.5f, 0.06f, 1.9f), Palette.Steel);
                s.Box(new Vector3(x, 0.035f, 0), new Vector3(1.4f, 0.02f, 1.8f), Color.Parse("#2F4258"));
            }
        }, new Vector3(MathF.Atan2(Ridge - Eaves, Deep) * 180 / MathF.PI, 0, 0));
    }
}
