namespace MORV.Client;

/// <summary>Raises a piece of gear. From an amulet it leads on to the enchantments.</summary>
public sealed class GearUpgradeUI : ItemUpgradeUI
{
    private readonly Image m_largePicture = null!;
    private readonly Label m_story = null!;
    private readonly ItemTable m_table = null!;
    private readonly SceneObject m_enchantButton = null!, m_raisedCaption = null!;

    protected override void ShowItem(ItemSaveData item)
    {
        m_largePicture.ApplySprite(item.Template.Appearance?.SpriteTID ?? 0);
        m_story.SetText(item.Template.Appearance?.Desc);
        m_enchantButton.IsActive = item.AmuletData is not null;
    }

    protected override void ShowUpgrades(ItemSaveData item, ItemSaveData? preview)
    {
        m_raisedCaption.IsActive = preview is not null;
        m_table.Show(item, preview);
    }

    private void OnEnchantButtonClicked() => AmuletEnchantUI.OpenUI(ItemUpgrading!);
}
