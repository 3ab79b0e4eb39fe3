namespace MORV.Client;

// Test battles, for the developer.
public sealed partial class GameManager
{
    private const string TEST_ENCOUNTER_CR = "TestEncounterInfinitely";

    /// <param name="showCharacterSelect">False: with the team of the board, at once.</param>
    public void CSRTestEncounter(int encounterCardTID, bool showCharacterSelect)
    {
        if (CombatHelpers.CreateTestCombatInitInfo(Session, encounterCardTID) is not { } setUp)
            return;
        if (showCharacterSelect)
            CharacterSelectionUI.OpenUI(setUp);
        else
            SetNextPhase(new CombatPhase(setUp));
    }

    /// <summary>Begins the battle again whenever it is over.</summary>
    /// <param name="randomTeamOfSize">So many heroes, drawn anew for each battle; negative: always the team that was chosen.</param>
    public void CSRTestEncounterInfinitely(int encounterCardTID, int randomTeamOfSize) =>
        Runnable.Run(TestEncounterInfinitelyCR(encounterCardTID, randomTeamOfSize), TEST_ENCOUNTER_CR);

    /// <summary>The battle that is under way is lost.</summary>
    public void CSRStopInfiniteEncounterTest()
    {
        Runnable.Cancel(TEST_ENCOUNTER_CR);
        (CurrentGamePhase as CombatPhase)?.Combat?.CSRLoseCombat();
    }

    private IEnumerator TestEncounterInfinitelyCR(int encounterCardTID, int randomTeamOfSize)
    {
        if (CombatHelpers.CreateTestCombatInitInfo(Session, encounterCardTID, randomTeamOfSize) is not { } setUp)
            yield break;
        CharacterSelectionUI.OpenUI(setUp);

        // The screen is gone before the battle's phase has come.
        while (UIManager.Instance.IsOpen<CharacterSelectionUI>() || NextGamePhase is not null)
            yield return null;

        while (CurrentGamePhase is CombatPhase phase)
        {
            if (phase.Combat is { } battle && battle.CurrentStep == battle.ShowSummary && UIManager.Instance.IsOpen<CombatSummaryUI>())
            {
                phase.RestartCombatWithInitInfo(
                    randomTeamOfSize < 0 ? setUp : CombatHelpers.CreateTestCombatInitInfo(Session, encounterCardTID, randomTeamOfSize)!);
            }
            yield return null;
        }
    }
}
