[PublicAPI]
public static class UInt64_Extension
{
    /// <summary>Returns the number of bits that are set.</summary>
    public static int HammingWeight(this ulong x) => BitOperations.PopCount(x);
}
