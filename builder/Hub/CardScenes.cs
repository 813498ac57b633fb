/*
 * Lists the scenes of the cards as pairs of a name and a Stage, which holds sky, ground, view and
 * a callback that places the models. Inside a callback there are two ways to chain: Put starts a
 * Row, whose And takes names or models, while s.Add starts on the Still itself and goes on with
 * the And of StillPlacing, which takes models only. Both end in Still.Add with a position, a yaw
 * and one size for all axes. The dictionary of models is shared by the scenes and only read.
 */
using System.Numerics;
using Quarry.Builder.Icons;
using Quarry.Builder.Modelling;
using Quarry.Builder.Props;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>What each card shows, by its id without "card__".</summary>
internal sealed class CardScenes(IReadOnlyDictionary<string, Model> models)
{
    /// <summary>
    /// Grounds for scenes that don't take theirs from Palette.
    /// </summary>
    private static readonly Color s_dust = Color.Parse("#A39678");
    private static readonly Color s_snow = Color.Parse("#B9C3C9");
    private static readonly Color s_floor = Color.Parse("#7A6650");

    /// <summary>
    /// The spread runs the five iterators to their end here. Names must be unique across the
    /// groups, because CardGenerator builds the file paths from them.
    /// </summary>
    public IEnumerable<(string Name, Stage Stage)> All() => [.. Quarry(), .. Mills(), .. Depot(), .. House(), .. Valley()];

    /// <summary>
    /// The first value is the name under which the pictures are filed. Models are looked up within
    /// the callback, so a misspelt name fails when the callback runs, not when the scene is listed.
    /// </summary>
    private IEnumerable<(string, Stage)> Quarry()
    {
        yield return ("gate_seven", new(Sky.Afternoon, Palette.Earth, 7, s => Put(s, "WireGate", 0, 0).And("Rock1", -2.7f, 0.3f, size: 1.5f).And("Rock2", 2.8f, 0, size: 1.7f).And("Sign", 1.1f, 1.4f).And("Cone", -0.9f, 1.5f, size: 1.4f), yaw: 16, fill: 0.95f));
        yield return ("conveyor", new(Sky.Snow, s_snow, 14, s => Put(s, "Conveyor", 0, 0, 62).And("GravelHeap", -4.2f, -3, size: 0.8f), yaw: 24, fill: 0.92f));
        // The cart shares the track's place and is lifted by 0.28 to stand on it.
        yield return ("ore_cart", new(Sky.Rain, Palette.Stone, 5, s => Put(s, "Track", 0, 0).And(CardProps.OreCart(), 0, 0, lift: 0.28f).And("Rock1", 1.9f, -1.4f).And("Rock2", -2, -1), yaw: 22, fill: 0.95f));
        yield return ("blast_siren", new(Sky.Dust, s_dust, 6, s => s.Add(CardProps.Siren()).And(models["Rock2"], -1.5f, -0.8f).And(models["Cone"], 1.1f, 0.7f, size: 1.3f), yaw: 14, fill: 0.62f));
        // Lowered by 1.9, the truck stands partly below the water, whose surface is at 0.05.
        yield return ("flooded_pit", new(Sky.Morning, Palette.Stone, 13, s => s.Add(CardProps.Water(13, 11)).And(models["Truck"], 0.6f, 0.6f, 60, lower: 1.9f).And(models["Cliff1"], -5.5f, -8).And(models["Cliff2"], 4, -8.6f), yaw: 6, pitch: 26, fill: 1));
        yield return ("old_crane", new(Sky.Evening, Palette.Earth, 20, s => s.Add(CardProps.Crane(), new Vector3(-2, 0, 0)).And(models["SiteHut"], 3.4f, 1.4f, -20), yaw: 18, pitch: 8, fill: 0.7f));
        // The lantern is lifted by 0.45 onto the bench behind it in the chain, so it has to move
        // when the bench does. The last numbers of the tool box are yaw 20 and size 1.4.
        yield return ("shift_foreman", new(Sky.Evening, Palette.Earth, 8, s => Put(s, "SiteHut", 0, -1).And("Bench", -0.9f, 1.5f).And(CardProps.StormLantern(), -0.8f, 1.5f, lift: 0.45f).And("ToolBox", 0.6f, 2.1f, 20, 1.4f), yaw: 20, fill: 0.72f) { Lamp = (0.83f, 1.08f, 0.34f) });
        // Rock1 appears twice; another yaw and size keep the two from looking alike.
        yield return ("heart_of_stone", new(Sky.Glory, Palette.Stone, 5, s => Put(s, "Crystals", 0, 0, size: 6).And("Rock1", -1.9f, 0.4f, size: 1.2f).And("Rock2", 1.8f, 0.1f, 70, 1.2f).And("Rock1", 0.5f, -1.8f, 120, 1.5f), yaw: 12, fill: 0.95f) { Lamp = (0.5f, 0.84f, 0.5f) });
    }

