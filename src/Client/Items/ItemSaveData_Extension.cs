namespace MORV.Client;

/// <summary>What screens need to know about an item of the player's session.</summary>
public static class ItemSaveData_Extension
{
    extension(ItemSaveData item)
    {
        public InventoryItemTemplate Template => Session.Loader.Require<InventoryItemTemplate>(item.ItemTID);
        public int Power => item.Template.GetPowerRating(item, Session);
        public int NumFaces => CombatDieTypeComponent.GetNumFaces(item.Template, item.Progress, Session);
        public CombatantSaveData? Wearer => item.IsEquipped ? Session.GetCombatantSaveData(item.EquippedToCombatant) : null;

        /// <summary>The gold that the player gets for selling the item, without other rewards.</summary>
        public int SellGold => item.CostTable?.GetUpgradeRow(item.Progress)?.GetSellRewardAmount(AccountingHelpers.GOLD_CURRENCY)?.Amount ?? 0;

        /// <summary>Null if the item has no levels.</summary>
        public UpgradeProgressionCostTemplate? CostTable =>
            ProgressionMappingTemplate.GetUpgradeLevelCostTable(item.Template.m_progressionMappingTID, Session.Loader);

        public bool IsMaxLevel => item.Progress.LevelDisplay >= (item.CostTable?.ProgressCount ?? 0);
    }

    extension(InventoryItemTemplate? template)
    {
        /// <summary>The layout of the item's tile: its own, otherwise the one for its type. 0 if the item can't be shown.</summary>
        public int EntryTID => template?.Appearance is not { } look ? tid.NULL
            : look.FixedEntryVisualTID != tid.NULL ? look.FixedEntryVisualTID
            : template.m_subType switch
            {
                DieTypeComponent => MORVUISettings.Instance.DiceEntryTID,
                EnchantmentTypeComponent => MORVUISettings.Instance.EnchantmentEntryTID,
                _ => MORVUISettings.Instance.GearEntryTID,
            };

        /// <summary>The layout of a tile that adapts to the size of its place. If the item has none, that of its normal tile.</summary>
        public int ScaledEntryTID => template?.Appearance?.ScaledEntryVisualTID is { } own and not tid.NULL ? own : template.EntryTID;
    }
}
