namespace MORV.Shared;

/// <summary>Owns the battles that a board's encounter cards start. It tells the service which turn a battle belongs to.</summary>
public class BoardEncounterOwner(int boardTID, string? turnID) : EncounterOwner
{
    private readonly int m_boardTID = boardTID;
    private readonly string? m_turnID = turnID;

    /// <summary>Creates an owner for the board's current turn.</summary>
    public BoardEncounterOwner(GameBoardStateSaveData boardState) : this(boardState.BoardTID, boardState.CurrentTurn?.ID)
    {
    }

    public int BoardTID => m_boardTID;
    public string? TurnID => m_turnID;

    /// <summary>Where the player chose to go after the battle.</summary>
    [JsonIgnore] public BoardDestination ReturnDestination { get; set; }

    public override int GetEnvironmentStateIndex(GameSession session) => session.GetBoardState(m_boardTID)?.StoryStepIndex ?? 0;

    public override int GetTeamTypeTID(GameSession session) => session.CurrentGameModeTID;

    public override string GetAnalyticCombatType() => "board_encounter";

    public override bool CanShowDefeatTips(GameSession session) =>
        session.AdventureMapSettings.IsMapBoard(session, m_boardTID) || session.BountyBoardSettings.IsBountyBoard(m_boardTID);

    public override IReadOnlyDictionary<int, float>? GetEnemyStartingHealth(GameSession session) =>
        session.TowerSettings.IsTowerBoard(m_boardTID)
            ? Enumerable.Range(0, WaveData.MAX_POSITIONS)
                .ToDictionary(position => position,
                    position => session.BoardSaveData.TowerState.m_enemyHealthPerc.GetValueOrDefault(position, 1))
            : null;

    public override void ProcessSuccessfulResponse(
        GameSession session, InventoryModifyingResponseMessage response, EncounterResultType result, int encounterCardTID)
    {
        var state = session.GetBoardState(m_boardTID);
        state?.ApplyDraws(response.BoardMods?.Draws);
        state?.ApplyEncounterResult(response.BoardMods, result.IsVictory(), encounterCardTID, session, game: null);
    }
}

/// <summary>What opens when a board is entered, or instead of going back to it.</summary>
public enum BoardDestination { None, CharacterLibrary, Summon, Dungeon, BossBattle }