    private IEnumerable<(string, Stage)> Mills()
    {
        yield return ("flour_sacks", new(Sky.Morning, s_floor, 5, s => Put(s, "DoorWood", 0, -0.8f, size: 1.3f).And("Sack", -0.5f, 0, 10, 1.4f).And("Sack", 0.3f, 0.1f, -20, 1.5f).And("Sack", 0.9f, 0, 40, 1.3f).And("PalletSacks", -0.3f, 1.1f, 12), yaw: 18));
        yield return ("weir", new(Sky.Afternoon, Palette.Grass, 9, s => s.Add(CardProps.Weir()).And(models["TreeBroad"], -4.2f, -4.8f).And(models["TreePine"], 3.6f, -5), yaw: 12, pitch: 20, fill: 0.96f));
        // The lantern takes the crate's place and yaw, and the lift of 0.9 sets it on top.
        yield return ("storm_lantern", new(Sky.Night, s_floor, 2.6f, s => Put(s, "Crate", 0, 0, 20).And(CardProps.StormLantern(), 0, 0, 20, lift: 0.9f).And("Rope", 0.8f, 0.6f, size: 1.3f), yaw: 20) { Lamp = (0.59f, 0.72f, 0.62f) });
        yield return ("millstone", new(Sky.Afternoon, Palette.DryGrass, 5, s => s.Add(CardProps.Millstone()).And(models["GrassTuft"], 1.2f, 0.3f).And(models["GrassTuft"], -1, 0.4f).And(models["StoneWallBroken"], 0, -1.6f), yaw: 20));
        yield return ("bakers_oven", new(Sky.Evening, s_floor, 6, s => s.Add(CardProps.Oven()).And(models["LogPile"], 2.3f, 0.2f, 80, 0.8f).And(models["Sack"], -1.9f, 0.6f, size: 1.2f), yaw: 22, fill: 0.74f) { Lamp = (0.5f, 1.0f, 0.26f) });
        yield return ("broken_sails", new(Sky.Rain, Palette.Grass, 9, s => Put(s, "WindPump", 0, 0).And("Fence", -2.2f, 1.4f, 12).And("Fence", 2, 1.7f, -8), yaw: 18, pitch: 8, fill: 0.66f));
        // The lift of 0.47 is the height of the desk in CardProps.Ledger; change one and the
        // lantern floats or sinks.
        yield return ("millers_ledger", new(Sky.Night, s_floor, 1.6f, s => s.Add(CardProps.Ledger()).And(CardProps.StormLantern(), 0.72f, -0.62f, size: 0.8f, lift: 0.47f), yaw: 14, pitch: 34, fill: 0.62f) { Lamp = (0.14f, 0.72f, 0.6f) });
        // The Water here is an entry of the dictionary, not the pond that CardProps.Water builds.
        yield return ("first_loaf", new(Sky.Glory, s_floor, 1.4f, s => s.Add(CardProps.Loaf()).And(models["Berries"], -0.95f, 0.1f, size: 0.8f).And(models["Water"], 0.95f, -0.3f, size: 1.2f), yaw: 18, pitch: 22, fill: 0.82f));
    }

