namespace MORV.Shared;

/// <summary>The map of the game's places. Each has its campaign board, and the same place again as journeys of increasing difficulty.</summary>
[CreateETLObjectType("adventuremapsettings")]
public sealed class AdventureMapSettings : TemplateObject
{
    /// <summary>The places in their order. The first one decides which modes are open, the last one completes each mode.</summary>
    [ReorderableListField] public List<MapNode> m_mapNodes = [];

    [TemplateIDField(Required = true)] private readonly int m_adventureMapTID;

    /// <summary>The lighting of the map.</summary>
    [TemplateIDField] private readonly int m_renderStateTID;

    /// <summary>In pixels. Once a finger has moved farther, it drags the map and no longer selects anything.</summary>
    private readonly float m_cancelSelectionMoveDistance = 20;

    /// <summary>The effect around the place to play next.</summary>
    [TemplateIDField] private readonly int m_highlightNodeVFXTID;

    // The animation after a board was completed. All times are in seconds.
    private readonly float m_timeBeforeStartingAnimation;
    private readonly float m_pauseAfterStarTravel;
    private readonly float m_cameraTravelTimeToShowNewNode;
    private readonly float m_pauseAfterCameraTravel;

    public IReadOnlyList<MapNode> MapNodes => m_mapNodes;
    public int AdventureMapTID => m_adventureMapTID;
    public int RenderStateTID => m_renderStateTID;
    public float CancelSelectionDist => m_cancelSelectionMoveDistance;
    public int HighlightNodeVFXTID => m_highlightNodeVFXTID;
    public float TimeBeforeStartingAnimation => m_timeBeforeStartingAnimation;
    public float PauseAfterStarTravel => m_pauseAfterStarTravel;
    public float CameraTravelTimeToShowNewNode => m_cameraTravelTimeToShowNewNode;
    public float PauseAfterCameraTravel => m_pauseAfterCameraTravel;

    /// <summary>Returns the mode of a board, or Campaign if the board isn't on the map.</summary>
    public MapMode GetMapModeForBoardTID(int boardTID) => boardTID == tid.NULL ? MapMode.Campaign : (MapMode)m_mapNodes
        .Select(node => node.Levels.FindIndex(level => level.BoardTID == boardTID))
        .FirstOrDefault(index => index != -1);

    public bool IsJourneyBoard(int boardTID) => GetMapModeForBoardTID(boardTID) != MapMode.Campaign;

    public bool IsMapBoard(GameSession session, int boardTID) =>
        session.BoardSettings.IsCampaignBoard(boardTID)
            || (IsJourneyBoard(boardTID) && session.BoardSettings.ShouldOpenAdventureMap(boardTID));

    public bool IsBoardUnlocked(GameSession session, int boardTID) =>
        m_mapNodes.SelectMany(node => node.Levels).FirstOrDefault(level => level.BoardTID == boardTID)?.IsUnlocked(session) == true;

    /// <summary>Returns the hardest mode that is unlocked at the first place, or Normal if not even the campaign is.</summary>
    public MapMode GetLastMapModeUnlocked(GameSession session) =>
        m_mapNodes.FirstOrDefault()?.m_levels.FindLastIndex(level => level.IsUnlocked(session)) is >= 0 and var index
            ? (MapMode)index
            : MapMode.Normal;

    /// <returns>0 if the mode has no last board.</returns>
    public int GetLastBoardForMode(MapMode mode) => m_mapNodes.LastOrDefault()?.GetLevelInfo((int)mode)?.BoardTID ?? tid.NULL;

    /// <returns>0 if no place is unlocked in this mode.</returns>
    public int GetLastUnlockedBoardForMode(GameSession session, MapMode mode) =>
        m_mapNodes.FindLast(node => node.IsModeUnlocked(session, mode))?.GetLevelInfo((int)mode)?.BoardTID ?? tid.NULL;

    /// <summary>
    /// Returns the unfinished journey, otherwise the easiest unlocked one that was never completed, otherwise the last unlocked one.
    /// </summary>
    public int GetNextJourney(GameSession session)
    {
        if (session.BoardSaveData.CurrentJourneyBoard is var left and not tid.NULL)
            return left;

        var journeys = Enum.GetValues<MapMode>().Except([MapMode.Campaign])
            .SelectMany(mode => m_mapNodes.Select(node => node.GetLevelInfo((int)mode)));
        return journeys.FirstOrDefault(level => level?.IsUnlocked(session) == true && !level.WasEverCompleted(session))?.BoardTID
            ?? GetLastUnlockedBoardForMode(session, GetLastMapModeUnlocked(session));
    }

    /// <summary>Whether the last board of a mode has been completed.</summary>
    public bool IsModeFullyCompleted(GameSession session, MapMode mode) => m_mapNodes.LastOrDefault()?.IsLevelCompleted(session, mode) == true;

