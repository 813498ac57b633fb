/*
 * Builds the sounds of doors, chests, food, tools and an engine by calculation, out of noise,
 * tones and short knocks. All is the way in: it pairs each name with a recipe that turns a seed
 * into a take. The recipes layer the helpers below with blows, latches and grains from the
 * neighbouring classes, placing each part at a second and a strength. Chance enters the helpers
 * only through the seed, so neighbouring seeds give variants of one sound.
 */
namespace Quarry.Builder.Sounds;

/// <summary>What the player opens, carries, eats and builds.</summary>
internal static class Things
{
    /// <summary>
    /// Each read builds the list anew. Parts of one recipe share its seed, and an offset such as
    /// seed + 3 keeps a second blow from repeating the first. Times are tuned to the lengths of the
    /// helpers: in EngineStart the engine enters at 0.85, just before the 0.9 seconds of the
    /// starter are over, and its 1.5 seconds fade to 1 - 1.5 / 1.6, about 0.06.
    /// </summary>
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("DoorWood", 2, seed => Creak(seed, 0.7f, 240).Add(Guns.Latch(seed, 900), 0, 1.2f).Add(Blows.Wood(seed), 0.62f, 0.5f).Room(0.4f, 0.12f)),
        .. Recording.Several("DoorBreak", 2, seed => Blows.Wood(seed).Add(Steps.Grains(seed, 60, 0.6f, 600, 3600), 0.02f).Add(Blows.Wood(seed + 3), 0.14f, 0.7f)),
        .. Recording.Several("ChestWood", 3, seed => Creak(seed, 0.45f, 330).Volume(0.7f).Add(Blows.Wood(seed), 0.4f, 0.45f)),
        .. Recording.Several("ChestMetal", 3, seed => Guns.Latch(seed, 1250).Add(Guns.Latch(seed + 1, 1050), 0.09f).Add(Creak(seed, 0.4f, 620), 0.14f, 0.35f).Add(Blows.Metal(seed), 0.5f, 0.3f)),
        .. Recording.Several("Hood", 2, seed => Blows.Metal(seed).Volume(0.4f).Add(Creak(seed, 0.6f, 480), 0.08f, 0.5f).Add(Blows.Metal(seed + 4), 0.66f, 0.35f)),
        .. Recording.Several("Rummage", 4, seed => Cloth(seed, 1.8f, 9).Add(Steps.Grains(seed, 20, 1.6f, 1400, 4000), 0.05f, 0.25f)),
        .. Recording.Several("Bag", 3, seed => Cloth(seed, 0.45f, 2).Add(Zip(seed), 0.08f, 0.25f)),
        .. Recording.Several("PickUp", 3, seed => Cloth(seed, 0.16f, 1).Add(Take.Tone(0.08f, 190).Decay(0.015f), 0.05f, 0.9f)),
        .. Recording.Several("Equip", 3, seed => Cloth(seed, 0.24f, 1).Add(Guns.Latch(seed, 1450), 0.12f, 0.55f)),
        Recording.Single("Bandage", seed => Rip(seed).Add(Cloth(seed, 0.9f, 4), 0.3f, 0.7f)),
        Recording.Single("Eat", Eat),
        Recording.Single("Drink", Drink),
        .. Recording.Several("Chop", 2, seed => Work(seed, 0.95f, Blows.Wood)),
        .. Recording.Several("Mine", 2, seed => Work(seed, 0.88f, s => Blows.Stone(s).Add(Blows.Metal(s), 0, 0.25f))),
        .. Recording.Several("Build", 2, seed => Work(seed, 0.5f, s => Blows.Wood(s).Add(Guns.Latch(s, 2150), 0, 0.8f))),
        Recording.Single("Craft", seed => Blows.Wood(seed).Volume(0.6f).Add(Blows.Metal(seed), 0.28f, 0.3f).Add(Blows.Wood(seed + 1), 0.56f, 0.6f).Add(Cloth(seed, 0.4f, 2), 0.7f, 0.5f)),
        .. Recording.Several("Dazed", 2, Ringing),
        .. Recording.Several("Slowed", 2, seed => Take.Tone(0.6f, t => 330 - 260 * t, p => 2 * p - 1).Low(t => 1100 - 900 * t).Swell(0.2f).Add(Cloth(seed, 0.6f, 2), 0, 0.5f)),
        Recording.Single("SteadyAim", seed => Take.Noise(0.6f, seed).Middle(t => 900 + t * 900, 1.2f).Swell(0.7f, 1.5f).Add(Guns.Latch(seed, 1300), 0.62f, 0.3f)),
        .. Recording.Several("Match", 2, Match),
        Recording.Loop("Engine", Engine),
        Recording.Single("EngineStart", seed => Starter(seed).Add(Engine(seed).Shape(t => MathF.Max(0, 1 - t / 1.6f)), 0.85f, 0.9f)),
    ];

    /// <summary>A dull knock, and two high tones that beat against each other.</summary>
    private static Take Ringing(int seed)
    {
        // The remainder is taken before the multiplication, so seeds 0 to 4 give 2300 to 2540 in
        // steps of 60. The second tone lies 7 above the first, which makes them beat seven times a
        // second.
        var pitch = 2300 + seed % 5 * 60;
        return Take.Struck(1.3f, (95, 1, 0.07f), (pitch, 0.16f, 0.45f), (pitch + 7, 0.16f, 0.4f)).Attack(0.004f);
    }

    /// <summary>It flares up; then the lamp's glass snaps shut.</summary>
    private static Take Match(int seed) =>
        Take.Noise(0.5f, seed).Middle(t => 3600 - 2400 * t, 0.9f).Swell(0.12f, 2).Add(Guns.Latch(seed, 1700), 0.34f, 0.3f);

    /// <summary>Five blows in the worker's own time.</summary>
    private static Take Work(int seed, float pause, Func<int, Take> blow) =>
        blow(seed).Add(blow(seed + 1), pause * 0.98f, 0.9f).Add(blow(seed + 2), pause * 2.03f).Add(blow(seed), pause * 3, 0.95f).Add(blow(seed + 3), pause * 3.96f, 0.9f);

    /// <summary>Wood or iron that sticks and slips.</summary>
    private static Take Creak(int seed, float seconds, float pitch)
    {
        var random = new Random(seed);
        var made = Take.Silence(seconds);
        // Knocks follow each other after 6 to 18 milliseconds, unevenly, since an even step would
        // hum like a tone. The loop stops 0.03 seconds early because that is the length of one
        // knock.
        for (var at = 0f; at < seconds - 0.03f; at += 0.006f + 0.012f * random.NextSingle())
        {
            // Pitch sways by half either way: 240 moves between 120 and 360. The seed shifts where
            // in the sway a creak begins.
            var rise = pitch * (1 + 0.5f * MathF.Sin(at * 5 + seed));
            made.Add(Take.Struck(0.03f, (rise, 0.5f, 0.006f), (rise * 2.4f, 0.4f, 0.004f), (rise * 4.1f, 0.2f, 0.003f)), at, 0.4f + random.NextSingle() * 0.6f);
        }
        return made.Swell(0.4f, 0.8f);
    }

    /// <summary>
    /// Spreads overlapping strokes of noise evenly over the time. With no moves it stays silent.
    /// </summary>
    internal static Take Cloth(int seed, float seconds, int moves)
    {
        var made = Take.Silence(seconds);
        for (var i = 0; i < moves; i++)
        {
            // Strokes are 1.3 times their even share, so that they overlap. For 1.8 seconds and 9
            // moves each lasts 0.26, and the starts run from 0 to 1.54.
            var part = seconds / moves * 1.3f;
            // A single move would outlast the whole take and make the divisor 0; the two Max calls
            // put it at 0 instead.
            made.Add(Take.Noise(part, seed + i).Middle(1100 + (seed + i * 37) % 900, 0.7f).Swell(0.35f, 1.6f), Math.Max(0, seconds - part) * i / Math.Max(1, moves - 1), 0.7f);
        }
        return made;
    }

    /// <summary>
    /// The teeth are a volume that swings about 143 times a second (900 / 2π), some 31 times in
    /// 0.22 seconds, while the noise climbs from 2300 to 3840.
    /// </summary>
    private static Take Zip(int seed) =>
        Take.Noise(0.22f, seed).Middle(t => 2300 + t * 7000, 2).Shape(t => 0.5f + 0.5f * MathF.Sin(t * 900)).Swell(0.6f, 1);

    /// <summary>
    /// Lasts 0.3 seconds, which is when Bandage brings in the cloth.
    /// </summary>
    private static Take Rip(int seed) => Steps.Grains(seed, 90, 0.3f, 1800, 5200).Add(Take.Noise(0.3f, seed).Middle(2900, 0.8f).Swell(0.5f), 0, 0.7f);

    private static Take Eat(int seed)
    {
        var made = Take.Silence(1.1f);
        // Four bites, 0.26 seconds apart. The last begins at 0.78 and its noise ends at 0.88,
        // inside the 1.1 seconds.
        for (var i = 0; i < 4; i++)
        {
            made.Add(Steps.Grains(seed + i, 16, 0.1f, 700, 2400), i * 0.26f)
                .Add(Take.Noise(0.1f, seed + i).Low(700).Swell(0.3f), i * 0.26f, 0.6f);
        }
        return made;
    }

    private static Take Drink(int seed)
    {
        // Only the sip at the start, 0.2 seconds long. The last gulp ends at 1.08, so this counts
        // on Add to make room.
        var made = Take.Noise(0.2f, seed).Middle(2400, 0.8f).Swell(0.2f).Volume(0.15f);
        for (var i = 0; i < 4; i++)
        {
            // Each gulp starts higher than the one before, 210 to 285, as in a bottle that
            // empties, and slides to about twice its pitch within 0.12 seconds.
            var pitch = 210 + i * 25;
            made.Add(Take.Tone(0.12f, t => pitch * (1 + t * 9)).Swell(0.35f), 0.15f + i * 0.27f).Add(Take.Noise(0.08f, seed + i).Low(600).Swell(), 0.13f + i * 0.27f, 0.5f);
        }
        return made;
    }

    /// <summary>A worn diesel, as a loop.</summary>
    private static Take Engine(int seed)
    {
        // Must stay a multiple of 4, as the strokes differ by i % 4 and i % 2; otherwise the
        // pattern would stumble where the loop joins. 24 beats of 0.0625 make 1.5 seconds.
        const int Strokes = 24;
        const float Beat = 0.0625f;
        var made = Take.Silence(Strokes * Beat);
        for (var i = 0; i < Strokes; i++)
        {
            // One of the four cylinders has seen better days.
            var volume = i % 4 == 2 ? 0.7f : 1;
            // The thump drops from 101 towards 46. The last one starts at 1.4375 and lasts 0.12,
            // past the end, so its tail has to go round to the start; a plain Add would not close
            // the loop.
            made.AddRound(Take.Tone(0.12f, t => 46 + 55 * MathF.Exp(-t * 45)).Decay(0.03f), i * Beat, 0.6f * volume);
            made.AddRound(Take.Noise(0.06f, seed + i % 4).Middle(480, 0.6f).Decay(0.014f), i * Beat, 1.6f * volume);
            made.AddRound(Guns.Latch(seed + i % 2, 1100 + i % 4 * 130), i * Beat + 0.02f, 0.05f);
        }
        return made.Drive(1.6f);
    }

    private static Take Starter(int seed)
    {
        var made = Take.Silence(0.9f);
        // Sin(t * 26) makes almost exactly half a swing in 0.12 seconds, so each turn climbs from
        // 150 to 240 and comes back to 150, where the next one takes over. Seven turns end at
        // 0.84.
        for (var i = 0; i < 7; i++) made.Add(Take.Tone(0.12f, t => 150 + 90 * MathF.Sin(t * 26)).Swell().Add(Take.Noise(0.12f, seed + i).Middle(900, 1).Swell(), 0, 0.6f), i * 0.12f);
        return made.Drive(1.5f);
    }
}
