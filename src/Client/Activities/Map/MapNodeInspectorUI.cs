namespace MORV.Client;

/// <summary>The panel on the map that tells of the chosen board, and leads onto it.</summary>
public abstract class MapNodeInspectorUI : Component
{
    private readonly MapNodePreview m_preview = null!;
    private readonly Button m_start = null!;
    private readonly Label m_startText = null!;

    /// <summary>Null only before it is first shown.</summary>
    protected BoardTemplate Board { get; private set; } = null!;

    /// <param name="turn">Chooses the place so many further on.</param>
    public void Initialize(int nodeIndex, MapMode mode, Action<int> turn)
    {
        var node = Session.AdventureMapSettings.m_mapNodes[nodeIndex];
        var level = node.m_levels[(int)mode];
        Board = Session.Loader.Require<BoardTemplate>(level.m_boardTID);

        var isUnlocked = level.IsUnlocked(Session);
        m_preview.Show(Board, Session.Loader.LoadAsset<CombatantTemplate>(node.m_bossTID), isUnlocked, turn);
        m_start.Owner.IsActive = isUnlocked;
        m_startText.SetText(Session.IsBoardActive(Board.TID) ? "MAP_PLAY_ON" : "MAP_SET_OUT");
        Refresh(m_preview, m_start, MadlibBlock.With("NUM", nodeIndex + 1).AddArg("MODE", NameOf(mode)), isUnlocked);
        if (!isUnlocked)
            m_preview.ShowNote("lock", "MAP_OPENS_AFTER", Describe(level.m_requiredBoardCompleteTIDs.First(IsStillAhead)));
    }

    /// <summary>A board of the map for a text, as "NAME" and "MODE".</summary>
    protected static MadlibBlock Describe(int boardTID) => MadlibBlock
        .With("NAME", Session.Loader.Require<BoardTemplate>(boardTID).m_appearance?.Name)
        .AddArg("MODE", NameOf(Session.AdventureMapSettings.GetMapModeForBoardTID(boardTID)));

    /// <param name="values">The board's number and mode, as "NUM" and "MODE".</param>
    protected abstract void Refresh(MapNodePreview preview, Button start, MadlibBlock values, bool isUnlocked);

    private static bool IsStillAhead(int boardTID) => !Session.WasStoryEverCompletedForBoard(boardTID);

    private static LocalizationText NameOf(MapMode mode) => mode switch
    {
        MapMode.Normal => "MAP_NORMAL",
        MapMode.Hard => "MAP_HARD",
        MapMode.Veteran => "MAP_VETERAN",
        _ => "MAP_STORY",
    };
}
