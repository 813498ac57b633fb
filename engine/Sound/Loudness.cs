namespace Quarry.Engine.Sound;

/// <summary>How loud people find a sound, in LUFS, with ears' weakness for low tones counted in.</summary>
public static class Loudness
{
    private const float Silence = -70;

    /// <summary>The shortest time in which people judge how loud something is.</summary>
    private const float Moment = 0.4f;

    private const int PeakSteps = 4;
    private const int PeakReach = 8;

    /// <summary>
    /// For the points between two samples, at each quarter of the way: the share that each sample around them has in the wave
    /// there.
    /// </summary>
    private static readonly float[][] s_between = [.. Enumerable.Range(1, PeakSteps - 1).Select(step => Between((float)step / PeakSteps))];

    /// <summary>The loudness of the loudest moment.</summary>
    /// <param name="smallSpeakers">As from a laptop, which plays nothing below 250 Hz.</param>
    public static float Of(IReadOnlyList<float> samples, int channels, int rate, bool smallSpeakers = false)
    {
        var power = Power(samples, channels, rate, smallSpeakers);
        var window = (int)(Moment * rate);
        var (sum, loudest) = (0.0, 0.0);
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        // Always divided by the whole moment: a sound that is shorter than that seems quieter to people.
        return Level(loudest / window);
    }

    /// <summary>
    /// The loudness of a whole recording. Pauses are left out: silence, and parts that are 10 LU quieter than the rest.
    /// </summary>
    public static float OfWhole(IReadOnlyList<float> samples, int channels, int rate)
    {
        var power = Power(samples, channels, rate, smallSpeakers: false);
        // The moments overlap: a new one begins with each quarter of the last.
        var quarters = power.Chunk((int)(Moment / 4 * rate)).Select(static q => q.Average()).ToList();
        var moments = Enumerable.Range(0, Math.Max(0, quarters.Count - 3)).Select(i => quarters.GetRange(i, 4).Average()).ToList();
        moments.RemoveAll(static m => Level(m) <= Silence);
        if (moments.Count == 0) return Silence;
        var rest = Level(moments.Average()) - 10;
        return Level(moments.Where(m => Level(m) > rest).Average());
    }

    /// <summary>The highest point of the wave in decibels below full scale, also where it lies between two samples.</summary>
    public static float PeakOf(IReadOnlyList<float> samples, int channels)
    {
        var highest = samples.Count > 0 ? samples.Max(Math.Abs) : 0;
        for (var i = (PeakReach - 1) * channels; i < samples.Count - PeakReach * channels; i++)
        {
            // Beside a low sample the wave never rises to the highest point.
            if (Math.Abs(samples[i]) < highest / 2) continue;
            var first = i - (PeakReach - 1) * channels;
            foreach (var shares in s_between)
            {
                var value = 0f;
                for (var j = 0; j < shares.Length; j++) value += samples[first + j * channels] * shares[j];
                highest = Math.Max(highest, Math.Abs(value));
            }
        }
        return Math.Max(Silence, 20 * MathF.Log10(highest));
    }

    private static float Level(double power) => power > 0 ? Math.Max(Silence, (float)(-0.691 + 10 * Math.Log10(power))) : Silence;

    private static float[] Between(float share)
    {
        return [.. Enumerable.Range(1 - PeakReach, PeakReach * 2).Select(at => Wave(share - at))];

        // The wave that a single sample stands for. It dies away within the reach.
        static float Wave(float x) => MathF.Sin(MathF.PI * x) / (MathF.PI * x) * (0.5f + 0.5f * MathF.Cos(MathF.PI * x / PeakReach));
    }

    private static double[] Power(IReadOnlyList<float> samples, int channels, int rate, bool smallSpeakers)
    {
        var power = new double[samples.Count / channels];
        for (var channel = 0; channel < channels; channel++)
        {
            // The two filters of ITU-R BS.1770: the head's shadow, and the loss below 100 Hz.
            List<Filter> filters = [Filter.Shelf(1682, 4, 0.707f, rate), Filter.High(38, 0.5f, rate)];
            if (smallSpeakers) filters.AddRange([Filter.High(250, 0.707f, rate), Filter.High(250, 0.707f, rate)]);
            for (var i = 0; i < power.Length; i++)
            {
                double value = samples[i * channels + channel];
                foreach (var filter in filters) value = filter.Next(value);
                power[i] += value * value;
            }
        }
        return power;
    }

    /// <summary>Two poles, two zeros.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a0, double a1, double a2)
    {
        private double m_first;
        private double m_second;

        public static Filter High(float pitch, float q, int rate)
        {
            var angle = Math.Tau * pitch / rate;
            var (cos, alpha) = (Math.Cos(angle), Math.Sin(angle) / (2 * q));
            return new Filter((1 + cos) / 2, -(1 + cos), (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
        }

        /// <summary>Makes tones above this pitch louder.</summary>
        public static Filter Shelf(float pitch, float decibels, float q, int rate)
        {
            var k = Math.Tan(Math.PI * pitch / rate);
            var high = Math.Pow(10, decibels / 20);
            var middle = Math.Sqrt(high) * k / q;
            return new Filter(high + middle + k * k, 2 * (k * k - high), high - middle + k * k, 1 + k / q + k * k,
                2 * (k * k - 1), 1 - k / q + k * k);
        }

        public double Next(double value)
        {
            var result = (b0 * value + m_first) / a0;
            m_first = b1 * value - a1 * result + m_second;
            m_second = b2 * value - a2 * result;
            return result;
        }
    }
}
