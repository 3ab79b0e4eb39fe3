using System.Globalization;

namespace MORV.Art.Sounds;

/// <summary>A tune, written in steps of the mode, so that it can be transposed and varied without leaving the mode.</summary>
internal sealed class Melody
{
    /// <param name="Raised">Semitones above the mode's own tone: "7#" is 1.</param>
    private readonly record struct Step(double Beat, double Beats, int Height, int Raised);

    private readonly List<Step> m_steps = [];

    private Melody(double beats) => Beats = beats;

    public double Beats { get; private set; }

    /// <param name="text">Steps with their lengths in beats (1 if omitted): "5:1.5 4:0.5 3". "-" is silence, and "|" is ignored.</param>
    public static Melody Read(string text)
    {
        var melody = new Melody(0);
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(w => w != "|"))
        {
            var parts = word.Split(':');
            var height = 0;
            var beats = 1.0;
            var known = parts[0] == "-" || int.TryParse(parts[0].TrimEnd('#', 'b'), CultureInfo.InvariantCulture, out height);
            if (!known || (parts.Length > 1 && !(double.TryParse(parts[1], CultureInfo.InvariantCulture, out beats) && beats > 0)))
                throw new InvalidDataException($"melodies: '{word}' isn't a step; write one like 5, 7#:2 or -:0.5");

            if (parts[0] != "-")
                melody.m_steps.Add(new(melody.Beats, beats, height, parts[0].Count(c => c == '#') - parts[0].Count(c => c == 'b')));
            melody.Beats += beats;
        }

        return melody;
    }

    public IEnumerable<(double Beat, double Beats, int Number)> Notes(Scale scale, int octave) =>
        m_steps.Select(s => (s.Beat, s.Beats, scale.Tone(s.Height, octave) + s.Raised));

    /// <summary>Returns the tune as it might be played the next time. The first and last notes stay, because listeners remember them.</summary>
    /// <param name="chordAt">Returns the chord at a beat of the melody.</param>
    public Melody Varied(Scale scale, Func<double, Chord> chordAt, SeededRandom chance, double freedom)
    {
        var varied = new Melody(Beats);
        for (var i = 0; i < m_steps.Count; i++)
        {
            var step = m_steps[i];
            var inner = i > 0 && i < m_steps.Count - 1;
            // Leave out a short note between the beats, and hold the one before it longer.
            if (inner && step.Beats <= 0.5 && step.Beat % 1 != 0 && chance.Next() < 0.35 * freedom)
            {
                var before = varied.m_steps[^1];
                varied.m_steps[^1] = before with { Beats = step.Beat + step.Beats - before.Beat };
                continue;
            }

            if (inner && step.Beats is >= 1 and < 3 && chance.Next() < 0.3 * freedom)
                step = Moved(step, chance.Next() < 0.5 ? 2 : -2, varied.m_steps[^1].Height, m_steps[i + 1].Height);

            // Let a long note move towards the next one. Sometimes a quarter note fills the gap of a third in the same way.
            var next = i + 1 < m_steps.Count ? m_steps[i + 1] : default;
            var leap = next.Height - step.Height;
            var readiness = step.Beats >= 1.5 && Math.Abs(leap) != 1 ? 0.6 : step.Beats >= 1 && Math.Abs(leap) == 2 ? 0.25 : 0;
            if (next.Beats > 0 && step.Beat + step.Beats == next.Beat && chance.Next() < readiness * freedom)
            {
                varied.m_steps.Add(step with { Beats = step.Beats - 0.5 });
                varied.m_steps.Add(new(next.Beat - 0.5, 0.5, next.Height - Math.Sign(leap == 0 ? -1 : leap), 0));
            }
            else
            {
                varied.m_steps.Add(step);
            }
        }

        return varied;

        // Moves a step to another tone of the chord, if the tune still moves in small steps before and after it.
        Step Moved(Step step, int by, int before, int after)
        {
            var height = step.Height + by;
            var sings = Math.Abs(height - before) is 1 or 2 && Math.Abs(height - after) is 1 or 2;
            return sings && step.Raised == 0 && chordAt(step.Beat).Has(scale.Tone(height, 4)) ? step with { Height = height } : step;
        }
    }
}
