using System.Security.Cryptography;

/// <summary>The random source that rules hold and pass around.</summary>
public sealed class RNGContainer(int seed, uint useCount = 0)
{
    public RNGContainer() : this(RNGHelpers.GetRNGSeed())
    {
    }

    public RNGContainer(RNGSaveData saveData) : this(saveData.Seed, saveData.UseCount)
    {
    }

    /// <summary>For whoever takes any generator. Its draws count, but aren't logged.</summary>
    public ConsistentRandom SystemRNG { get; } = new(seed, useCount);

    public int StartSeed => SystemRNG.Seed;

    public uint UseCount => SystemRNG.UseCount;

    /// <summary>Told before each draw: two runs that differ can be compared line by line.</summary>
    public Action<string>? LoggingCallback { get; set; }

    public int Next(int maxValue) => Logged().Next(maxValue);

    public int Next(int minValue, int maxValue) => Logged().Next(minValue, maxValue);

    public double NextDouble() => Logged().NextDouble();

    /// <summary>The generator, for one draw that is logged.</summary>
    public ConsistentRandom Logged()
    {
        LoggingCallback?.Invoke($"RNGCount: {UseCount}");
        return SystemRNG;
    }
}

/// <summary>Where a sequence of draws stands, for save data.</summary>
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
    /// <summary>Any integer, 0 and negative ones too.</summary>
    public static int GetRNGSeed() => BitConverter.ToInt32(RandomNumberGenerator.GetBytes(sizeof(int)));
}
