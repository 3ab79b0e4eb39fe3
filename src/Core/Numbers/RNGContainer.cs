using System.Security.Cryptography;

/// <summary>The random source that the rules store and pass around.</summary>
public sealed class RNGContainer(int seed, uint useCount = 0)
{
    public RNGContainer() : this(RNGHelpers.GetRNGSeed())
    {
    }

    public RNGContainer(RNGSaveData saveData) : this(saveData.Seed, saveData.UseCount)
    {
    }

    /// <summary>The generator, for code that accepts any generator. Its draws are counted but not logged.</summary>
    public ConsistentRandom SystemRNG { get; } = new(seed, useCount);

    public int StartSeed => SystemRNG.Seed;

    public uint UseCount => SystemRNG.UseCount;

    /// <summary>Called before each logged draw, so that the logs of two differing runs can be compared.</summary>
    public Action<string>? LoggingCallback { get; set; }

    public int Next(int maxValue) => Logged().Next(maxValue);

    public int Next(int minValue, int maxValue) => Logged().Next(minValue, maxValue);

    public double NextDouble() => Logged().NextDouble();

    /// <summary>Returns the generator for a single draw, and logs that draw.</summary>
    public ConsistentRandom Logged()
    {
        LoggingCallback?.Invoke($"RNGCount: {UseCount}");
        return SystemRNG;
    }
}

/// <summary>The state of a random generator, for saves.</summary>
public sealed class RNGSaveData(int seed = 0)
{
    private readonly int m_seed = seed;
    private uint m_useCount;

    public int Seed => m_seed;

    public uint UseCount
    {
        get => m_useCount;
        set => m_useCount = value;
    }
}

public static class RNGHelpers
{
    /// <summary>Returns a random seed. It may be any integer, including 0 and negative ones.</summary>
    public static int GetRNGSeed() => BitConverter.ToInt32(RandomNumberGenerator.GetBytes(sizeof(int)));
}
