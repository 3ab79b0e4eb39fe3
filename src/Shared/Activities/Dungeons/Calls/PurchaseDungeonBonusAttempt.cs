namespace MORV.Shared;

/// <summary>Buys bonus attempts, which can also be used on days when the dungeon is closed.</summary>
public sealed class PurchaseDungeonBonusAttemptRequestMessage
{
    public int DungeonTID { get; set; }
}