    private IEnumerable<(string, Stage)> Depot()
    {
        yield return ("spare_wheel", new(Sky.Afternoon, Palette.Asphalt, 3.4f, s => Put(s, "TyreStack", 0, 0, 20, 1.6f).And("Tyre", 1.1f, 0.7f, size: 1.5f).And("Cone", -1.1f, 0.5f, size: 1.3f), yaw: 24));
        // One model serves for both cans; the second is turned the other way and a little smaller.
        yield return ("diesel_can", new(Sky.Dust, Palette.Asphalt, 2.4f, s => Put(s, "JerryCan", 0, 0, 25, 2).And("JerryCan", -0.9f, -0.4f, -10, 1.8f).And("Cone", 0.9f, -0.3f, size: 1.2f), yaw: 18));
        yield return ("time_clock", new(Sky.Morning, Palette.Pavement, 5, s => s.Add(CardProps.TimeClock()).And(models["Bin"], 2.1f, 0.3f), yaw: 12));
        // Truck and wreck share a yaw of 62, so they point the same way.
        yield return ("tow_truck", new(Sky.Rain, Palette.Asphalt, 9, s => Put(s, "TruckFlat", 0, 0, 62).And("CarWreck2", -2.6f, -4.2f, 62).And("Cone", 1.4f, 2.4f, size: 1.5f), yaw: 20, fill: 0.8f));
        yield return ("fuel_pump", new(Sky.Evening, Palette.Asphalt, 5, s => Put(s, "FuelPump", 0, 0, size: 1.3f).And("Barrel", -1.6f, -0.3f).And("Barrel", -1.1f, -1.1f).And("JerryCan", 1.2f, 0.7f, 30, 1.4f), yaw: 20));
        yield return ("radio_mast", new(Sky.Night, Palette.Grass, 14, s => s.Add(CardProps.Mast()).And(models["Shed"], 3.2f, 0.4f, -20), yaw: 16, pitch: 8, fill: 0.72f) { Lamp = (0.56f, 0.4f, 0.22f) });
        yield return ("night_driver", new(Sky.Night, Palette.Asphalt, 9, s => Put(s, "Truck", 0, 0, 18).And("LampPost", -2.4f, -1.6f, 90), yaw: 24, fill: 0.66f) { Lamp = (0.4f, 1.28f, 0.4f) });
        // The vehicles follow one another: each stands 2 to the side and 10 behind the last, a
        // line of about 11 degrees, close to their yaw of 12.
        yield return ("convoy_zero", new(Sky.Glory, s_dust, 20, s => Put(s, "Truck", 0, 3, 12).And("Truck", -2, -7, 12).And("Tanker", -4, -17, 12), yaw: 2, pitch: 20, fill: 0.74f));
    }

