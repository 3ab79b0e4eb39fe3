namespace MORV.Client;

/// <summary>Raises a die: it lies large on the table, beside every face that it has and will have.</summary>
public sealed class DiceUpgradeUI : ItemUpgradeUI
{
    private const string UPGRADE_DICE_MODEL_TRIGGER = "tUpgradeDiceModel";

    private readonly DiceRenderPanel? m_renderPanel;

    private InventoryItemEntry.EntryInitData? m_item;

    protected override string InvItemUIMarker => "DiceUpgrade";

    public static DiceUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<DiceUpgradeUI>(MORVUISettings.Instance.m_diceUpgradeUITID, item);

    public override void Initialize(InventoryItemEntry.EntryInitData? item)
    {
        m_item = item;
        RefreshRenderPanel();
        base.Initialize(item);
    }

    /// <summary>Lays the die there as it is now. The screen's animation calls it while the light covers the old one.</summary>
    public void RefreshRenderPanel()
    {
        m_item = Session.GetItemSaveData(m_item?.SaveData?.InventoryID) is { } die ? m_item!.With(die) : m_item;
        m_renderPanel?.Initialize(m_item, RenderPanel.NO_OVERRIDE, RenderPanel.NO_OVERRIDE);
    }

    /// <summary>For the screen's animation.</summary>
    public void PlayUpgradeVFX() => m_renderPanel?.PlayUpgradeVFX();

    /// <summary>A die that has grown changes its shape before the player's eyes.</summary>
    protected override void OnUpgradeComplete()
    {
        if (m_renderPanel is { IsFaceCountChanged: true })
            SetAnimatorTrigger(UPGRADE_DICE_MODEL_TRIGGER);
    }
}
