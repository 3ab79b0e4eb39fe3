namespace MORV.Shared;

/// <summary>Names the test objects that are used to try out large saves.</summary>
[PublicAPI]
public static class LargePersistObjectHelper
{
    [Flags]
    public enum ByteSize
    {
        TwoMB = 1 << 1,
        FourMB = 1 << 2,
        SixMB = 1 << 3,
        EightMB = 1 << 4,
        TenMB = 1 << 5,
        SixteenMB = 1 << 6,
        AllMB = TwoMB | FourMB | SixMB | EightMB | TenMB | SixteenMB,
    }

    public static bool IsTwoMB(ByteSize size) => size.HasFlag(ByteSize.TwoMB);

    public static bool IsFourMB(ByteSize size) => size.HasFlag(ByteSize.FourMB);

    public static bool IsSixMB(ByteSize size) => size.HasFlag(ByteSize.SixMB);

    public static bool IsEightMB(ByteSize size) => size.HasFlag(ByteSize.EightMB);

    public static bool IsTenMB(ByteSize size) => size.HasFlag(ByteSize.TenMB);

    public static bool IsSixteenMB(ByteSize size) => size.HasFlag(ByteSize.SixteenMB);
}

public sealed record CreateLargePersistObjectRequestMessage(LargePersistObjectHelper.ByteSize CreateSize);

public sealed class CreateLargePersistObjectResponseMessage : PlayerDataResponseMessage
{
    /// <summary>The objects that were created.</summary>
    public LargePersistObjectHelper.ByteSize CreatedSize { get; set; }
}

public sealed record DeleteLargePersistObjectRequestMessage(LargePersistObjectHelper.ByteSize DeleteSize);

public sealed class DeleteLargePersistObjectResponseMessage : PlayerDataResponseMessage
{
    /// <summary>The objects that were deleted.</summary>
    public LargePersistObjectHelper.ByteSize DeletedSize { get; set; }
}
