namespace Quarry.Builder.Sounds;

/// <summary>
/// One channel of sound in the making. Every operation changes it and gives it back; times are in seconds, pitches in
/// hertz. The same name always gives the same noise, so that packing twice gives the same files.
/// </summary>
internal sealed class Take
{
    public const int Standard = 44100;

    private Take(float[] samples, int rate) => (Samples, Rate) = (samples, rate);

    public float[] Samples { get; private set; }

    public int Rate { get; }

    public float Length => (float)Samples.Length / Rate;

    public static Take Silence(float seconds, int rate = Standard) => new(new float[(int)(seconds * rate)], rate);

    public static Take Noise(float seconds, int seed, int rate = Standard)
    {
        var made = Silence(seconds, rate);
        var random = new Random(seed);
        for (var i = 0; i < made.Samples.Length; i++) made.Samples[i] = random.NextSingle() * 2 - 1;
        return made;
    }

    /// <summary>A tone whose pitch may change.</summary>
    /// <param name="wave">Its form over one swing, from 0 to 1; left out: a sine.</param>
    public static Take Tone(float seconds, Func<float, float> pitch, Func<float, float>? wave = null, int rate = Standard)
    {
        var made = Silence(seconds, rate);
        var phase = 0f;
        for (var i = 0; i < made.Samples.Length; i++)
        {
            made.Samples[i] = wave?.Invoke(phase) ?? MathF.Sin(phase * MathF.Tau);
            phase += pitch((float)i / rate) / rate;
            phase -= MathF.Floor(phase);
        }
        return made;
    }

    public static Take Tone(float seconds, float pitch, int rate = Standard) => Tone(seconds, _ => pitch, null, rate);

    /// <summary>A body that is struck: each part rings at its own pitch and dies away in its own time.</summary>
    public static Take Struck(float seconds, params ReadOnlySpan<(float Pitch, float Volume, float Decay)> parts)
    {
        var made = Silence(seconds);
        foreach (var (pitch, volume, decay) in parts) made.Add(Tone(seconds, pitch).Decay(decay), 0, volume);
        return made.Attack(0.0008f);
    }

    /// <summary>Dies away: after this time a third is left.</summary>
    public Take Decay(float seconds)
    {
        var (factor, gain) = (MathF.Exp(-1 / (seconds * Rate)), 1f);
        for (var i = 0; i < Samples.Length; i++, gain *= factor) Samples[i] *= gain;
        return this;
    }

    public Take Attack(float seconds) => Shape(t => Math.Min(1, t / seconds));

    /// <summary>Comes and goes like something that flies past.</summary>
    public Take Swell(float peak = 0.5f, float sharpness = 2) =>
        Shape(t => t / Length is var x && x < peak ? MathF.Pow(x / peak, sharpness) : MathF.Pow(Math.Max(0, 1 - (x - peak) / (1 - peak)), sharpness));

    public Take Shape(Func<float, float> volume)
    {
        for (var i = 0; i < Samples.Length; i++) Samples[i] *= volume((float)i / Rate);
        return this;
    }

    public Take Volume(float factor) => Shape(_ => factor);

    public Take Low(float pitch, float q = 0.7f) => Filter(_ => pitch, q, Band.Low);

    public Take Low(Func<float, float> pitch, float q = 0.7f) => Filter(pitch, q, Band.Low);

    public Take High(float pitch, float q = 0.7f) => Filter(_ => pitch, q, Band.High);

    public Take Middle(float pitch, float q) => Filter(_ => pitch, q, Band.Middle);

    public Take Middle(Func<float, float> pitch, float q) => Filter(pitch, q, Band.Middle);

    /// <summary>Presses the loud parts down, which adds warmth and, with much of it, dirt.</summary>
    public Take Drive(float amount)
    {
        for (var i = 0; i < Samples.Length; i++) Samples[i] = MathF.Tanh(Samples[i] * amount);
        return this;
    }

