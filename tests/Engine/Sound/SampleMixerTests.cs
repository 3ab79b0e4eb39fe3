using Desktop.Devices;

namespace Engine.Tests.Sound;

public sealed class SampleMixerTests : IDisposable
{
    /// <summary>The greatest difference between two frames of the tone. Anything steeper is a click.</summary>
    private const float Smooth = 0.04f;

    private readonly SampleMixer m_mixer = new();

    /// <summary>10,000 frames of 441 Hz at half the maximum volume. The tone begins and ends at a crest.</summary>
    private readonly SoundClip m_tone =
        Waves.Of([.. Enumerable.Range(0, 10_000).Select(i => (short)(16384 * MathF.Cos(i * MathF.Tau / 100)))], SampleMixer.Rate);

    public void Dispose() => m_mixer.Dispose();

    [Theory]
    [InlineData(1, 10_000)]
    [InlineData(2, 5_000)]
    public void A_sound_waits_until_its_volume_is_known_and_then_plays_completely(float pitch, int frames)
    {
        var sounding = m_mixer.Start(m_tone, loops: false)!;
        Assert.All(Hear(1000), sample => Assert.Equal(0, sample));

        sounding.Set(0.5f, pitch);
        var heard = Hear(12_000);

        Assert.Equal(0.25f, heard[0]);
        Assert.Equal(frames - 1, Array.FindLastIndex(heard, sample => sample != 0));
    }

    [Fact]
    public void Neither_the_seam_of_a_loop_nor_a_pause_nor_a_stop_makes_a_click()
    {
        var sounding = m_mixer.Start(m_tone, loops: true)!;
        sounding.Set(1, 1.03f);
        List<float> heard = [.. Hear(35_000)];
        sounding.Pause(true);
        heard.AddRange(Hear(1000));
        Assert.Equal(0, heard[^1]);
        sounding.Pause(false);
        heard.AddRange(Hear(1000));
        Assert.InRange(heard[^100..].Max(), 0.49f, 0.5f);
        sounding.Stop();
        heard.AddRange(Hear(1000));

        Assert.Equal(0, heard[^1]);
        Assert.InRange(heard.Zip(heard.Skip(1), (one, next) => MathF.Abs(next - one)).Max(), 0, Smooth);
    }

    [Fact]
    public void Many_simultaneous_sounds_are_turned_down_and_not_clipped()
    {
        for (var i = 0; i < 8; i++) m_mixer.Start(m_tone, loops: false)!.Set(1, 1);

        var heard = Hear(5000);

        Assert.InRange(heard.Max(MathF.Abs), 0.8f, 0.85f);
        Assert.InRange(heard.Count(sample => MathF.Abs(sample) > 0.83f), 1, 1000); // only the crests: if they were cut off, there would be more than 4,000
    }

    /// <returns>The left channel.</returns>
    private float[] Hear(int frames)
    {
        var samples = new float[2 * frames];
        m_mixer.Fill(samples);
        return [.. samples.Where((_, i) => i % 2 == 0)];
    }
}
