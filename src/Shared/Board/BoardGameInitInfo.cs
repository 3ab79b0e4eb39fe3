namespace MORV.Shared;

/// <summary>The state of a board when it is entered.</summary>
public sealed class BoardGameInitInfo(GameBoardStateSaveData saveData, bool fromCombat = false, bool isSimulated = false)
{
    public GameBoardStateSaveData SaveData { get; } = saveData;
    public int BoardTID { get; } = saveData.BoardTID;
    public int StoryStepIndex { get; } = saveData.StoryStepIndex;
    public int StartingTileIndex { get; } = saveData.PlayerTileIndex;
    public IReadOnlyDictionary<int, DeckInitInfo> DeckInitInfo { get; } = saveData.GetDeckInitInfo();
    public IReadOnlyList<(int StateTID, int Index)> DynamicStates { get; } = saveData.GetDynamicStateInitInfo();

    /// <summary>Whether the player returns from a battle. The tiles then appear at once.</summary>
    public bool FromCombat => fromCombat;

    /// <summary>Whether the board is only inspected. Its quests aren't registered then.</summary>
    public bool IsSimulated => isSimulated;
}
