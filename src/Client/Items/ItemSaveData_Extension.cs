namespace MORV.Client;

/// <summary>What screens want to know about an item of the player's session.</summary>
public static class ItemSaveData_Extension
{
    extension(ItemSaveData item)
    {
        public InventoryItemTemplate Template => Session.Loader.Require<InventoryItemTemplate>(item.ItemTID);
        public int Power => item.Template.GetPowerRating(item, Session);
        public bool IsDie => item.Template.m_subType is DieTypeComponent;
        public CombatantSaveData? Wearer => item.IsEquipped ? Session.GetCombatantSaveData(item.EquippedToCombatant) : null;

        /// <summary>What selling it brings, in gold alone.</summary>
        public int SellGold => item.CostTable?.GetUpgradeRow(item.Progress)?.GetSellRewardAmount(AccountingHelpers.GOLD_CURRENCY)?.Amount ?? 0;

        /// <summary>Null: it has no levels.</summary>
        public UpgradeProgressionCostTemplate? CostTable =>
            ProgressionMappingTemplate.GetUpgradeLevelCostTable(item.Template.m_progressionMappingTID, Session.Loader);

        public bool IsMaxLevel => item.Progress.LevelDisplay >= (item.CostTable?.ProgressCount ?? 0);

        /// <summary>A copy, as it would be so many levels higher. What those levels would draw by chance is left out.</summary>
        public ItemSaveData RaisedBy(int levels)
        {
            var preview = new ItemSaveData(item);
            preview.Progress.m_level += levels;
            return preview;
        }
    }

    extension(InventoryItemTemplate? template)
    {
        /// <summary>The layout of its tile: its own, else that of its kind. 0: it can't be shown.</summary>
        public int EntryTID => template?.Appearance is not { } look ? tid.NULL
            : look.FixedEntryVisualTID != tid.NULL ? look.FixedEntryVisualTID
            : template.m_subType switch
            {
                DieTypeComponent => MORVUISettings.Instance.m_diceEntryTID,
                EnchantmentTypeComponent => MORVUISettings.Instance.m_enchantmentEntryTID,
                _ => MORVUISettings.Instance.m_gearEntryTID,
            };

        /// <summary>The same for a tile that takes the size of its place.</summary>
        public int ScaledEntryTID => template?.Appearance?.ScaledEntryVisualTID is { } own and not tid.NULL ? own : template.EntryTID;
    }
}
