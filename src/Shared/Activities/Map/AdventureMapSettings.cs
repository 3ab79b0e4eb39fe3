namespace MORV.Shared;

/// <summary>The map of the game's places. Each holds its campaign board, and the same place again as harder journeys.</summary>
[CreateETLObjectType("adventuremapsettings")]
public sealed class AdventureMapSettings : TemplateObject
{
    /// <summary>In their order. The first decides which modes are open, the last is the end of each mode.</summary>
    [ReorderableListField] public List<MapNode> m_mapNodes = [];

    [TemplateIDField(Required = true)] public int m_adventureMapTID;

    /// <summary>The light over the map.</summary>
    [TemplateIDField] public int m_renderStateTID;

    /// <summary>In pixels: a finger that has moved farther drags the map and chooses nothing.</summary>
    public float m_cancelSelectionMoveDistance = 20;

    /// <summary>Lies around the place that is to be played next.</summary>
    [TemplateIDField] public int m_highlightNodeVFXTID;

    // After a board was completed. All in seconds.
    public float m_timeBeforeStartingAnimation;
    public float m_pauseAfterStarTravel;
    public float m_cameraTravelTimeToShowNewNode;
    public float m_pauseAfterCameraTravel;

    public IReadOnlyList<MapNode> MapNodes => m_mapNodes;
    public int AdventureMapTID => m_adventureMapTID;
    public int RenderStateTID => m_renderStateTID;
    public float CancelSelectionDist => m_cancelSelectionMoveDistance;
    public int HighlightNodeVFXTID => m_highlightNodeVFXTID;
    public float TimeBeforeStartingAnimation => m_timeBeforeStartingAnimation;
    public float PauseAfterStarTravel => m_pauseAfterStarTravel;
    public float CameraTravelTimeToShowNewNode => m_cameraTravelTimeToShowNewNode;
    public float PauseAfterCameraTravel => m_pauseAfterCameraTravel;

    /// <summary>Campaign also for a board that isn't on the map.</summary>
    public MapMode GetMapModeForBoardTID(int boardTID) => boardTID == tid.NULL ? MapMode.Campaign : (MapMode)m_mapNodes
        .Select(node => node.m_levels.FindIndex(level => level.m_boardTID == boardTID))
        .FirstOrDefault(index => index != -1);

    public bool IsJourneyBoard(int boardTID) => GetMapModeForBoardTID(boardTID) != MapMode.Campaign;

    public bool IsMapBoard(GameSession session, int boardTID) =>
        session.BoardSettings.IsCampaignBoard(boardTID)
            || (IsJourneyBoard(boardTID) && session.BoardSettings.ShouldOpenAdventureMap(boardTID));

    public bool IsBoardUnlocked(GameSession session, int boardTID) =>
        m_mapNodes.SelectMany(node => node.m_levels).FirstOrDefault(level => level.m_boardTID == boardTID)?.IsUnlocked(session) == true;

    /// <summary>The hardest that is open at the first place; Normal if not even the campaign is.</summary>
    public MapMode GetLastMapModeUnlocked(GameSession session) =>
        m_mapNodes.FirstOrDefault()?.m_levels.FindLastIndex(level => level.IsUnlocked(session)) is >= 0 and var index
            ? (MapMode)index
            : MapMode.Normal;

    /// <returns>0: the mode has no end.</returns>
    public int GetLastBoardForMode(MapMode mode) => m_mapNodes.LastOrDefault()?.GetLevelInfo((int)mode)?.m_boardTID ?? tid.NULL;

    /// <returns>0: no place is open in this mode.</returns>
    public int GetLastUnlockedBoardForMode(GameSession session, MapMode mode) =>
        m_mapNodes.FindLast(node => node.IsModeUnlocked(session, mode))?.GetLevelInfo((int)mode)?.m_boardTID ?? tid.NULL;

    /// <summary>
    /// The one that was left on the way. Else the easiest that is open and was never completed; after all of them, the last that is open.
    /// </summary>
    public int GetNextJourney(GameSession session)
    {
        if (session.BoardSaveData.CurrentJourneyBoard is var left and not tid.NULL)
            return left;

        var journeys = Enum.GetValues<MapMode>().Except([MapMode.Campaign])
            .SelectMany(mode => m_mapNodes.Select(node => node.GetLevelInfo((int)mode)));
        return journeys.FirstOrDefault(level => level?.IsUnlocked(session) == true && !level.WasEverCompleted(session))?.m_boardTID
            ?? GetLastUnlockedBoardForMode(session, GetLastMapModeUnlocked(session));
    }

    /// <summary>Its last board was completed.</summary>
    public bool IsModeFullyCompleted(GameSession session, MapMode mode) => m_mapNodes.LastOrDefault()?.IsLevelCompleted(session, mode) == true;

