namespace MORV.Art.Sounds;

/// <summary>Seeded random numbers: the same name and take always give the same sound, on every machine.</summary>
internal sealed class SeededRandom(ulong seed)
{
    private ulong m_state = seed;

    public SeededRandom(string name, int take) : this(Seed(name, take))
    {
    }

    /// <summary>Returns a number from 0 to 1.</summary>
    public double Next()
    {
        m_state += 0x9E3779B97F4A7C15;
        var z = m_state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return ((z ^ (z >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    /// <summary>Returns a number from -1 to 1.</summary>
    public double Signed() => 2 * Next() - 1;

    /// <summary>Returns a factor near 1: with a <paramref name="spread"/> of 0.1, from 0.9 to 1.1.</summary>
    public double Near(double spread) => 1 + spread * Signed();

    /// <summary>Returns a separate generator for a part of the work, so that the parts can be done in any order.</summary>
    public SeededRandom Split() => new((ulong)(Next() * ulong.MaxValue));

    private static ulong Seed(string name, int take)
    {
        var hash = 14695981039346656037UL;
        foreach (var letter in name)
            hash = (hash ^ letter) * 1099511628211UL;
        return hash + (ulong)take * 0xD1B54A32D192ED03;
    }
}
