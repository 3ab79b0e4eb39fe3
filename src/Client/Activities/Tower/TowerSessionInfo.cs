namespace MORV.Client;

/// <summary>The boards that are left in a run through the tower. The game itself reads them from the save, so that a run survives a restart.</summary>
[PublicAPI]
public sealed class TowerSessionInfo(GameSession session, IEnumerable<GameBoardStateSaveData?> boardList, int startingFloorIndex)
{
    private readonly Queue<int> m_boardSequence = new(boardList.Select(board => board?.BoardTID ?? tid.NULL).Where(board => board != tid.NULL));

    /// <summary>The floor after the last one of the section.</summary>
    public int FinalFloorIndex { get; } = startingFloorIndex + session.TowerSettings.NumBoardsPerSection;

    public int NumFloorsRemaining => m_boardSequence.Count;

    /// <summary>The number of the current floor, counted from 1, once its board has been taken from the sequence.</summary>
    public int CurrentFloorIndex => FinalFloorIndex - NumFloorsRemaining;

    /// <returns>0 if no board is left.</returns>
    public int GetNextBoardInSequence() => m_boardSequence.TryDequeue(out var boardTID) ? boardTID : tid.NULL;
}