    /// <summary>Adds another one; this one grows if need be.</summary>
    public Take Add(Take other, float at = 0, float volume = 1)
    {
        var start = (int)(at * Rate);
        if (start + other.Samples.Length > Samples.Length)
        {
            var longer = Samples;
            Array.Resize(ref longer, start + other.Samples.Length);
            Samples = longer;
        }
        for (var i = 0; i < other.Samples.Length; i++) Samples[start + i] += other.Samples[i] * volume;
        return this;
    }

    /// <summary>Adds another one to something that repeats: what goes beyond the end comes in at the beginning.</summary>
    public Take AddRound(Take other, float at, float volume = 1)
    {
        var start = (int)(at * Rate);
        for (var i = 0; i < other.Samples.Length; i++) Samples[(start + i) % Samples.Length] += other.Samples[i] * volume;
        return this;
    }

    /// <summary>Echoes of a place: walls near by for short times, a valley for long ones.</summary>
    public Take Room(float seconds, float volume, float tone = 2500)
    {
        ReadOnlySpan<float> ways = [0.0297f, 0.0371f, 0.0411f, 0.0437f];
        var dry = Samples;
        var size = Math.Clamp(seconds, 0.3f, 2);
        var wet = new float[dry.Length + (int)(seconds * Rate)];
        foreach (var way in ways)
        {
            var line = new float[(int)(way * size * Rate)];
            var (keep, damped, damping) = (MathF.Pow(0.001f, way * size / seconds), 0f, 1 - MathF.Exp(-MathF.Tau * tone / Rate));
            for (var i = 0; i < wet.Length; i++)
            {
                var back = line[i % line.Length];
                damped += (back - damped) * damping;
                line[i % line.Length] = (i < dry.Length ? dry[i] : 0) + damped * keep;
                wet[i] += back * volume * 0.4f;
            }
        }
        for (var i = 0; i < dry.Length; i++) wet[i] += dry[i];
        Samples = wet;
        return this;
    }

    /// <summary>Makes the end run into the beginning; loses the overlap.</summary>
    public Take Round(float overlap)
    {
        var count = (int)(overlap * Rate);
        var rest = Samples[..^count];
        for (var i = 0; i < count; i++)
        {
            var share = (float)i / count;
            rest[i] = rest[i] * MathF.Sqrt(share) + Samples[rest.Length + i] * MathF.Sqrt(1 - share);
        }
        Samples = rest;
        return this;
    }

    /// <summary>Brings the loudest moment to full scale, cuts what can't be heard any more and lets the end fade.</summary>
    public Take Finish()
    {
        Level();
        var end = Samples.Length;
        while (end > 1 && Math.Abs(Samples[end - 1]) < 0.002f) end--;
        Samples = Samples[..end];
        var fade = Math.Min(end, Rate / 100);
        for (var i = 0; i < fade; i++) Samples[end - 1 - i] *= (float)i / fade;
        return this;
    }

    public Take Level(float peak = 0.95f)
    {
        var loudest = Samples.Max(Math.Abs);
        return loudest > 0 ? Volume(peak / loudest) : this;
    }

    private enum Band
    {
        Low,
        Middle,
        High,
    }

    /// <summary>A state variable filter, which stays calm while its pitch moves.</summary>
    private Take Filter(Func<float, float> pitch, float q, Band band)
    {
        var (first, second, damping) = (0f, 0f, 1 / q);
        var (g, a1, a2, a3) = (0f, 0f, 0f, 0f);
        for (var i = 0; i < Samples.Length; i++)
        {
            // Adjusting the filter every third of a millisecond is enough: those steps can't be heard.
            if (i % 16 == 0)
            {
                g = MathF.Tan(MathF.PI * Math.Clamp(pitch((float)i / Rate), 10, Rate * 0.45f) / Rate);
                a1 = 1 / (1 + g * (g + damping));
                a2 = g * a1;
                a3 = g * a2;
            }
            var v3 = Samples[i] - second;
            var v1 = a1 * first + a2 * v3;
            var v2 = second + a2 * first + a3 * v3;
            first = 2 * v1 - first;
            second = 2 * v2 - second;
            Samples[i] = band switch { Band.Low => v2, Band.Middle => v1 * damping, _ => Samples[i] - damping * v1 - v2 };
        }
        return this;
    }
}
