namespace MORV.Shared;

/// <summary>The map of the game's places. Each holds its campaign board, and the same place again as harder journeys.</summary>
public sealed class AdventureMapSettings : TemplateObject
{
    public List<MapNode> m_mapNodes = [];

    /// <summary>Campaign also for a board that isn't on the map.</summary>
    public MapMode GetMapModeForBoardTID(int boardTID) => (MapMode)m_mapNodes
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

    /// <returns>0: no place is open in this mode.</returns>
    public int GetLastUnlockedBoardForMode(GameSession session, MapMode mode) =>
        m_mapNodes.Select(node => node.m_levels[(int)mode]).LastOrDefault(level => level.IsUnlocked(session))?.m_boardTID ?? tid.NULL;

    /// <summary>The places that have their star in this mode.</summary>
    public int CountCompleted(GameSession session, MapMode mode) =>
        m_mapNodes.Count(node => session.WasStoryEverCompletedForBoard(node.m_levels[(int)mode].m_boardTID));

    public override void Check(ContentReport report)
    {
        if (m_mapNodes.Any(node => node.m_levels.Count != Enum.GetValues<MapMode>().Length))
            report.Error(this, nameof(m_mapNodes), "each node needs one level for each mode");
    }

    public sealed class MapNode
    {
        /// <summary>Who stands in its picture.</summary>
        [TemplateIDField(typeof(CombatantTemplate))] public int m_bossTID;

        /// <summary>By <see cref="MapMode"/>.</summary>
        public List<LevelInfo> m_levels = [];
    }

    public sealed class LevelInfo
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;
        [TemplateIDField(typeof(BoardTemplate))] public List<int> m_requiredBoardCompleteTIDs = [];

        public bool IsUnlocked(GameSession session) => m_requiredBoardCompleteTIDs.All(session.WasStoryEverCompletedForBoard);
    }
}

public enum MapMode { Campaign, Normal, Hard, Veteran }

/// <summary>What a board remembers when it is laid out afresh.</summary>
public sealed class AdventureNodeSaveData
{
    public bool m_hasBeenCompleted;
    public bool m_relicClaimed;
}
