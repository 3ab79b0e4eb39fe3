namespace MORV.Shared;

/// <summary>Settings for all boards: the order of the campaign, the stash, and the timing of animations.</summary>
[CreateETLObjectType("boardsettings")]
public sealed class BoardSettings : TemplateObject
{
    /// <summary>The boards of the campaign, in their order.</summary>
    [TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_campaignBoardTIDs = [];

    /// <summary>Boards that are excluded from the content check.</summary>
    [TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_boardValidatorIgnoreList = [];

    [TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_boardsToNotOpenAdventureMapOn = [];
    [ReorderableListField] private readonly List<BoardStoryStepOverrides> m_boardStoryStepOverrides = [];
    [TemplateIDField] private readonly int m_comingSoonBoardImageTID;

    /// <summary>The map that shows the faction strongholds.</summary>
    [TemplateIDField] private readonly int m_factionStrongholdsMapTID;

    // Tiles and cards.
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_homeTileDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_encounterTileDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_towerBossTileDescriptorTID;
    private readonly SKUAmount? m_homeTileSKUAdded;
    private readonly int m_homeTileStashXPAdded;
    private readonly int m_maxConsecutiveCasinoRolls = 3;
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_skillCheckDieTID;

    // The stash.
    private readonly int m_maxStashXP = 100;
    private readonly int m_startingStashXP = 80;
    private readonly int m_freeStashRollCount = 1;

    /// <summary>The price of each roll after the free ones.</summary>
    [ReorderableListField] private readonly List<CurrencyAmount> m_additonalStashOutcomeTableRollCosts = [];

    private readonly int m_maxSabotageSlots = 3;

    // Visuals. Times are in seconds.
    private readonly float m_layoutTransitionDuration = 1.25f;
    private readonly Vector3 m_movementRollOffset;
    [TemplateIDField] private readonly int m_landOnTileVFXTID;
    [TemplateIDField] private readonly int m_tileArrowTID;
    [TemplateIDField] private readonly int m_teleportStartVFXTID;
    [TemplateIDField] private readonly int m_teleportEndVFXTID;
    private readonly float m_teleportIntroDuration = 3;
    private readonly float m_teleportMaskDisplayTime = 2.5f;
    private readonly Curve? m_newTileHeightCurve;
    private readonly float m_defaultTileFallDuration = 0.2f;
    private readonly float m_fastTileFallDuration = 0.1f;
    [TemplateIDField] private readonly int m_newTileFXTID;
    private readonly float m_tileChangeRotationAmount = 360;
    private readonly float m_tileChangeDuration = 0.25f;
    private readonly float m_tileChangeDelay = 1;
    [TemplateIDField] private readonly int m_tileChangeFXTID;
    private readonly float m_playerFadeDuration = 0.25f;
    private readonly Curve? m_enemyTokenSlideCurve;
    private readonly Curve? m_enemyTokenRotationCurve;
    private readonly float m_encounterBlockadeZoomFOV;
    private readonly float m_encounterBlockadeZoomDuration;
    private readonly List<string> m_animatedFaceOffSounds = [];
    [ReorderableListField] private readonly List<SideQuestTileFXEntry> m_sideQuestTileFX = [];
    private readonly float m_lootLagoonCameraSmoothTime = 0.25f;
    private readonly float m_lootLagoonCameraMaxSpeed = 100;
    private readonly float m_lootLagoonGoblinPauseTime = 1.5f;
    private readonly float m_lootLagoonGoblinRewardHighlightTime = 0.5f;
    private readonly float m_lootLagooonFloatTextSpawnWaitTime = 0.25f;
    private readonly bool m_waitForHomeTileTravelEffects = true;
    private readonly bool m_waitForEncounterTravelEffects = true;
    private readonly bool m_waitForTravelEffectsBeforeRollingStash = true;

    public IReadOnlyList<int> CampaignBoardTIDs => m_campaignBoardTIDs;
    public IReadOnlyList<int> BoardValidatorIgnoreList => m_boardValidatorIgnoreList;
    public IReadOnlyList<int> BoardsToNotOpenAdventureMapOn => m_boardsToNotOpenAdventureMapOn;
    public int ComingSoonBoardImageTID => m_comingSoonBoardImageTID;
    public int FactionStrongholdsMapTID => m_factionStrongholdsMapTID;
    public int HomeTileDescriptorTID => m_homeTileDescriptorTID;
    public int EncounterTileDescriptorTID => m_encounterTileDescriptorTID;
    public int TowerBossTileDescriptorTID => m_towerBossTileDescriptorTID;
    public SKUAmount? HomeTileSKUAdded => m_homeTileSKUAdded;
    public int HomeTileStashXPAdded => m_homeTileStashXPAdded;
    public int MaxConsecutiveCasinoRolls => m_maxConsecutiveCasinoRolls;
    public int SkillCheckDieTID => m_skillCheckDieTID;
    public int MaxStashXP => m_maxStashXP;
    public int StartingStashXP => m_startingStashXP;
    public int FreeStashRollCount => m_freeStashRollCount;
    public IReadOnlyList<CurrencyAmount> AdditonalStashOutcomeTableRollCosts => m_additonalStashOutcomeTableRollCosts;
    public int MaxSabotageSlots => m_maxSabotageSlots;
    public float LayoutTransitionDuration => m_layoutTransitionDuration;
    public Vector3 MovementRollOffset => m_movementRollOffset;
    public int LandOnTileVFXTID => m_landOnTileVFXTID;
    public int TileArrowTID => m_tileArrowTID;
    public int TeleportStartVFXTID => m_teleportStartVFXTID;
    public int TeleportEndVFXTID => m_teleportEndVFXTID;
    public float TeleportIntroDuration => m_teleportIntroDuration;
    public float TeleportMaskDisplayTime => m_teleportMaskDisplayTime;
    public Curve? NewTileHeightCurve => m_newTileHeightCurve;
    public float DefaultTileFallDuration => m_defaultTileFallDuration;
    public float FastTileFallDuration => m_fastTileFallDuration;
    public int NewTileFXTID => m_newTileFXTID;
    public float TileChangeRotationAmount => m_tileChangeRotationAmount;
    public float TileChangeDuration => m_tileChangeDuration;
    public float TileChangeDelay => m_tileChangeDelay;
    public int TileChangeFXTID => m_tileChangeFXTID;
    public float PlayerFadeDuration => m_playerFadeDuration;
    public Curve? EnemyTokenSlideCurve => m_enemyTokenSlideCurve;
    public Curve? EnemyTokenRotationCurve => m_enemyTokenRotationCurve;
    public float EncounterBlockadeZoomFOV => m_encounterBlockadeZoomFOV;
    public float EncounterBlockadeZoomDuration => m_encounterBlockadeZoomDuration;
    public IReadOnlyList<string> AnimatedFaceOffSounds => m_animatedFaceOffSounds;
    public IReadOnlyList<SideQuestTileFXEntry> SideQuestTileFX => m_sideQuestTileFX;
    public float LootLagoonCameraSmoothTime => m_lootLagoonCameraSmoothTime;
    public float LootLagoonCameraMaxSpeed => m_lootLagoonCameraMaxSpeed;
    public float LootLagoonGoblinPauseTime => m_lootLagoonGoblinPauseTime;
    public float LootLagoonGoblinRewardHighlightTime => m_lootLagoonGoblinRewardHighlightTime;
    public float LootLagooonFloatTextSpawnWaitTime => m_lootLagooonFloatTextSpawnWaitTime;
    public bool WaitForHomeTileTravelEffects => m_waitForHomeTileTravelEffects;
    public bool WaitForEncounterTravelEffects => m_waitForEncounterTravelEffects;
    public bool WaitForTravelEffectsBeforeRollingStash => m_waitForTravelEffectsBeforeRollingStash;

    /// <summary>Returns the price of the next stash roll, or null if it is free or there are no more.</summary>
    public CurrencyAmount? GetCostForStashRollCount(int rollCount) =>
        m_additonalStashOutcomeTableRollCosts.ElementAtOrDefault(rollCount - m_freeStashRollCount);

    [PublicAPI]
    public bool HasCostOrFreeForStashRollCount(int rollCount) =>
        rollCount < m_freeStashRollCount || GetCostForStashRollCount(rollCount) is not null;

    [PublicAPI]
    public CurrencyAmount? GetCostForStashRollCountOrLast(int rollCount) =>
        rollCount < m_freeStashRollCount
            ? null
            : GetCostForStashRollCount(rollCount) ?? m_additonalStashOutcomeTableRollCosts.LastOrDefault();

    /// <returns>0 for the last board, and for boards outside the campaign.</returns>
    public int GetNextCampaignBoardTID(int boardTID) => m_campaignBoardTIDs.SkipWhile(other => other != boardTID).ElementAtOrDefault(1);

    public int GetNextBoardSpriteTID(int boardTID, AssetLoader loader) =>
        loader.LoadAsset<BoardTemplate>(GetNextCampaignBoardTID(boardTID))?.Appearance?.SpriteTID ?? m_comingSoonBoardImageTID;

    public bool IsCampaignBoard(int boardTID) => m_campaignBoardTIDs.Contains(boardTID);

    public bool IsFinalCampaignBoard(int boardTID) => boardTID != 0 && m_campaignBoardTIDs.LastOrDefault() == boardTID;

    [PublicAPI]
    public bool IsTutorialBoard(int boardTID) => m_campaignBoardTIDs.IndexOf(boardTID) == 0;

    public BoardStoryStepOverrides? GetBoardStepOverrides(int boardTID, int stepIndex) =>
        m_boardStoryStepOverrides.Find(entry => entry.BoardTID == boardTID && entry.StepIndex == stepIndex);

    public bool ShouldOpenAdventureMap(int boardTID) => !m_boardsToNotOpenAdventureMapOn.Contains(boardTID);

    /// <summary>Returns the effect that marks the tiles a side quest needs; 0 for none.</summary>
    public int GetTileFXForSideQuest(BoardSideQuest quest) =>
        m_sideQuestTileFX.Find(entry => entry?.DescriptorsMatch(quest.m_progressCounter?.m_tileTypeTIDs) == true)?.FXPrefabTID ?? 0;

    /// <summary>Whether the quest screen opens at the start and at the end of a story step.</summary>
    public sealed class BoardStoryStepOverrides : SingleLineAutoProperty
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;
        private readonly int m_stepIndex;
        private readonly bool m_showGoalInfoUIOnStart = true;
        private readonly bool m_showGoalInfoUIOnEnd = true;

        public int BoardTID => m_boardTID;
        public int StepIndex => m_stepIndex;
        public bool ShowGoalInfoUIOnStart => m_showGoalInfoUIOnStart;
        public bool ShowGoalInfoUIOnEnd => m_showGoalInfoUIOnEnd;
    }

    public sealed class SideQuestTileFXEntry : AutoPropertyBase
    {
        /// <summary>If empty, the effect is for any side quest that needs a type of tile.</summary>
        [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

        [TemplateIDField] private readonly int m_fxPrefabTID;

        public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
        public int FXPrefabTID => m_fxPrefabTID;

        public bool DescriptorsMatch(IReadOnlyList<int>? questDescriptors) =>
            TileTypeMovementCounter.DescriptorsMatch(m_descriptorTIDs, questDescriptors);
    }
}
