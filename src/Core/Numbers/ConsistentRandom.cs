/// <summary>A generator that its seed and the number of its draws describe whole, so the service can repeat it.</summary>
public sealed class ConsistentRandom : RandomGenerator
{
    private readonly MersenneTwister m_rng = new(0);

    public ConsistentRandom() : this(RNGHelpers.GetRNGSeed())
    {
    }

    public ConsistentRandom(int seed, uint useCount = 0) => ResetSequence(seed, useCount);

    public int Seed { get; private set; }

    public uint UseCount { get; private set; }

    public void ResetSequence(int seed, uint useCount = 0)
    {
        (Seed, UseCount) = (seed, 0);
        m_rng.seed_mt((ulong)(long)seed);
        while (UseCount < useCount)
            Draw();
    }

    /// <summary>An empty range gives <paramref name="min"/> and takes no draw.</summary>
    public override int Next(int min, int max) => max <= min ? min : min + (int)((uint)Draw() % (long)(max - min));

    public override double NextDouble() => FixedValue.FromRawValue(Next(0, FixedValue.c_one)).ToFloat();

    public FixedValue NextFixed(FixedValue min, FixedValue max) => FixedValue.FromRawValue(Next(min.m_rawValue, max.m_rawValue));

    public bool NextBool() => (Draw() & 1) != 0;

    /// <summary>Takes a draw even at 0 and at 100.</summary>
    public bool PercentChance(int chance) => Next(0, 100) < chance;

    private ulong Draw()
    {
        UseCount++;
        return m_rng.extract_number();
    }
}
