namespace MORV.Shared;

/// <summary>The talents of an amulet: one each for a faction, a class and an element, and that of its enchantment.</summary>
public sealed class AmuletSaveData
{
    public List<RequiredDescriptorTalent> m_requiredDescriptorTalents = [];

    /// <summary>The enchantment's item template; 0 for none.</summary>
    public int m_enchantmentTID;

    public RequiredDescriptorTalent? GetMatchingBonus(Predicate<int> isDescriptor) =>
        m_requiredDescriptorTalents.Find(bonus => isDescriptor(bonus.m_requiredDescriptorTID));

    /// <param name="combatantDescriptors">The wearer's descriptors, or null to assume that all bonuses fit.</param>
    /// <param name="appliedTalentsOnly">Whether to leave out bonuses that are still locked or don't fit the wearer.</param>
    public List<int> GetBonusTalentTIDs(
        ProgressionSaveData amuletProgress, IReadOnlyList<int>? combatantDescriptors, GameSession session, bool appliedTalentsOnly)
    {
        bool Applies(RequiredDescriptorTalent bonus) =>
            bonus.IsOpen(amuletProgress, session.GameSettings)
                && combatantDescriptors?.Contains(bonus.m_requiredDescriptorTID) != false;

        List<int> talents = [.. m_requiredDescriptorTalents.Where(bonus => !appliedTalentsOnly || Applies(bonus))
            .Select(bonus => bonus.m_talentTID)];
        if (session.Loader.LoadAsset<InventoryItemTemplate>(m_enchantmentTID)?.m_subType is EnchantmentTypeComponent enchantment)
            talents.Add(enchantment.m_talentTID);
        return talents;
    }

    public override string ToString() =>
        $"Enchantment={m_enchantmentTID} Talents: [{string.Join(", ", m_requiredDescriptorTalents.Select(bonus => bonus.m_talentTID))}]";

    /// <summary>A talent that only applies to wearers with a certain descriptor.</summary>
    public sealed class RequiredDescriptorTalent
    {
        public int m_requiredDescriptorTID;
        public int m_talentTID;

        public bool IsOpen(ProgressionSaveData amuletProgress, GameSettings settings) => amuletProgress.m_level >= (
            settings.IsCombatClassDescriptor(m_requiredDescriptorTID) ? settings.AmuletClassBonusUnlockLevel
            : settings.IsElementDescriptor(m_requiredDescriptorTID) ? settings.AmuletElementBonusUnlockLevel
            : 0);
    }
}
