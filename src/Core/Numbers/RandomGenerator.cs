/// <summary>What a rule draws from, where any generator will do.</summary>
public abstract class RandomGenerator
{
    public virtual int Next() => Next(0, int.MaxValue);

    public virtual int Next(int max) => Next(0, max);

    /// <summary>From <paramref name="min"/> up to, but never, <paramref name="max"/>.</summary>
    public abstract int Next(int min, int max);

    /// <summary>From 0 up to, but never, 1.</summary>
    public abstract double NextDouble();
}

/// <summary>The generator of decks and loot. With a seed, the runtime's own is this one and stays so.</summary>
public sealed class SubtractiveRandom(int seed) : RandomGenerator
{
    private readonly Random m_random = new(seed);

    public override int Next() => m_random.Next();

    public override int Next(int max) => m_random.Next(max);

    public override int Next(int min, int max) => m_random.Next(min, max);

    public override double NextDouble() => m_random.NextDouble();
}
