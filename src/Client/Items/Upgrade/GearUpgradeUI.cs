namespace MORV.Client;

/// <summary>Raises a piece of gear or an amulet. From an amulet it leads on to the enchantments.</summary>
public sealed class GearUpgradeUI : ItemUpgradeUI
{
    private readonly Image m_largePicture = null!;
    private readonly SceneObject m_enchantButton = null!;

    protected override string InvItemUIMarker => "GearUpgrade";

    public static GearUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<GearUpgradeUI>(MORVUISettings.Instance.m_gearUpgradeUITID, item);

    public override void Refresh()
    {
        base.Refresh();
        m_largePicture.ApplySprite(Item?.Template.Appearance?.SpriteTID ?? tid.NULL);
        m_enchantButton.IsActive = Item?.AmuletData is not null;
    }

    private void OnEnchantButtonClicked() => AmuletEnchantUI.OpenUI(Item!);
}
