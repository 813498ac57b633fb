/*
 * Lets a caller feed sound to the mixer in pieces and at a rate of its own. Add puts frames at the
 * end of a queue; Mix blends them into the output, and Skip passes over them without a sound. Both
 * move a reading place forward and cut off what lies behind it, under a lock shared with Add. An
 * empty queue gives silence, and only Dispose ends the voice.
 */
namespace Quarry.Engine.Sound;

/// <summary>Plays what somebody hands over piece by piece, such as the sound of a film.</summary>
public sealed class SoundStream : IDisposable
{
    private readonly StreamVoice m_voice;

    /// <param name="rate">Frames a second; a frame has one sample for each channel.</param>
    public SoundStream(int rate, int channels)
    {
        m_voice = new StreamVoice(channels) { Rate = rate };
        SoundOutput.Mixer.Play(m_voice);
    }

    /// <summary>May be changed a little to run faster or slower.</summary>
    public float Rate
    {
        get => m_voice.Rate;
        set => m_voice.Rate = value;
    }

    public float Volume
    {
        get => m_voice.Volume;
        set => m_voice.Volume = value;
    }

    public bool IsPaused
    {
        get => m_voice.IsPaused;
        set => m_voice.IsPaused = value;
    }

    /// <summary>Frames that were handed over and not played yet.</summary>
    public int Waiting => m_voice.Waiting;

    /// <param name="samples">Whole frames.</param>
    public void Add(ReadOnlySpan<float> samples) => m_voice.Add(samples);

    public void Dispose() => m_voice.Stop();

    private sealed class StreamVoice(int channels) : IVoice
    {
        private readonly Lock m_lock = new();
        private readonly List<float> m_samples = [];
        /// <summary>
        /// Counted in frames from the front of m_samples; a fraction lies between two frames.
        /// </summary>
        private double m_at;
        private float m_volume;

        public float Rate { get; set; }

        public float Volume { get; set; } = 1;

        public bool IsPaused { get; set; }

        public bool IsOver { get; private set; }

        public int Waiting
        {
            get
            {
                lock (m_lock) return m_samples.Count / channels - (int)m_at;
            }
        }

        public void Add(ReadOnlySpan<float> samples)
        {
            lock (m_lock) m_samples.AddRange(samples);
        }

        public void Stop() => IsOver = true;

        public void Mix(Span<float> output)
        {
            if (IsPaused) return;
            lock (m_lock)
            {
                var step = Rate / Mixer.Rate;
                // The last frame serves here only as the neighbour to blend with, so it isn't a
                // starting point until more are added.
                var last = m_samples.Count / channels - 1;
                // Spreads a change of volume over the block, since a jump would click: from 0 to 1
                // over 1000 frames, each adds 0.001.
                var glide = (Volume - m_volume) / (output.Length / 2f);
                for (var i = 0; i < output.Length && m_at < last; i += 2, m_at += step)
                {
                    m_volume += glide;
                    output[i] += Sample(0) * m_volume;
                    // Mono gives its one channel to both sides.
                    output[i + 1] += Sample(channels - 1) * m_volume;
                }
                m_volume = Volume;
                Forget();
            }
        }

        public void Skip(float seconds)
        {
            if (IsPaused) return;
            lock (m_lock)
            {
                m_at = Math.Min(m_at + seconds * Rate, m_samples.Count / channels);
                Forget();
            }
        }

        private float Sample(int channel)
        {
            // At 2.25 this takes three quarters of frame 2 and one quarter of frame 3.
            var (frame, share) = ((int)m_at, (float)(m_at - (int)m_at));
            var (here, next) = (m_samples[frame * channels + channel], m_samples[(frame + 1) * channels + channel]);
            return here + (next - here) * share;
        }

        private void Forget()
        {
            var played = (int)m_at;
            m_samples.RemoveRange(0, played * channels);
            // Keeps the fraction, so that the next block goes on without a jump: 480.6 becomes
            // 0.6.
            m_at -= played;
        }
    }
}
