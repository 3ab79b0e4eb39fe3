namespace MORV.Client;

/// <summary>Whether the player was asked to rate the game, and on which board.</summary>
public sealed class RateTheGameSaveData : ClientSaveData
{
    private bool m_isFirstTimeEver = true;
    private bool m_alreadyPromptedForCurrentBoard;
    private bool m_isGameRated;
    private bool m_neverShow;
    private int m_currentBoardTID;

    public override string PersistObjectName => "RateTheGame";

    public bool IsFirstTimeEver { get => m_isFirstTimeEver; set => m_isFirstTimeEver = value; }
    public bool AlreadyPromptedForCurrentBoard { get => m_alreadyPromptedForCurrentBoard; set => m_alreadyPromptedForCurrentBoard = value; }
    public bool IsGameRated { get => m_isGameRated; set => m_isGameRated = value; }
    public bool NeverShow { get => m_neverShow; set => m_neverShow = value; }
    public int CurrentBoardTID { get => m_currentBoardTID; set => m_currentBoardTID = value; }
}
