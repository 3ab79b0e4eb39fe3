namespace MORV.Tests;

/// <summary>Simulates the fight of an encounter card, as the game does before it reports the result.</summary>
internal static class CardFight
{
    /// <param name="quits">Whether the player gives up as soon as the battle is running.</param>
    public static ProcessEncounterResultsRequestMessage Play(
        GameSession session, GameBoardStateSaveData state, EncounterCardTemplate card, bool quits = false)
    {
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, state.CreateBoardGameInstance(session, isSimulated: false)!);
        var battle = new CombatInstance(session, setUp);
        while (!battle.HasCompleted)
        {
            battle.Update();
            if (quits && battle.CurrentStep == battle.ExecutingCombatStep)
                battle.OnPlayerQuitCombat();
        }
        var outcome = battle.SimulationResults!;
        return new() { EncounterTID = card.TID, Owner = setUp.Owner, Result = outcome.Result, Summary = outcome.Summary };
    }
}
