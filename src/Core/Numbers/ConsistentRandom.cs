/// <summary>A random generator whose state is fully described by its seed and the number of draws, so that the service can reproduce it.</summary>
public sealed class ConsistentRandom : RandomGenerator
{
    private readonly MersenneTwister m_rng = new(0);

    public ConsistentRandom() : this(RNGHelpers.GetRNGSeed())
    {
    }

    public ConsistentRandom(int seed, uint useCount = 0) => ResetSequence(seed, useCount);

    /// <summary>The seed of the last reset. Setting it only changes this number; use <see cref="ResetSequence"/> to change the draws.</summary>
    public int Seed { get; set; }

    /// <summary>The number of draws since the last reset. Setting it only changes this number, too.</summary>
    public uint UseCount { get; set; }

    public void ResetSequence(int seed, uint useCount = 0)
    {
        Seed = seed;
        UseCount = 0;
        m_rng.seed_mt((ulong)(long)seed);
        while (UseCount < useCount)
            Draw();
    }

    /// <summary>Returns a random number. If the range is empty, returns <paramref name="min"/> without counting as a draw.</summary>
    public override int Next(int min, int max) => max <= min ? min : min + (int)((uint)Draw() % (long)(max - min));

    public override double NextDouble() => FixedValue.FromRawValue(Next(0, FixedValue.c_one)).ToFloat();

    [PublicAPI]
    public FixedValue NextFixed(FixedValue min, FixedValue max) => FixedValue.FromRawValue(Next(min.m_rawValue, max.m_rawValue));

    [PublicAPI]
    public bool NextBool() => (Draw() & 1) != 0;

    /// <summary>Returns true with this probability. Always counts as a draw, even for 0 and 100.</summary>
    [PublicAPI]
    public bool PercentChance(int chance) => Next(0, 100) < chance;

    private ulong Draw()
    {
        UseCount++;
        return m_rng.extract_number();
    }
}
