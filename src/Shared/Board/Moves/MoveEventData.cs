namespace MORV.Shared;

/// <summary>How many tiles the move that is landing was meant to go.</summary>
public sealed class OrignalMoveAmountData(int amount) : EventData
{
    public int Amount => amount;
}

/// <summary>The player declined a teleport during the move that is landing.</summary>
public sealed class DenyTeleportEventData(bool denyTeleport) : EventData
{
    public bool DenyTeleport => denyTeleport;
}
