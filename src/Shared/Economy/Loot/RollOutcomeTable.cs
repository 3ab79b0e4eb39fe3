namespace MORV.Shared;

/// <summary>Assigns rewards to the sides of a die. Some are fixed, the others are drawn from several loot boxes in turn.</summary>
[DataSheetObject(AllFields = true)]
public sealed class RollOutcomeTable : FoldoutAutoProperty
{
    public int m_numOutcomes = 6;
    [ReorderableListField] public List<ForcedSKU> m_forcedSKUs = [];

    /// <summary>Returns null if there is no table, or if none of the loot boxes can be loaded.</summary>
    /// <param name="seed">If 0, it is set to a new seed.</param>
    public static List<SKUAmount?>? RollOutcomes(RollOutcomeTable? outcomeTable, IEnumerable<int> lootBoxTIDs, GameSession session,
        ref int seed)
    {
        List<LootBoxBase> boxes = [.. lootBoxTIDs.Select(session.Loader.LoadAsset<LootBoxBase>).OfType<LootBoxBase>()];
        if (outcomeTable is null || boxes.Count == 0)
            return null;
        if (seed == 0)
            seed = session.RNG.Next(1, int.MaxValue);
        return outcomeTable.RollOutcomes(boxes, new EventParticipant(session, new RNGEventData(new SubtractiveRandom(seed))));
    }

    /// <summary>Returns an outcome for each slot, which is null if there is no reward.</summary>
    public List<SKUAmount?> RollOutcomes(IReadOnlyList<LootBoxBase> outcomeLootBoxes, EventParticipant participant)
    {
        List<SKUAmount?> outcomes = [];
        for (int slot = 0, rolled = 0; slot < m_numOutcomes; slot++)
        {
            if (!RollForcedSKU(slot, outcomes))
                outcomes.Add(RollLootBox(outcomeLootBoxes[rolled++ % outcomeLootBoxes.Count], participant));
        }
        return outcomes;
    }

    /// <returns>False if the slot isn't fixed. Nothing is added then.</returns>
    public bool RollForcedSKU(int slotIndex, List<SKUAmount?> outcomes)
    {
        if (m_forcedSKUs.Find(forced => forced?.Index == slotIndex) is not { } forced)
            return false;
        outcomes.Add(forced.SKU == "" ? null : new SKUAmount(forced.SKU, 1));
        return true;
    }

    public static SKUAmount? RollLootBox(LootBoxBase lootBox, EventParticipant participant) =>
        LootBoxBase.PreRollLootBoxResults(lootBox, participant) is [var first, ..] ? new SKUAmount(first.SKU, first.Quantity) : null;

    /// <summary>The fixed content of a slot.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class ForcedSKU : AutoPropertyBase
    {
        [SKU] private readonly string m_sku = "";
        private readonly int m_index;

        public string SKU => m_sku;
        public int Index => m_index;
    }
}
