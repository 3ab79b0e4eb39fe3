/// <summary>A source of random numbers, for rules that accept any generator.</summary>
public abstract class RandomGenerator
{
    public virtual int Next() => Next(0, int.MaxValue);

    public virtual int Next(int max) => Next(0, max);

    /// <summary>Returns a number from <paramref name="min"/> (inclusive) to <paramref name="max"/> (exclusive).</summary>
    public abstract int Next(int min, int max);

    /// <summary>Returns a number from 0 (inclusive) to 1 (exclusive).</summary>
    public abstract double NextDouble();
}

/// <summary>
/// The generator for decks and loot: <see cref="Random"/> with a seed. Saves contain only a deck's seed, so they depend on its numbers, which
/// a new version of .NET may change. <c>RandomTests</c> would notice.
/// </summary>
public sealed class SubtractiveRandom(int seed) : RandomGenerator
{
    private readonly Random m_random = new(seed);

    public override int Next() => m_random.Next();

    public override int Next(int max) => m_random.Next(max);

    public override int Next(int min, int max) => m_random.Next(min, max);

    public override double NextDouble() => m_random.NextDouble();
}
