namespace MORV.Client;

/// <summary>Raises a die: it lies large on the table, beside every face that it has and will have.</summary>
public sealed class DiceUpgradeUI : ItemUpgradeUI
{
    private readonly DiceRenderPanel m_renderPanel = null!;
    private readonly DiceDetailsPanel m_faces = null!;

    protected override void ShowItem(ItemSaveData item) => m_renderPanel.Initialize(item);

    protected override void ShowUpgrades(ItemSaveData item, ItemSaveData? preview) => m_faces.ShowUpgrades(item, preview);
}
