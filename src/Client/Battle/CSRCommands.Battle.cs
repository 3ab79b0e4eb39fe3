namespace MORV.Client;

// Commands for the current battle.
public sealed partial class CSRCommands
{
    private const string COMBAT = "Combat";

    private static CombatInstance? CurrentBattle =>
        GameManager.HasInstance ? (GameManager.Instance.CurrentGamePhase as CombatPhase)?.Combat : null;

    /// <summary>Returns the current battle. If there is none, logs the refusal and returns null.</summary>
    private static CombatInstance? FindBattle(string refusal)
    {
        if (CurrentBattle is null && GameManager.HasInstance)
            CSR.SubSys.Error(refusal);
        return CurrentBattle;
    }

    /// <param name="refusal">The message if there is no battle.</param>
    private static (CombatInstance Battle, CombatantInstance Fighter)? FindActiveCombatant(string refusal)
    {
        if (FindBattle(refusal) is not { } battle)
            return null;
        if (battle.ActiveCombatant is { } fighter)
            return (battle, fighter);
        CSR.SubSys.Error("no combatants active");
        return null;
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Instantly wins combat")]
    private void WinCombat()
    {
        if (FindBattle("You must be in the combat phase to win combat") is not { } battle)
            return;
        battle.WaveManager.CSRSkipRemainingWaves();
        WinWave();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "defeats the current wave of combat")]
    private void WinWave()
    {
        if (FindBattle("You must be in the combat phase to defeat a combat wave") is not { } battle)
            return;
        battle.CSRCommandUsed = true;
        battle.KillTeam(CombatTeamID.Enemy);
        if (battle.ActiveCombatant is not null)
            battle.ExecutingCombatStep.OnCSRWinWave();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL,
        m_description = "Instantly wins combat by cheating, triggering a combat validation failure")]
    private void WinCombatByCheating()
    {
        if (FindBattle("You must be in the combat phase to win combat") is not { } battle)
            return;
        WinCombat();
        battle.CSRCommandUsed = false;
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Instantly loses combat")]
    private void LoseCombat() => FindBattle("You must be in the combat phase to lose combat")?.CSRLoseCombat();

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Adds augment to combatant on team at position for duration")]
    private void AddAugmentToCombatant(
        [CSRParameterTID(typeof(AugmentTemplate))] int augmentTID,
        [CSRParameterEnum(typeof(CombatTeamID))] int teamID, [CSRParameterIntRange(0, 10)] int positionIndex,
        [CSRParameterIntRange(0, 10)] int duration = 2, [CSRParameterBool] bool forceApply = true) =>
        AddAugmentToCombatantFromCombatant(augmentTID, teamID, positionIndex, teamID, positionIndex, duration, forceApply);

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Adds augment to combatant on team at position for duration")]
    private void AddAugmentToCombatantFromCombatant(
        [CSRParameterTID(typeof(AugmentTemplate))] int augmentTID,
        [CSRParameterEnum(typeof(CombatTeamID))] int targetTeamID, [CSRParameterIntRange(0, 10)] int targetPositionIndex,
        [CSRParameterEnum(typeof(CombatTeamID))] int casterTeamID, [CSRParameterIntRange(0, 10)] int casterPositionIndex,
        [CSRParameterIntRange(0, 10)] int duration = 2, [CSRParameterBool] bool forceApply = true) =>
        FindBattle("You must be in the combat phase to add augment to combatant")?.CSRAddAugmentToCombatant(
            augmentTID, (CombatTeamID)targetTeamID, targetPositionIndex, (CombatTeamID)casterTeamID, casterPositionIndex, duration, forceApply);

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Adds shields to combatant on team at position")]
    private void AddShieldsToCombatant(
        [CSRParameterIntRange(0, 10000)] int shieldValue,
        [CSRParameterEnum(typeof(CombatTeamID))] int teamID, [CSRParameterIntRange(0, 10)] int positionIndex) =>
        FindBattle("You must be in the combat phase to add shields to combatant")
            ?.CSRAddShieldToCombatant((CombatTeamID)teamID, positionIndex, shieldValue);

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Resets active combatants cool downs.")]
    private void ResetCooldowns()
    {
        if (FindActiveCombatant("You must be in the combat phase to reset cool downs") is not var (battle, fighter))
            return;
        fighter.ResetSkillCooldowns();
        battle.ExecutingCombatStep.OnCSRSkillsChanged();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Clear active combatants cool downs.")]
    private void ClearCooldowns()
    {
        if (FindActiveCombatant("You must be in the combat phase to clear cool downs") is not var (battle, fighter))
            return;
        fighter.ClearSkillCooldowns(force: true);
        battle.ExecutingCombatStep.OnCSRSkillsChanged();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Spawn an enemy Combatant.")]
    private void SpawnCombatant(
        [CSRParameterTID(typeof(CombatantTemplate))] int combatantTID, [CSRParameterIntRange(0, 100)] int positionIndex) =>
        FindBattle("You must be in the combat phase to spawn a combatant")?.CSRSpawnCombatant(combatantTID, positionIndex);

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Passes the active combatants turn.")]
    private void PassTurn()
    {
        if (FindActiveCombatant("You must be in the combat phase to pass a turn") is not var (battle, fighter))
            return;
        battle.ExecutingCombatStep.CSRClearSelectedSkill();
        fighter.CSRPassTurn();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "kills the combatant on the specified team.")]
    private void KillCombatant(
        [CSRParameterEnum(typeof(CombatTeamID))] CombatTeamID teamID, [CSRParameterIntRange(0, 20)] int position)
    {
        if (FindBattle("You must be in the combat phase to kill a combatant") is not { } battle)
            return;
        battle.CSRCommandUsed = true;
        battle.KillCombatant(teamID, position);
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "sets the combatant health.")]
    private void SetCombatantHealth(
        [CSRParameterEnum(typeof(CombatTeamID))] int teamID, [CSRParameterIntRange(0, 20)] int position,
        [CSRParameterIntRange(0, 5000)] int health) =>
        FindBattle("You must be in the combat phase to set combatant health")
            ?.CSRSetCombatantHealth((CombatTeamID)teamID, position, health);
}
