namespace Quarry.Engine.Sound;

/// <summary>How loud people find a sound, in LUFS: the loudest 0.4 s of it, with ears' weakness for low tones counted in.</summary>
public static class Loudness
{
    private const float Silence = -70;

    /// <param name="smallSpeakers">As from a laptop, which plays nothing below 250 Hz.</param>
    public static float Of(IReadOnlyList<float> samples, int channels, int rate, bool smallSpeakers = false)
    {
        var window = Math.Min(samples.Count / channels, (int)(0.4f * rate));
        if (window == 0) return Silence;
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
        var (sum, loudest) = (0.0, 0.0);
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        // Always divided by 0.4 seconds: a sound that is shorter than that seems quieter to people.
        return loudest > 0 ? Math.Max(Silence, (float)(-0.691 + 10 * Math.Log10(loudest / (0.4 * rate)))) : Silence;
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
            return new Filter(high + middle + k * k, 2 * (k * k - high), high - middle + k * k, 1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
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
