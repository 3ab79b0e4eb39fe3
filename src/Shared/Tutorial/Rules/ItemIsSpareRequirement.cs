namespace MORV.Shared;

/// <summary>Met if the player's inventory contains a certain item that isn't equipped.</summary>
public sealed class ItemIsSpareRequirement : Requirement
{
    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] private readonly int m_itemTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session?.ItemSaveDatas.Any(item => item.ItemTID == m_itemTID && !item.IsEquipped) == true;
}