    private IEnumerable<(string, Stage)> House()
    {
        // The door is 0.1 in front of the doorway and slightly enlarged.
        yield return ("front_door", new(Sky.Afternoon, Palette.Grass, 6, s => Put(s, "RuinDoorway", 0, -0.4f).And("DoorWood", 0, -0.3f, size: 1.05f).And("MailBox", 1.7f, 1.3f).And("Bush", -1.7f, 0.6f), yaw: 14));
        yield return ("rain_barrel", new(Sky.Rain, Palette.Grass, 4, s => Put(s, "Barrel", 0, 0, size: 1.7f).And("FenceBoards", 0, -0.9f).And("GrassTuft", 1, 0.5f).And("GrassTuft", -0.9f, 0.6f, 50), yaw: 16));
        yield return ("vegetable_bed", new(Sky.Morning, Palette.Grass, 6, s => Put(s, "VegetableBed", 0, 0.9f).And("VegetableBed", 0, -0.9f).And("Scarecrow", 0.2f, -2.3f), yaw: 24, pitch: 20));
        // The dishes are lifted by 0.78 onto the table. Another table, or another size for it,
        // needs another lift for all three.
        yield return ("kitchen_table", new(Sky.Evening, s_floor, 2.6f, s => Put(s, "PicnicTable", 0, 0).And("Stew", -0.3f, 0.1f, lift: 0.78f).And("Coffee", 0.4f, 0.2f, size: 0.8f, lift: 0.78f).And("CannedBeans", 0.1f, -0.3f, size: 0.8f, lift: 0.78f), yaw: 24, pitch: 22, fill: 0.66f));
        yield return ("wood_stove", new(Sky.Snow, s_floor, 4, s => Put(s, "Stove1", 0, 0).And("LogPile", 1.5f, 0.3f, 80, 0.7f).And("Bench", -1.5f, 0.6f, 30, 0.9f), yaw: 20, fill: 0.86f) { Lamp = (0.44f, 0.92f, 0.2f) });
        yield return ("workbench", new(Sky.Afternoon, s_floor, 5, s => Put(s, "Workbench3", 0, 0).And("ToolBox", 1.5f, 0.9f, 20, 1.3f).And("Planks", -1.3f, 0.9f, 30, 1.8f), yaw: 20));
        // The same house as in light_upstairs, here with its window dark.
        yield return ("attic_window", new(Sky.Evening, Palette.Grass, 9, s => s.Add(CardProps.Gable(false)).And(models["Ladder"], 1.7f, 0.9f, size: 1.1f), yaw: 16, pitch: 6));
        yield return ("wall_map", new(Sky.Dust, s_floor, 5, s => s.Add(CardProps.WallMap()).And(models["Crate"], 1.9f, 0.5f, 20, 0.8f), yaw: 12, pitch: 10));
        yield return ("photograph", new(Sky.Morning, s_floor, 2.2f, s => s.Add(CardProps.Photograph()).And(CardProps.StormLantern(), 1.15f, 0, size: 0.8f).And(models["Coffee"], -1, 0.3f), yaw: 12, fill: 0.72f));
        yield return ("light_upstairs", new(Sky.Night, Palette.Grass, 12, s => s.Add(CardProps.Gable(true)).And(models["TreePine"], -4.2f, -1.4f).And(models["Fence"], 2.2f, 2.2f).And(models["Fence"], -1.8f, 2.3f), yaw: 12, pitch: 6, fill: 0.74f) { Lamp = (0.33f, 0.98f, 0.46f) });
    }

