namespace MORV.Client;

/// <summary>Raises a die: it lies large on the table, beside every face that it has and will have.</summary>
public sealed class DiceUpgradeUI : ItemUpgradeUI
{
    private readonly DiceRenderPanel m_renderPanel = null!;

    protected override string InvItemUIMarker => "DiceUpgrade";

    public static DiceUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<DiceUpgradeUI>(MORVUISettings.Instance.m_diceUpgradeUITID, item);

    public override void Refresh()
    {
        base.Refresh();
        if (Item is { } die)
            m_renderPanel.Initialize(die);
    }
}
