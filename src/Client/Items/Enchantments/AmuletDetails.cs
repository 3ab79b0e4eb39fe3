namespace MORV.Client;

/// <summary>Describes an amulet in words: its three bonuses, whom they are for, and its enchantment.</summary>
public sealed class AmuletDetails(AmuletGearTypeComponent rule) : OnScreen<AmuletGearTypeComponent>(rule), IItemDetails
{
    public static InventoryItemTemplate? EnchantmentOf(ItemSaveData? amulet) =>
        Session.Loader.LoadAsset<InventoryItemTemplate>(amulet?.AmuletData?.m_enchantmentTID ?? 0);

    /// <summary>Returns the highest rarity of enchantment that the amulet takes at its level.</summary>
    public static DescriptorTemplate SlotRarityOf(ItemSaveData amulet) =>
        Session.Loader.Require<DescriptorTemplate>(Session.GameSettings.GetEnchantmentRarityForAmuletLevel(amulet.Progress.m_level));

    public IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer)
    {
        var settings = Session.GameSettings;

        // Class and element are random for each amulet, so only the faction is known of one that nobody owns yet.
        foreach (var bonus in item.AmuletData?.m_requiredDescriptorTalents.Take(item.Instanced ? int.MaxValue : 1) ?? [])
        {
            var needs = bonus.m_requiredDescriptorTID;
            var whom = Session.Loader.Require<DescriptorTemplate>(needs);
            var level = settings.IsElementDescriptor(needs)
                ? settings.m_amuletElementBonusUnlockLevel
                : settings.m_amuletClassBonusUnlockLevel;
            var isOpen = bonus.IsOpen(item.Progress, settings);
            var talent = Session.Loader.Require<TalentTemplate>(bonus.m_talentTID);
            var values = MadlibBlock.With("AMT", level + 1).AddWords("TEXT", () => talent.Appearance!.Desc.GetStringWithFormat(
                AmuletBonusVisual.ValuesOf(needs, talent, item.Progress.m_level)));
            yield return ItemLine.Saying(whom, isOpen ? "UI_TEXT" : "BAG_FROM_LEVEL", values) with
            {
                IsDormant = !isOpen || wearer?.GetTemplate(Session.Loader)?.DescriptorTIDs.Contains(needs) == false,
            };
        }
        if (EnchantmentOf(item)?.Appearance is { } enchantment)
            yield return new(0, enchantment.SpriteTID, "BAG_RIBBON", () => enchantment.Desc.Text);
    }
}