    /// <summary>The places that have their star in this mode.</summary>
    public int CountCompleted(GameSession session, MapMode mode) => m_mapNodes.Count(node => node.IsLevelCompleted(session, mode));

    /// <summary>The journeys, those of one mode after those of the last. The first place says how many modes there are.</summary>
    public List<int> GenerateOrderedListOfRelicBoards() =>
        [.. Enumerable.Range(1, Math.Max(0, (m_mapNodes.FirstOrDefault()?.m_levels.Count ?? 0) - 1))
            .SelectMany(mode => m_mapNodes.Select(node => node.GetLevelInfo(mode)))
            .OfType<LevelInfo>().Select(level => level.m_boardTID)];

    public bool IsRelicBoard(int boardTID) => GenerateOrderedListOfRelicBoards().Contains(boardTID);

    public override void Check(ContentReport report)
    {
        if (m_mapNodes.Any(node => node.m_levels.Count != Enum.GetValues<MapMode>().Length))
            report.Error(this, nameof(m_mapNodes), "each node needs one level for each mode");
    }

    public sealed class MapNode
    {
        /// <summary>The token that stands for it on the map.</summary>
        [TemplateIDField(Required = true)] public int m_visualTID;

        /// <summary>Where on the map the token stands.</summary>
        public string m_attachPointName = "";

        [TemplateIDField] public int m_uiSpriteTID;

        /// <summary>Who stands in its picture.</summary>
        [TemplateIDField(typeof(CombatantTemplate))] public int m_bossTID;

        /// <summary>By <see cref="MapMode"/>.</summary>
        public List<LevelInfo> m_levels = [];

        public int VisualTID => m_visualTID;
        public string AttachPointName => m_attachPointName;
        public int UISpriteTID => m_uiSpriteTID;
        public IReadOnlyList<LevelInfo> Levels => m_levels;

        public LevelInfo? GetLevelInfo(int index) => m_levels.ElementAtOrDefault(index);

        public int GetValidJourneyCount(GameSession session) => m_levels.Count(level => level.IsJourney(session));

        public bool IsModeUnlocked(GameSession session, MapMode mode) => GetLevelInfo((int)mode)?.IsUnlocked(session) == true;

        public bool IsLevelCompleted(GameSession session, MapMode mode) => GetLevelInfo((int)mode)?.WasEverCompleted(session) == true;

        public bool ContainsBoard(int boardTID) => boardTID != tid.NULL && m_levels.Exists(level => level.m_boardTID == boardTID);
    }

    public sealed class LevelInfo
    {
        /// <summary>0: there is nothing here yet.</summary>
        [TemplateIDField(typeof(BoardTemplate))] public int m_boardTID;

        /// <summary>What the map promises beside the rewards of the story.</summary>
        [TemplateIDField] public List<int> m_rewardTemplates = [];

        public int m_unlockStars;
        [TemplateIDField(typeof(BoardTemplate))] public List<int> m_requiredBoardCompleteTIDs = [];

        public int BoardTID => m_boardTID;
        public IReadOnlyList<int> RewardTemplates => m_rewardTemplates;
        public int UnlockStars => m_unlockStars;
        public IReadOnlyList<int> RequiredBoardCompleteTIDs => m_requiredBoardCompleteTIDs;

        public bool IsValid() => m_boardTID != tid.NULL;

        public bool IsCampaign(GameSession session) => IsValid() && session.BoardSettings.IsCampaignBoard(m_boardTID);

        public bool IsJourney(GameSession session) => IsValid() && session.AdventureMapSettings.IsJourneyBoard(m_boardTID);

        public bool WasEverCompleted(GameSession session) => session.WasStoryEverCompletedForBoard(m_boardTID);

        /// <summary>A gap in the list of boards keeps it locked. Where the player has been stays open, whatever the list asks for since.</summary>
        public bool IsUnlocked(GameSession session) => session.GetBoardState(m_boardTID) is not null
            || m_requiredBoardCompleteTIDs.TrueForAll(boardTID => boardTID != tid.NULL && session.WasStoryEverCompletedForBoard(boardTID));
    }
}

public enum MapMode { Campaign, Normal, Hard, Veteran }

/// <summary>What a board remembers when it is laid out afresh.</summary>
public sealed class AdventureNodeSaveData
{
    /// <summary>Once true, it stays so.</summary>
    public bool m_hasBeenCompleted;

    public bool m_relicClaimed;

    public bool HasBeenCompleted { get => m_hasBeenCompleted; set => m_hasBeenCompleted = value; }
    public bool RelicClaimed { get => m_relicClaimed; set => m_relicClaimed = value; }
}
