namespace MORV.Client;

// Commands that open loot boxes for free.
public sealed partial class CSRCommands
{
    /// <param name="allAtOnce">
    /// Whether everything is shown on one screen. Otherwise each box opens when the player has seen what was in the previous one.
    /// </param>
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Opens a loot box")]
    private void OpenLootBox(
        [CSRParameterTID(typeof(LootBoxBase))] int lootBoxTID, [CSRParameterIntRange(0, 100)] int count = 1,
        [CSRParameterBool] bool allAtOnce = false)
    {
        // A retry always opens the boxes one by one.
        var errors = new CSRNetworkErrorHandler(() => OpenLootBox(lootBoxTID, count));
        if (allAtOnce)
        {
            PlayerDataManager.Instance.CSROpenLootBox(lootBoxTID, "", count, null, ShowRewards, errors);
            return;
        }
        var label = $"{Loader.LoadAsset<LootBoxBase>(lootBoxTID)?.name}: {count}";
        PlayerDataManager.Instance.CSROpenLootBox(lootBoxTID, "", 1, null, answer => ShowRewards(answer, OpenNext, label), errors);

        void OpenNext()
        {
            if (count > 1)
                OpenLootBox(lootBoxTID, count - 1);
        }
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "prints a loot box to console")]
    private void PrintLootBox([CSRParameterTID(typeof(LootBoxBase))] int lootBoxTID) =>
        AssetCacher.Instance.CacheAsset<LootBoxBase>(lootBoxTID)?.PrintLootBox(CSR.SubSys);
}
