using System.Globalization;

namespace MORV.Shared;

/// <summary>Values that are derived from the settings.</summary>
public sealed partial class GameSettings
{
    /// <summary>The prefix of a location that is a VIP level, such as "VIP_3".</summary>
    public const string VIP_FIND_UI_ID = "VIP_";

    public TimedOfferSettings OfferSettings => m_offerSettings;

    [PublicAPI] public int TalentPointTier1DescriptorTID => m_talentTierDescriptorTIDs.ElementAtOrDefault(0);
    [PublicAPI] public int TalentPointTier2DescriptorTID => m_talentTierDescriptorTIDs.ElementAtOrDefault(1);
    [PublicAPI] public int TalentPointTier3DescriptorTID => m_talentTierDescriptorTIDs.ElementAtOrDefault(2);
    public IReadOnlyList<int> CombatClassTIDs => m_classDescriptorTIDs;
    public IReadOnlyList<int> ElementTIDs => m_elementDescriptors;
    public IReadOnlyList<int> DiceFaceDescriptors => m_diceFaceDescriptors;
    public IReadOnlyList<int> BasicFaces => m_basicFaceDescriptors;
    public IReadOnlyList<int> TalentTierDescriptorTIDs => m_talentTierDescriptorTIDs;
    public IReadOnlyList<int> UnlockedCombatants => m_unlockedCombatantTIDs;
    public List<StarRankConversion> StarToRankTable => m_starToRankTable;

    [PublicAPI]
    public bool IsDieFaceCountDescriptor(int descriptorTID) => m_faceCountDescriptorTIDs.Contains(descriptorTID);
    [PublicAPI]
    public bool IsDiceFaceDescriptor(int descriptorTID) => m_diceFaceDescriptors.Contains(descriptorTID);
    [PublicAPI]
    public bool IsGearWeightDescriptor(int descriptorTID) => m_gearWeightDescriptors.Contains(descriptorTID);
    [PublicAPI]
    public bool IsGearSlotDescriptor(int descriptorTID) => m_gearSlotDescriptors.Contains(descriptorTID);
    [PublicAPI]
    public bool IsRarityDescriptor(int descriptorTID) => m_rarityDescriptors.Contains(descriptorTID);
    public bool IsCombatClassDescriptor(int descriptorTID) => m_classDescriptorTIDs.Contains(descriptorTID);
    public bool IsFactionDescriptor(int descriptorTID) => m_factionDescriptorTIDs.Contains(descriptorTID);
    [PublicAPI]
    public bool IsArchetypeDescriptor(int descriptorTID) => m_archetypeDescriptors.Contains(descriptorTID);
    public bool IsElementDescriptor(int descriptorTID) => m_elementDescriptors.Contains(descriptorTID);
    [PublicAPI]
    public bool IsCombatDieTypeDescriptor(int descriptorTID) => m_combatDieTypeDescriptorTIDs.Contains(descriptorTID);
    [PublicAPI]
    public bool IsTalentTierDescriptor(int descriptorTID) => m_talentTierDescriptorTIDs.Contains(descriptorTID);

    // Each of these returns the first descriptor of its type in a template's list, or 0 if there is none.
    public int GetFaceCountDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_faceCountDescriptorTIDs);
    public int GetDiceFaceDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_diceFaceDescriptors);
    public int GetGearWeightDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_gearWeightDescriptors);
    public int GetGearSlotDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_gearSlotDescriptors);
    public int GetRarityDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_rarityDescriptors);
    public int GetCombatClassDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_classDescriptorTIDs);
    public int GetFactionDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_factionDescriptorTIDs);
    [PublicAPI]
    public int GetArchetypeDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_archetypeDescriptors);
    public int GetElementDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_elementDescriptors);
    public int GetCombatDieTypeDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_combatDieTypeDescriptorTIDs);
    public int GetTalentTierDescriptor(IReadOnlyList<int>? descriptors) => Pick(descriptors, m_talentTierDescriptorTIDs);

    public int GetStartingModCountForRarity(int rarityTID) =>
        m_startingStatModCountInfo.Find(info => info.RarityTID == rarityTID)?.StartingModCount ?? 0;

    /// <summary>-1 if there are no more milestones.</summary>
    public int GetNextMilestone(int currProgress) => m_itemMilestones.FirstOrDefault(milestone => milestone > currProgress, -1);

    public int GetEnchantmentRarityForAmuletLevel(int amuletLevel) =>
        m_amuletLevelEnchantmentRarity is { Count: > 0 } rarities ? rarities[Math.Clamp(amuletLevel, 0, rarities.Count - 1)] : 0;

    public PlayerProgressionCostTemplate? GetPlayerProgression(AssetLoader loader) =>
        loader.LoadAsset<PlayerProgressionCostTemplate>(m_playerProgressionCostTID);

    public VipProgressionCostTemplate? GetVipProgression(AssetLoader loader) =>
        loader.LoadAsset<VipProgressionCostTemplate>(m_vipProgressionCostTID);

    public CommunityLinkReward? GetInfoForCommunityLink(CommunityLinkType link) =>
        m_communityLinkRewards.Find(info => info.Link == link);

    public CombatDieTypeDescriptor? GetCombatDieTypeDescriptorByTypeName(AssetLoader loader, DieTypeName typeName) =>
        m_combatDieTypeDescriptorTIDs.Select(loader.LoadAsset<CombatDieTypeDescriptor>)
            .FirstOrDefault(type => type?.m_type == typeName);

    /// <summary>0 if there is none.</summary>
    public int GetCombatDieDescriptorTIDByTypeName(AssetLoader loader, DieTypeName typeName) =>
        GetCombatDieTypeDescriptorByTypeName(loader, typeName)?.TID ?? 0;

    [PublicAPI]
    public int AttackDieTypeDescriptorTID(AssetLoader loader) => GetCombatDieDescriptorTIDByTypeName(loader, DieTypeName.Attack);

    [PublicAPI]
    public int SupportDieTypeDescriptorTID(AssetLoader loader) => GetCombatDieDescriptorTIDByTypeName(loader, DieTypeName.Support);

    [PublicAPI]
    public CurrencySaveData? CombatantXPCurrencySaveData(GameSession session) => session.GetCurrencySaveData(m_combatantXPCurrencyID);

    /// <summary>Returns the 3 in "VIP_3", or -1 for any other location.</summary>
    public static int GetVIPLevel(string? locationData) =>
        locationData?.StartsWith(VIP_FIND_UI_ID, StringComparison.Ordinal) == true
            && int.TryParse(locationData.Split('_')[1], CultureInfo.InvariantCulture, out var level)
            ? level
            : -1;

    /// <summary>Appends the ids that aren't in the list yet.</summary>
    [PublicAPI]
    public void GetAllAugmentsContainingDescriptor(AssetLoader loader, List<int> outList, int descriptorTID) => outList.AddRange(
        [.. m_augmentTIDs.Where(id => loader.LoadAsset<AugmentTemplate>(id)?.HasDescriptor(descriptorTID) == true)
            .Except(outList)]);

    private static int Pick(IReadOnlyList<int>? descriptors, List<int> ofKind)
    {
        for (var i = 0; i < descriptors?.Count; i++)
        {
            if (ofKind.Contains(descriptors[i]))
                return descriptors[i];
        }
        return 0;
    }
}
