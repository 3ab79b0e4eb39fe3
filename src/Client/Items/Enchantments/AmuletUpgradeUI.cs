namespace MORV.Client;

/// <summary>The screen that upgrades an amulet, with a button that leads to its enchantments.</summary>
public sealed class AmuletUpgradeUI : ItemUpgradeUI
{
    protected override string InvItemUIMarker => "AmuletUpgrade";

    public static AmuletUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<AmuletUpgradeUI>(MORVUISettings.Instance.AmuletUpgradeUITID, item);

    [FromLayout]
    public void OnEnchantButtonClicked()
    {
        if (UpgradeInProgress)
            return;
        AmuletEnchantUI.OpenUI(ItemUpgrading);
        OnCloseClicked();
    }
}
