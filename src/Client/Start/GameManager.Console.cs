namespace MORV.Client;

// Test battles for developers.
public sealed partial class GameManager
{
    private const string TEST_ENCOUNTER_CR = "TestEncounterInfinitely";

    /// <param name="showCharacterSelect">If false, the battle starts at once with the board's team.</param>
    public void CSRTestEncounter(int encounterCardTID, bool showCharacterSelect)
    {
        if (CombatHelpers.CreateTestCombatInitInfo(Session, encounterCardTID) is not { } setUp)
            return;
        if (showCharacterSelect)
            CharacterSelectionUI.OpenUI(setUp);
        else
            SetNextPhase(new CombatPhase(setUp));
    }

    /// <summary>Starts the battle again whenever it has ended.</summary>
    /// <param name="randomTeamOfSize">How many random heroes each battle uses. If negative, the selected team is always kept.</param>
    public void CSRTestEncounterInfinitely(int encounterCardTID, int randomTeamOfSize) =>
        Runnable.Run(TestEncounterInfinitelyCR(encounterCardTID, randomTeamOfSize), TEST_ENCOUNTER_CR);

    /// <summary>Also loses the current battle.</summary>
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

        // The screen closes before the battle's phase has begun.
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