    /// <summary>Counts the places that have been completed in this mode.</summary>
    public int CountCompleted(GameSession session, MapMode mode) => m_mapNodes.Count(node => node.IsLevelCompleted(session, mode));

    /// <summary>Returns the boards of all journeys, ordered by mode and then by place. The first place decides how many modes there are.</summary>
    public List<int> GenerateOrderedListOfRelicBoards() =>
        [.. Enumerable.Range(1, Math.Max(0, (m_mapNodes.FirstOrDefault()?.Levels.Count ?? 0) - 1))
            .SelectMany(mode => m_mapNodes.Select(node => node.GetLevelInfo(mode)))
            .OfType<LevelInfo>().Select(level => level.BoardTID)];

    public bool IsRelicBoard(int boardTID) => GenerateOrderedListOfRelicBoards().Contains(boardTID);

    public override void Check(ContentReport report)
    {
        if (m_mapNodes.Any(node => node.Levels.Count != Enum.GetValues<MapMode>().Length))
            report.Error(this, nameof(m_mapNodes), "each node needs one level for each mode");
    }

    public sealed class MapNode : AutoPropertyBase
    {
        /// <summary>The token that represents the place on the map.</summary>
        [TemplateIDField(Required = true)] private readonly int m_visualTID;

        /// <summary>Where on the map the token is placed.</summary>
        private readonly string m_attachPointName = "";

        [TemplateIDField] private readonly int m_uiSpriteTID;

        /// <summary>The boss in the place's picture.</summary>
        [TemplateIDField(typeof(CombatantTemplate))] public int m_bossTID;

        /// <summary>The levels, indexed by <see cref="MapMode"/>.</summary>
        public List<LevelInfo> m_levels = [];

        public int VisualTID => m_visualTID;
        public string AttachPointName => m_attachPointName;
        public int UISpriteTID => m_uiSpriteTID;
        public IReadOnlyList<LevelInfo> Levels => m_levels;

        public LevelInfo? GetLevelInfo(int index) => m_levels.ElementAtOrDefault(index);

        [PublicAPI]
        public int GetValidJourneyCount(GameSession session) => m_levels.Count(level => level.IsJourney(session));

        public bool IsModeUnlocked(GameSession session, MapMode mode) => GetLevelInfo((int)mode)?.IsUnlocked(session) == true;

        public bool IsLevelCompleted(GameSession session, MapMode mode) => GetLevelInfo((int)mode)?.WasEverCompleted(session) == true;

        public bool ContainsBoard(int boardTID) => boardTID != tid.NULL && m_levels.Exists(level => level.BoardTID == boardTID);
    }

    public sealed class LevelInfo : AutoPropertyBase
    {
        /// <summary>0 if there is no board yet.</summary>
        [TemplateIDField(typeof(BoardTemplate))] public int m_boardTID;

        /// <summary>Rewards that the map shows in addition to those of the story.</summary>
        [TemplateIDField(typeof(ICreatesDisplayInfo))] private readonly List<int> m_rewardTemplates = [];

        private readonly int m_unlockStars;
        [TemplateIDField(typeof(BoardTemplate))] private readonly List<int> m_requiredBoardCompleteTIDs = [];

        public int BoardTID => m_boardTID;
        public IReadOnlyList<int> RewardTemplates => m_rewardTemplates;
        public int UnlockStars => m_unlockStars;
        public IReadOnlyList<int> RequiredBoardCompleteTIDs => m_requiredBoardCompleteTIDs;

        public bool IsValid() => m_boardTID != tid.NULL;

        public bool IsCampaign(GameSession session) => IsValid() && session.BoardSettings.IsCampaignBoard(m_boardTID);

        public bool IsJourney(GameSession session) => IsValid() && session.AdventureMapSettings.IsJourneyBoard(m_boardTID);

        public bool WasEverCompleted(GameSession session) => session.WasStoryEverCompletedForBoard(m_boardTID);

        /// <summary>Whether the level is open. It always is once the player has been there. An empty entry in the required boards locks it.</summary>
        public bool IsUnlocked(GameSession session) => session.GetBoardState(m_boardTID) is not null
            || m_requiredBoardCompleteTIDs.TrueForAll(boardTID => boardTID != tid.NULL && session.WasStoryEverCompletedForBoard(boardTID));
    }
}

public enum MapMode { Campaign, Normal, Hard, Veteran }

/// <summary>What is remembered about a board even after it was reset.</summary>
public sealed class AdventureNodeSaveData
{
    /// <summary>Only a developer can make this false again.</summary>
    public bool m_hasBeenCompleted;

    public bool m_relicClaimed;

    public bool HasBeenCompleted { get => m_hasBeenCompleted; set => m_hasBeenCompleted = value; }
    public bool RelicClaimed { get => m_relicClaimed; set => m_relicClaimed = value; }
}
