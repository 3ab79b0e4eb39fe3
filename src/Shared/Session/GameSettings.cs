namespace MORV.Shared;

/// <summary>The global settings of the game, as defined in <c>content/settings/game/</c>.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("settings")]
public sealed partial class GameSettings : TemplateObject
{
    // All descriptors, grouped by type.
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_faceCountDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_basicFaceDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_diceFaceDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_gearWeightDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_gearSlotDescriptors = [];
    [TemplateIDField(typeof(RarityDescriptorTemplate))] public List<int> m_rarityDescriptors = [];
    [TemplateIDField(typeof(CombatClassDescriptor)), FormerName("m_combatClasses")] public List<int> m_classDescriptorTIDs = [];
    [TemplateIDField(typeof(FactionDescriptorTemplate)), FormerName("m_speciesDescriptorTIDs")]
    public List<int> m_factionDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_elementDescriptors = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_archetypeDescriptors = [];
    [TemplateIDField(typeof(CombatDieTypeDescriptor))] public List<int> m_combatDieTypeDescriptorTIDs = [];
    [TemplateIDField(typeof(TalentPointTierDescriptor))] public List<int> m_talentTierDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_shardDescriptorTID;

    // The initial items and heroes of new players.
    [ReorderableListField] public List<SKUAmount> m_startingItemSKUs = [];
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_unlockableCombatants = [];

    /// <summary>The heroes by position; 0 for an empty one.</summary>
    [TemplateIDField(typeof(CombatantTemplate)), FormerName("m_startingCombatantTIDs")] public List<int> m_startingTeamTIDs = [];

    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_unlockedCombatantTIDs = [];
    [TemplateIDField] public List<int> m_startingTutorials = [];

    // The player's levels, and the features that they unlock. A requirement list that isn't set is always met.
    [TemplateIDField(typeof(PlayerProgressionCostTemplate))] public int m_playerProgressionCostTID;
    [TemplateIDField(typeof(VipProgressionCostTemplate))] public int m_vipProgressionCostTID;
    public int m_playerXPOnRoll;
    [TemplateIDField] public List<int> m_gameModeTIDs = [];
    [TemplateIDField(typeof(RequirementListTemplate)), FormerName("m_combatantAlertsEnabledRequriementsTID")]
    public int m_alertsEnabledRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate)), FormerName("m_goalToastEnabledRequirementsTid")]
    public int m_goalToastEnabledRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_homePhaseUnlockRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_offersEnabledRequriementsTID;
    public int m_combatantAlertsEnabledLevel = 1;
    public TimedOfferSettings m_offerSettings = new();

    // Heroes.
    public int m_maxTeamSize = 5;
    public int m_playerBacklineCount = 2;
    [Currency] public string m_combatantXPCurrencyID = "";

    /// <summary>The level cap of heroes is the player level, but at least this value.</summary>
    public int m_combatantsLockedAtPlayerLevelStart = 9;

    [TemplateIDField(typeof(SummoningTemplate))] public List<int> m_summonings = [];
    [TemplateIDField(typeof(TalentTreeTemplate))] public List<int> m_talentTreeTIDs = [];
    public int m_maxNumTalentTreesSelected;
    public CurrencyAmount? m_talentsResetCost;
    [ReorderableListField] public List<StarRankConversion> m_starToRankTable = [];
    [TemplateIDField(typeof(AugmentTemplate))] public List<int> m_augmentTIDs = [];
    [TemplateIDField(typeof(StatMappingTemplate))] public int m_combatantStatMappingTID;
    [TemplateIDField(typeof(StatMappingTemplate))] public int m_powerOnlyStatMappingTID;

    // Gear.
    public int m_gearNumSecondaryStats = 4;
    [ReorderableListField] public List<RarityStartingStatModCountInfo> m_startingStatModCountInfo = [];

    /// <summary>The levels, in ascending order, at which gear gains or improves a secondary stat.</summary>
    public List<int> m_itemMilestones = [];

    [TemplateIDField(typeof(StatMappingTemplate))] public int m_gearStatMappingTID;
    [TemplateIDField(typeof(DualTrackStatValuesTemplate))] public int m_primaryStatValuesTID;
    [TemplateIDField(typeof(StatBonusValueLookupTemplate))] public int m_gearSecondaryStatValuesTID;
    [TemplateIDField(typeof(GearStatValuesTemplate)), FormerName("m_secondaryStatValuesTID")] public int m_oldGearSecondaryStatValues;

    // Dice and amulets.
    [TemplateIDField(typeof(RangeTable))] public int m_dieStartingStrengthTableTID;
    [TemplateIDField(typeof(LookupTable2D))] public int m_dieStrengthModTableTID;
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor))] public int m_combatDieSpecialFaceLabelTID;
    public double m_dieStrengthToPowerMultiplier = 1f / 3;
    [TemplateIDField(typeof(AmuletTalentMappingTemplate))] public int m_amuletTalentMappingTID;
    public int m_amuletClassBonusUnlockLevel;
    public int m_amuletElementBonusUnlockLevel;

    /// <summary>The highest rarity of enchantments for each amulet level.</summary>
    [TemplateIDField(typeof(RarityDescriptorTemplate))] public List<int> m_amuletLevelEnchantmentRarity = [];

    // Settings for screens and animations.
    public string m_termsOfServiceURL = "";
    public string m_creditsURL = "";
    [ReorderableListField] public List<CommunityLinkReward> m_communityLinkRewards = [];
    [TemplateIDField, FormerName("m_boardToShowRateTheGamePrompt")] public int m_rateToGameBoardToShowTID;
    [FormerName("m_storyStepIndexForRateTheGamePrompt")] public int m_rateTheGameStoryStepIndex;
    public float m_floatTextMinSpawnInterval = 1;
    public float m_floatTextOneXSpeed = 1;
    public float m_floatTextTwoXSpeed = 2;
    public float m_floatTextFourXSpeed = 4;
    public float m_playerXPFillSeconds = 1.5f;

    public bool m_showTileMovementDirection;
    public bool m_allowAllTurnstileDirections;
    public bool m_allowSellDiceGear;
    public bool m_showTowerMode;
    public bool m_enableAds;
    public bool m_enableLinkDevice;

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
    [TemplateIDField(typeof(RarityDescriptorTemplate), Required = true)] public int m_rarityTID;
    public int m_startingModCount;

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
    public CommunityLinkType m_link;
    public CurrencyAmount m_reward = new();
    public string m_url = "";
}

public enum CommunityLinkType { Facebook, Instagram, Twitter, RateTheGame, Forums }
