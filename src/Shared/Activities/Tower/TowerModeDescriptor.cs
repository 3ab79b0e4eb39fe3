namespace MORV.Shared;

/// <summary>The tower as a game mode.</summary>
[CreateETLObjectType("towermodedescriptor")]
public sealed class TowerModeDescriptor : DescriptorTemplate, IGameMode
{
    /// <summary>0 for the boards' usual HUD.</summary>
    [TemplateIDField] private readonly int m_towerBoardHUDUITID;

    public bool HealthPersistsAcrossCombats => true;
    public int OverrideBoardHUDUITID => m_towerBoardHUDUITID;

    public LocalizationText? CombatExitPrompt(LocSettings texts) => texts.TowerModeCombatExitPrompt;

    public IInitialHealthEvaluator GetInitialHealthEvaluator(GameSession session) => new TowerInitialHealthEvaluator();

    public void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame) =>
        participant.AddData(new EnemyDifficultyListIndexData(
            boardGame.GameSession.BoardSaveData.TowerState.CurrentSessionFloorIndex, boardGame.PlayerStandingOnTowerBossTile));

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => session.TowerSettings.IsTowerBoard(board.TID);
}

/// <summary>Enemies that have won a battle in the tower start the next one with the health they had left.</summary>
public sealed class TowerInitialHealthEvaluator : DefaultInitialHealthEvaluator
{
    public override float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session) =>
        session.BoardSaveData.TowerState.EnemyHealthPerc.TryGetValue(position, out var left)
            ? left
            : base.GetInitialHealth(wave, combatantTID, position, session);

    public override void SetInitialHealth(int position, float fraction, GameSession session) =>
        session.BoardSaveData.TowerState.EnemyHealthPerc[position] = fraction;
}

public sealed class ReqTowerModeIsOpen : Requirement
{
    public override bool TestRequirement(EventParticipant participant) => participant.Session?.BoardSaveData.TowerState.TowerOpen == true;
}

public sealed class FarthestTowerFloorReachedRequirement : ReqNumericT<int>
{
    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.BoardSaveData.FarthestTowerFloorUnlocked;
}
