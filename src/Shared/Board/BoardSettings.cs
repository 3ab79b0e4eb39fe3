namespace MORV.Shared;

/// <summary>Settings for all boards: the order of the campaign, the stash, and the timing of animations.</summary>
[CreateETLObjectType("boardsettings")]
public sealed class BoardSettings : TemplateObject
{
    /// <summary>The boards of the campaign, in their order.</summary>
    [TemplateIDField(typeof(BoardTemplate))] public List<int> m_campaignBoardTIDs = [];

    /// <summary>Boards that are excluded from the content check.</summary>
    [TemplateIDField(typeof(BoardTemplate))] public List<int> m_boardValidatorIgnoreList = [];

    [TemplateIDField(typeof(BoardTemplate))] public List<int> m_boardsToNotOpenAdventureMapOn = [];
    [ReorderableListField] public List<BoardStoryStepOverrides> m_boardStoryStepOverrides = [];
    [TemplateIDField] public int m_comingSoonBoardImageTID;

    /// <summary>The map that shows the faction strongholds.</summary>
    [TemplateIDField] public int m_factionStrongholdsMapTID;

    // Tiles and cards.
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_homeTileDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_encounterTileDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_towerBossTileDescriptorTID;
    public SKUAmount? m_homeTileSKUAdded;
    public int m_homeTileStashXPAdded;
    public int m_maxConsecutiveCasinoRolls = 3;
    [TemplateIDField(typeof(InventoryItemTemplate))] public int m_skillCheckDieTID;

    // The stash.
    public int m_maxStashXP = 100;
    public int m_startingStashXP = 80;
    public int m_freeStashRollCount = 1;

    /// <summary>The price of each roll after the free ones.</summary>
    [ReorderableListField] public List<CurrencyAmount> m_additonalStashOutcomeTableRollCosts = [];

    public int m_maxSabotageSlots = 3;

    // Visuals. Times are in seconds.
    public float m_layoutTransitionDuration = 1.25f;
    public Vector3 m_movementRollOffset;
    [TemplateIDField] public int m_landOnTileVFXTID;
    [TemplateIDField] public int m_tileArrowTID;
    [TemplateIDField] public int m_teleportStartVFXTID;
    [TemplateIDField] public int m_teleportEndVFXTID;
    public float m_teleportIntroDuration = 3;
    public float m_teleportMaskDisplayTime = 2.5f;
    public Curve? m_newTileHeightCurve;
    public float m_defaultTileFallDuration = 0.2f;
    public float m_fastTileFallDuration = 0.1f;
    [TemplateIDField] public int m_newTileFXTID;
    public float m_tileChangeRotationAmount = 360;
    public float m_tileChangeDuration = 0.25f;
    public float m_tileChangeDelay = 1;
    [TemplateIDField] public int m_tileChangeFXTID;
    public float m_playerFadeDuration = 0.25f;
    public Curve? m_enemyTokenSlideCurve;
    public Curve? m_enemyTokenRotationCurve;
    public float m_encounterBlockadeZoomFOV;
    public float m_encounterBlockadeZoomDuration;
    public List<string> m_animatedFaceOffSounds = [];
    [ReorderableListField] public List<SideQuestTileFXEntry> m_sideQuestTileFX = [];
    public float m_lootLagoonCameraSmoothTime = 0.25f;
    public float m_lootLagoonCameraMaxSpeed = 100;
    public float m_lootLagoonGoblinPauseTime = 1.5f;
    public float m_lootLagoonGoblinRewardHighlightTime = 0.5f;
    public float m_lootLagooonFloatTextSpawnWaitTime = 0.25f;
    public bool m_waitForHomeTileTravelEffects = true;
    public bool m_waitForEncounterTravelEffects = true;
    public bool m_waitForTravelEffectsBeforeRollingStash = true;

    /// <summary>Returns the price of the next stash roll, or null if it is free or there are no more.</summary>
    public CurrencyAmount? GetCostForStashRollCount(int rollCount) =>
        m_additonalStashOutcomeTableRollCosts.ElementAtOrDefault(rollCount - m_freeStashRollCount);

    public bool HasCostOrFreeForStashRollCount(int rollCount) =>
        rollCount < m_freeStashRollCount || GetCostForStashRollCount(rollCount) is not null;

    public CurrencyAmount? GetCostForStashRollCountOrLast(int rollCount) =>
        rollCount < m_freeStashRollCount
            ? null
            : GetCostForStashRollCount(rollCount) ?? m_additonalStashOutcomeTableRollCosts.LastOrDefault();

    /// <returns>0 for the last board, and for boards outside the campaign.</returns>
    public int GetNextCampaignBoardTID(int boardTID) => m_campaignBoardTIDs.SkipWhile(other => other != boardTID).ElementAtOrDefault(1);

    public int GetNextBoardSpriteTID(int boardTID, AssetLoader loader) =>
        loader.LoadAsset<BoardTemplate>(GetNextCampaignBoardTID(boardTID))?.m_appearance?.m_spriteTID ?? m_comingSoonBoardImageTID;

    public bool IsCampaignBoard(int boardTID) => m_campaignBoardTIDs.Contains(boardTID);

    public bool IsFinalCampaignBoard(int boardTID) => boardTID != 0 && m_campaignBoardTIDs.LastOrDefault() == boardTID;

    public bool IsTutorialBoard(int boardTID) => m_campaignBoardTIDs.IndexOf(boardTID) == 0;

    public BoardStoryStepOverrides? GetBoardStepOverrides(int boardTID, int stepIndex) =>
        m_boardStoryStepOverrides.Find(entry => entry.m_boardTID == boardTID && entry.m_stepIndex == stepIndex);

    public bool ShouldOpenAdventureMap(int boardTID) => !m_boardsToNotOpenAdventureMapOn.Contains(boardTID);

    /// <summary>Returns the effect that marks the tiles a side quest needs; 0 for none.</summary>
    public int GetTileFXForSideQuest(BoardSideQuest quest) =>
        m_sideQuestTileFX.Find(entry => entry.DescriptorsMatch(quest.m_progressCounter?.m_tileTypeTIDs))?.m_fxPrefabTID ?? 0;

    /// <summary>Whether the quest screen opens at the start and at the end of a story step.</summary>
    public sealed class BoardStoryStepOverrides
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;
        public int m_stepIndex;
        public bool m_showGoalInfoUIOnStart = true;
        public bool m_showGoalInfoUIOnEnd = true;
    }

    public sealed class SideQuestTileFXEntry
    {
        /// <summary>If empty, the effect is for any side quest that needs a type of tile.</summary>
        [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

        [TemplateIDField] public int m_fxPrefabTID;

        public int FXPrefabTID => m_fxPrefabTID;

        public bool DescriptorsMatch(IReadOnlyList<int>? questDescriptors) =>
            TileTypeMovementCounter.DescriptorsMatch(m_descriptorTIDs, questDescriptors);
    }
}
