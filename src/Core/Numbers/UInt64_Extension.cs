public static class UInt64_Extension
{
    /// <summary>How many of its bits are set.</summary>
    public static int HammingWeight(this ulong x) => BitOperations.PopCount(x);
}
