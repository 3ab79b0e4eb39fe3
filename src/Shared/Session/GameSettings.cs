namespace MORV.Shared;

/// <summary>The global settings of the game, as defined in <c>content/settings/game/</c>.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("settings")]
public sealed partial class GameSettings : TemplateObject
{
    // All descriptors, grouped by type.
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_faceCountDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_basicFaceDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_diceFaceDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_gearWeightDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_gearSlotDescriptors = [];
    [TemplateIDField(typeof(RarityDescriptorTemplate))] private readonly List<int> m_rarityDescriptors = [];
    [TemplateIDField(typeof(CombatClassDescriptor)), FormerName("m_combatClasses")] private readonly List<int> m_classDescriptorTIDs = [];
    [TemplateIDField(typeof(FactionDescriptorTemplate)), FormerName("m_speciesDescriptorTIDs")]
    private readonly List<int> m_factionDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_elementDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_archetypeDescriptors = [];
    [TemplateIDField(typeof(CombatDieTypeDescriptor))] private readonly List<int> m_combatDieTypeDescriptorTIDs = [];
    [TemplateIDField(typeof(TalentPointTierDescriptor))] private readonly List<int> m_talentTierDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_shardDescriptorTID;

    // The initial items and heroes of new players.
    [ReorderableListField] private readonly List<SKUAmount> m_startingItemSKUs = [];
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_unlockableCombatants = [];

    /// <summary>The heroes by position; 0 for an empty one.</summary>
    [TemplateIDField(typeof(CombatantTemplate)), FormerName("m_startingCombatantTIDs")] private readonly List<int> m_startingTeamTIDs = [];

    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_unlockedCombatantTIDs = [];
    [TemplateIDField] private readonly List<int> m_startingTutorials = [];

