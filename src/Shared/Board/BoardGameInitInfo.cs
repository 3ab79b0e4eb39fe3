namespace MORV.Shared;

/// <summary>How a board stood when it was entered.</summary>
public sealed class BoardGameInitInfo(GameBoardStateSaveData saveData, bool fromCombat = false, bool isSimulated = false)
{
    public GameBoardStateSaveData SaveData { get; } = saveData;
    public int BoardTID { get; } = saveData.m_boardTID;
    public int StoryStepIndex { get; } = saveData.m_storyStepIndex;
    public int StartingTileIndex { get; } = saveData.m_playerTileIndex;
    public IReadOnlyDictionary<int, DeckInitInfo> DeckInitInfo { get; } = saveData.GetDeckInitInfo();
    public IReadOnlyList<(int StateTID, int Index)> DynamicStates { get; } = saveData.GetDynamicStateInitInfo();

    /// <summary>Back from a battle: the tiles lie there at once.</summary>
    public bool FromCombat => fromCombat;

    /// <summary>The board is only looked at: its quests are not registered.</summary>
    public bool IsSimulated => isSimulated;
}
