namespace MORV.Client;

/// <summary>The screen for upgrading a die. It shows the die on a table, beside all faces that it has or will get.</summary>
public sealed class DiceUpgradeUI : ItemUpgradeUI
{
    private const int RENDER_TEXTURE_WIDTH = 512, RENDER_TEXTURE_HEIGHT = 512;
    private const string UPGRADE_DICE_MODEL_TRIGGER = "tUpgradeDiceModel";

    [FromLayout] private readonly DiceRenderPanel? m_renderPanel;

    private InventoryItemEntry.EntryInitData? m_item;

    protected override string InvItemUIMarker => "DiceUpgrade";

    public static DiceUpgradeUI? OpenUI(InventoryItemEntry.EntryInitData? item) =>
        Open<DiceUpgradeUI>(MORVUISettings.Instance.DiceUpgradeUITID, item);

    public override void Initialize(InventoryItemEntry.EntryInitData? item)
    {
        m_item = item;
        RefreshRenderPanel();
        base.Initialize(item);
    }

    /// <summary>Shows the die as it is now. Called by the screen's animation while an effect hides the old die.</summary>
    public void RefreshRenderPanel()
    {
        m_item = Session.GetItemSaveData(m_item?.SaveData?.InventoryID) is { } die ? m_item!.With(die) : m_item;
        m_renderPanel?.Initialize(m_item, RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT);
    }

    /// <summary>Called by the screen's animation.</summary>
    [PublicAPI]
    public void PlayUpgradeVFX() => m_renderPanel?.PlayUpgradeVFX();

    /// <summary>If the die has gained faces, plays the animation in which it changes its shape.</summary>
    protected override void OnUpgradeComplete()
    {
        if (m_renderPanel is { IsFaceCountChanged: true })
            SetAnimatorTrigger(UPGRADE_DICE_MODEL_TRIGGER);
    }
}