    // The player's levels, and the features that they unlock. A requirement list that isn't set is always met.
    [TemplateIDField(typeof(PlayerProgressionCostTemplate))] private readonly int m_playerProgressionCostTID;
    [TemplateIDField(typeof(VipProgressionCostTemplate))] private readonly int m_vipProgressionCostTID;
    private readonly int m_playerXPOnRoll;
    [TemplateIDField] private readonly List<int> m_gameModeTIDs = [];
    [TemplateIDField(typeof(RequirementListTemplate)), FormerName("m_combatantAlertsEnabledRequriementsTID")]
    private readonly int m_alertsEnabledRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate)), FormerName("m_goalToastEnabledRequirementsTid")]
    private readonly int m_goalToastEnabledRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_homePhaseUnlockRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_offersEnabledRequriementsTID;
    private readonly int m_combatantAlertsEnabledLevel = 1;
    private readonly TimedOfferSettings m_offerSettings = new();

    // Heroes.
    private readonly int m_maxTeamSize = 5;
    private readonly int m_playerBacklineCount = 2;
    [Currency] private readonly string m_combatantXPCurrencyID = "";

    /// <summary>The level cap of heroes is the player level, but at least this value.</summary>
    private readonly int m_combatantsLockedAtPlayerLevelStart = 9;

    [TemplateIDField(typeof(SummoningTemplate))] private readonly List<int> m_summonings = [];
    [TemplateIDField(typeof(TalentTreeTemplate))] private readonly List<int> m_talentTreeTIDs = [];
    private readonly int m_maxNumTalentTreesSelected;
    private readonly CurrencyAmount? m_talentsResetCost;
    [ReorderableListField] private readonly List<StarRankConversion> m_starToRankTable = [];
    [TemplateIDField(typeof(AugmentTemplate))] private readonly List<int> m_augmentTIDs = [];
    [TemplateIDField(typeof(StatMappingTemplate))] private readonly int m_combatantStatMappingTID;
    [TemplateIDField(typeof(StatMappingTemplate))] private readonly int m_powerOnlyStatMappingTID;

    // Gear.
    private readonly int m_gearNumSecondaryStats = 4;
    [ReorderableListField] private readonly List<RarityStartingStatModCountInfo> m_startingStatModCountInfo = [];

    /// <summary>The levels, in ascending order, at which gear gains or improves a secondary stat.</summary>
    private readonly List<int> m_itemMilestones = [];

    [TemplateIDField(typeof(StatMappingTemplate))] private readonly int m_gearStatMappingTID;
    [TemplateIDField(typeof(DualTrackStatValuesTemplate))] private readonly int m_primaryStatValuesTID;
    [TemplateIDField(typeof(StatBonusValueLookupTemplate))] private readonly int m_gearSecondaryStatValuesTID;
    [TemplateIDField(typeof(GearStatValuesTemplate)), FormerName("m_secondaryStatValuesTID")] private readonly int m_oldGearSecondaryStatValues;

    // Dice and amulets.
    [TemplateIDField(typeof(RangeTable))] private readonly int m_dieStartingStrengthTableTID;
    [TemplateIDField(typeof(LookupTable2D))] private readonly int m_dieStrengthModTableTID;
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor))] private readonly int m_combatDieSpecialFaceLabelTID;
    private readonly double m_dieStrengthToPowerMultiplier = 1f / 3;
    [TemplateIDField(typeof(AmuletTalentMappingTemplate))] private readonly int m_amuletTalentMappingTID;
    private readonly int m_amuletClassBonusUnlockLevel;
    private readonly int m_amuletElementBonusUnlockLevel;

    /// <summary>The highest rarity of enchantments for each amulet level.</summary>
    [TemplateIDField(typeof(RarityDescriptorTemplate))] private readonly List<int> m_amuletLevelEnchantmentRarity = [];

    // Settings for screens and animations.
    private readonly string m_termsOfServiceURL = "";
    private readonly string m_creditsURL = "";
    [ReorderableListField] private readonly List<CommunityLinkReward> m_communityLinkRewards = [];
    [TemplateIDField, FormerName("m_boardToShowRateTheGamePrompt")] private readonly int m_rateToGameBoardToShowTID;
    [FormerName("m_storyStepIndexForRateTheGamePrompt")] private readonly int m_rateTheGameStoryStepIndex;
    private readonly float m_floatTextMinSpawnInterval = 1;
    private readonly float m_floatTextOneXSpeed = 1;
    private readonly float m_floatTextTwoXSpeed = 2;
    private readonly float m_floatTextFourXSpeed = 4;
    private readonly float m_playerXPFillSeconds = 1.5f;

    private readonly bool m_showTileMovementDirection;
    private readonly bool m_allowAllTurnstileDirections;
    private readonly bool m_allowSellDiceGear;
    private readonly bool m_showTowerMode;
    private readonly bool m_enableAds;
    private readonly bool m_enableLinkDevice;

    public IReadOnlyList<int> GearSlotDescriptors => m_gearSlotDescriptors;
    public IReadOnlyList<int> RarityDescriptors => m_rarityDescriptors;
    public IReadOnlyList<int> FactionDescriptorTIDs => m_factionDescriptorTIDs;
    public IReadOnlyList<int> CombatDieTypeDescriptorTIDs => m_combatDieTypeDescriptorTIDs;
    public int ShardDescriptorTID => m_shardDescriptorTID;
    public IReadOnlyList<SKUAmount> StartingItemSKUs => m_startingItemSKUs;
    public IReadOnlyList<int> UnlockableCombatants => m_unlockableCombatants;
    public IReadOnlyList<int> StartingTeamTIDs => m_startingTeamTIDs;
    public IReadOnlyList<int> StartingTutorials => m_startingTutorials;
    public int PlayerProgressionCostTID => m_playerProgressionCostTID;
    public int VipProgressionCostTID => m_vipProgressionCostTID;
    public int PlayerXPOnRoll => m_playerXPOnRoll;
    public IReadOnlyList<int> GameModeTIDs => m_gameModeTIDs;
    public int AlertsEnabledRequirementsTID => m_alertsEnabledRequirementsTID;
    public int GoalToastEnabledRequirementsTID => m_goalToastEnabledRequirementsTID;
    public int HomePhaseUnlockRequirementsTID => m_homePhaseUnlockRequirementsTID;
    public int OffersEnabledRequriementsTID => m_offersEnabledRequriementsTID;
    public int CombatantAlertsEnabledLevel => m_combatantAlertsEnabledLevel;
    public int MaxTeamSize => m_maxTeamSize;
    public int PlayerBacklineCount => m_playerBacklineCount;
    public string CombatantXPCurrencyID => m_combatantXPCurrencyID;
    public int CombatantsLockedAtPlayerLevelStart => m_combatantsLockedAtPlayerLevelStart;
    public IReadOnlyList<int> Summonings => m_summonings;
    public IReadOnlyList<int> TalentTreeTIDs => m_talentTreeTIDs;
    public int MaxNumTalentTreesSelected => m_maxNumTalentTreesSelected;
    public CurrencyAmount? TalentsResetCost => m_talentsResetCost;
    public IReadOnlyList<int> AugmentTIDs => m_augmentTIDs;
    public int CombatantStatMappingTID => m_combatantStatMappingTID;
    public int PowerOnlyStatMappingTID => m_powerOnlyStatMappingTID;
    public int GearNumSecondaryStats => m_gearNumSecondaryStats;
    public IReadOnlyList<int> ItemMilestones => m_itemMilestones;
    public int GearStatMappingTID => m_gearStatMappingTID;
    public int PrimaryStatValuesTID => m_primaryStatValuesTID;
    public int GearSecondaryStatValuesTID => m_gearSecondaryStatValuesTID;
    public int OldGearSecondaryStatValues => m_oldGearSecondaryStatValues;
    public int DieStartingStrengthTableTID => m_dieStartingStrengthTableTID;
    public int DieStrengthModTableTID => m_dieStrengthModTableTID;
    public int CombatDieSpecialFaceLabelTID => m_combatDieSpecialFaceLabelTID;
    public double DieStrengthToPowerMultiplier => m_dieStrengthToPowerMultiplier;
    public int AmuletTalentMappingTID => m_amuletTalentMappingTID;
    public int AmuletClassBonusUnlockLevel => m_amuletClassBonusUnlockLevel;
    public int AmuletElementBonusUnlockLevel => m_amuletElementBonusUnlockLevel;
    public string TermsOfServiceURL => m_termsOfServiceURL;
    public string CreditsURL => m_creditsURL;
    public IReadOnlyList<CommunityLinkReward> CommunityLinkRewards => m_communityLinkRewards;
    public int RateToGameBoardToShowTID => m_rateToGameBoardToShowTID;
    public int RateTheGameStoryStepIndex => m_rateTheGameStoryStepIndex;
    public float FloatTextMinSpawnInterval => m_floatTextMinSpawnInterval;
    public float FloatTextOneXSpeed => m_floatTextOneXSpeed;
    public float FloatTextTwoXSpeed => m_floatTextTwoXSpeed;
    public float FloatTextFourXSpeed => m_floatTextFourXSpeed;
    public float PlayerXPFillSeconds => m_playerXPFillSeconds;
    [FeatureFlag] public bool ShowTileMovementDirection => m_showTileMovementDirection;
    [FeatureFlag] public bool AllowAllTurnstileDirections => m_allowAllTurnstileDirections;
    [FeatureFlag] public bool AllowSellDiceGear => m_allowSellDiceGear;
    [FeatureFlag] public bool ShowTowerMode => m_showTowerMode;
    [FeatureFlag] public bool EnableAds => m_enableAds;
    [FeatureFlag] public bool EnableLinkDevice => m_enableLinkDevice;
}