    private IEnumerable<(string, Stage)> Valley()
    {
        // The poles are 12 apart beside the lane, at z = 3, -9 and -21. The lane ends at -22.5, so
        // a fourth at this spacing would stand beyond it.
        yield return ("empty_road", new(Sky.Afternoon, Palette.DryGrass, 24, s => s.Add(CardProps.Lane()).And(models["PowerPole"], -5, 3, 90).And(models["PowerPole"], -5, -9, 90).And(models["PowerPole"], -5, -21, 90).And(models["Milestone"], 3.4f, 5, size: 2), yaw: -14, pitch: 14, fill: 0.9f, lift: 0.1f));
        // The pond reaches about 4.5 to the sides and 4 in depth, so the boat at (0.2, 0.6) floats
        // well inside, while the trees stand behind the far shore.
        yield return ("river_bend", new(Sky.Morning, Palette.Grass, 9, s => s.Add(CardProps.Water(9, 8)).And(models["Jetty"], 2.2f, 1.6f, -70).And(models["Boat"], 0.2f, 0.6f, 50, 1.3f).And(models["TreeBroad"], -3.6f, -4.4f).And(models["TreeAutumn"], 2.8f, -5), yaw: 14, pitch: 22, fill: 0.96f));
        yield return ("signal_fire", new(Sky.Night, Palette.Earth, 4.4f, s => Put(s, "FireBarrel", 0, 0, size: 1.8f).And("LogSeat", -1.5f, 0.7f, 30).And("LogSeat", 1.5f, 0.6f, -30).And("Rock2", 0.4f, -1.8f), yaw: 16, fill: 0.84f) { Lamp = (0.5f, 0.7f, 0.6f) });
        yield return ("first_snow", new(Sky.Snow, s_snow, 12, s => Put(s, "TreePine", -2.4f, -1.6f).And("TreePine", 2.2f, -2.6f, 70, 0.9f).And("TreeDead", 0.6f, 0.4f, size: 0.8f).And("Fence", -1.4f, 2).And("Fence", 0.7f, 2), yaw: 16));
        // The first horse goes through Still.Add and so spells out its vectors; the other two give
        // x, z and yaw to And. Only the second one grazes.
        yield return ("wild_horses", new(Sky.Evening, Palette.DryGrass, 7, s => s.Add(CardProps.Horse(false), new Vector3(0.1f, 0, 0.6f), new Vector3(0, 64, 0)).And(CardProps.Horse(true), -1.1f, -2.4f, 110).And(CardProps.Horse(false), 1, -3.8f, 40, 0.95f), yaw: 14, fill: 0.7f));
        // The house is far back and reduced to 0.6, so it looks more distant than it is.
        yield return ("day_after", new(Sky.Glory, Palette.Grass, 14, s => Put(s, "OldOak", 0, -1).And("HomeHouse1", 5.6f, -12, -24, 0.6f).And("StoneWall", -2.6f, 3).And("StoneWall", 1.4f, 3.2f, 4), yaw: 18, pitch: 9, fill: 0.9f));
    }

    /// <summary>
    /// Starts a chain whose models can be given by name. It takes no lift, so the first model
    /// stands at height 0; what has to be raised comes later through And.
    /// </summary>
    private Row Put(Still still, string name, float x, float z, float yaw = 0, float size = 1) => new Row(this, still).And(name, x, z, yaw, size);

    /// <summary>
    /// Carries the scenes, for the lookup of names, and the still that is being filled. The models
    /// go into the still, so the Row itself keeps nothing and And can return it as it is.
    /// </summary>
    private readonly struct Row(CardScenes scenes, Still still)
    {
        public Row And(string name, float x, float z, float yaw = 0, float size = 1, float lift = 0)
        {
            still.Add(scenes.Find(name), new Vector3(x, lift, z), new Vector3(0, yaw, 0), new Vector3(size));
            return this;
        }

        public Row And(Model model, float x, float z, float yaw = 0, float size = 1, float lift = 0)
        {
            // StillPlacing.And takes its sixth value as a lowering, hence the minus: a lift of
            // 0.28 is passed as -0.28 and comes out as y = 0.28 again.
            still.And(model, x, z, yaw, size, -lift);
            return this;
        }
    }

    /// <summary>
    /// An unknown name throws, so a missing model stops the build instead of leaving a gap in the
    /// picture.
    /// </summary>
    private Model Find(string name) => models[name];
}

/// <summary>
/// Lets a chain begun with Still.Add go on with plain numbers in place of vectors.
/// </summary>
internal static class StillPlacing
{
    /// <summary>
    /// Height is lift minus lower, both 0 unless given: lower: 1.9 puts the model at y = -1.9. The
    /// yaw turns it about the upright axis, and size scales it evenly.
    /// </summary>
    public static Still And(this Still still, Model model, float x, float z, float yaw = 0, float size = 1, float lower = 0, float lift = 0) =>
        still.Add(model, new Vector3(x, lift - lower, z), new Vector3(0, yaw, 0), new Vector3(size));
}
