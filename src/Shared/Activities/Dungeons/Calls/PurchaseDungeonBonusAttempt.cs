namespace MORV.Shared;

/// <summary>Buys one attempt that counts also on a day when the dungeon is closed.</summary>
public sealed class PurchaseDungeonBonusAttemptRequestMessage
{
    public int DungeonTID { get; set; }
}