/// <summary>How many secondary stats new gear of a rarity has unlocked.</summary>
[DataSheetObject(AllFields = true)]
public sealed class RarityStartingStatModCountInfo : SingleLineAutoProperty
{
    [TemplateIDField(typeof(RarityDescriptorTemplate), Required = true)] private readonly int m_rarityTID;
    private readonly int m_startingModCount;

    public int RarityTID => m_rarityTID;
    public int StartingModCount => m_startingModCount;
}

/// <summary>Converts a number of stars in the old format to a rank.</summary>
[DataSheetObject(AllFields = true)]
public sealed class StarRankConversion : SingleLineAutoProperty
{
    public int m_fromStar;
    public int m_toRank;

    public int Star => m_fromStar;
    public int Rank => m_toRank;
}

/// <summary>A page about the game, and the reward for visiting it for the first time.</summary>
[DataSheetObject(AllFields = true)]
public sealed class CommunityLinkReward : SingleLineAutoProperty
{
    private readonly CommunityLinkType m_link;
    private readonly CurrencyAmount m_reward = new();
    private readonly string m_url = "";

    public CommunityLinkType Link => m_link;
    public CurrencyAmount Reward => m_reward;
    public string URL => m_url;
}

public enum CommunityLinkType { Facebook, Instagram, Twitter, RateTheGame, Forums }
