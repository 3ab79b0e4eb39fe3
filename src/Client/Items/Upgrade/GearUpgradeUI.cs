namespace MORV.Client;

/// <summary>The screen that upgrades a piece of gear.</summary>
public sealed class GearUpgradeUI : ItemUpgradeUI
{
    protected override string InvItemUIMarker => "GearUpgrade";

    public static GearUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<GearUpgradeUI>(MORVUISettings.Instance.GearUpgradeUITID, item);
}
