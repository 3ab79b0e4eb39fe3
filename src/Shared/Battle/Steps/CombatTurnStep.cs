namespace MORV.Shared;

/// <summary>The steps of a turn, in their order.</summary>
public enum CombatTurnStep
{
    Init,
    ShowTurnIndicators,
    WaitForHealthBars,
    WaitForTurnActiveAnimation,
    AugmentsExecute,
    AugmentsTurnStartCheckRemove,
    SelectSkillSetup,
    SelectSkill,
    SetupExecuteSkill,
    ExecuteSkill,
    AugmentsTurnEndCheckRemove,
    AugmentsExecuteOnTurnEnd,
    DeInit,
}
