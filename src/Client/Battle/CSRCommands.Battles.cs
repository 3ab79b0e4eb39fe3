namespace MORV.Client;

// Commands that change all battles from now on, start test battles, or simulate battles.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Allows control of all Combatants")]
    private void ControlAllUnits([CSRParameterBool] bool value = false) => Session.Switches.CSRControlAllUnits = value;

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Overrides the boss turn count with the one specified. -1 to disable")]
    private void BossTurnCount([CSRParameterIntRange(-1, 100000)] int value = -1) => Session.Switches.CSRBossTurns = value;

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Ignores Damage")]
    private void IgnoreDamage([CSRParameterBool] bool value = false) => Session.Switches.CSRIgnoreDamage = value;

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Ignores Stun")]
    private void IgnoreStun([CSRParameterBool] bool value = false) => Session.Switches.CSRIgnoreStun = value;

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Ignores cool downs")]
    private void IgnoreCooldowns([CSRParameterBool] bool value = false) => Session.Switches.CSRIgnoreCooldowns = value;

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL,
        m_description = "If set to true, for this game session combat will be automatically won as quickly as possible")]
    private void AutoWinCombat([CSRParameterBool] bool value = true)
    {
        if (!GameManager.HasInstance)
            return;
        Session.Switches.AutoWinCombat = value;
        (GameManager.Instance.CurrentGamePhase as CombatPhase)?.Combat?.CSRAutoWin = value;
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Loads an encounter into a test combat")]
    private void TestEncounter(
        [CSRParameterTID(typeof(EncounterCardTemplate))] int encounterCardTID, [CSRParameterBool] bool showCharacterSelect = true)
    {
        if (GameManager.HasInstance)
            GameManager.Instance.CSRTestEncounter(encounterCardTID, showCharacterSelect);
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL,
        m_description = "Loads an encounter into a test combat and runs it ad infinitum. Run StopInfiniteEncounterTest to stop. "
            + "Can use second parameter to select a random new team each cycle.")]
    private void TestEncounterInfinitely(
        [CSRParameterTID(typeof(EncounterCardTemplate))] int encounterCardTID, [CSRParameterIntRange(-1, 5)] int randomTeamOfSize = -1)
    {
        if (GameManager.HasInstance)
            GameManager.Instance.CSRTestEncounterInfinitely(encounterCardTID, randomTeamOfSize);
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Stops the infinite encounter test loop")]
    private void StopInfiniteEncounterTest()
    {
        if (GameManager.HasInstance)
            GameManager.Instance.CSRStopInfiniteEncounterTest();
    }

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Given an encounter card, simulates combat and compiles the results")]
    private void SimulateCombat(
        [CSRParameterTID(typeof(EncounterCardTemplate))] int encounterCardTID, [CSRParameterIntRange(1, 100000)] int numberOfSims = 1) =>
        PlayerDataManager.Instance.CSRSimulateCombat(
            encounterCardTID, 0, numberOfSims, new CSRNetworkErrorHandler(() => SimulateCombat(encounterCardTID, numberOfSims)));

    [CSRCommand(m_category = COMBAT, m_docsURL = DOC_URL, m_description = "Given an encounter card, simulates combat and compiles the results")]
    private void SimulateCombatWithPlayerTeamOverride(
        [CSRParameterTID(typeof(EncounterCardTemplate))] int encounterCardTID,
        [CSRParameterTID(typeof(CombatOverrideSettings))] int playerTeamOverrideTID, [CSRParameterIntRange(1, 100000)] int numberOfSims = 1) =>
        PlayerDataManager.Instance.CSRSimulateCombat(
            encounterCardTID, playerTeamOverrideTID, numberOfSims,
            new CSRNetworkErrorHandler(() => SimulateCombatWithPlayerTeamOverride(encounterCardTID, playerTeamOverrideTID, numberOfSims)));
}
