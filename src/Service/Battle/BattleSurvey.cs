namespace MORV.Service;

/// <summary>Simulates an encounter many times, with the computer playing both sides, to find out how hard it is.</summary>
/// <param name="session">A copy of the player's session that nothing else uses, because the survey may run on another thread.</param>
/// <param name="team">Fights instead of the player's board team; null for that team.</param>
internal sealed class BattleSurvey(GameSession session, EncounterCardTemplate card, CombatOverrideSettings? team)
{
    /// <returns>The result, in one line.</returns>
    public string Run(int count)
    {
        int won = 0, unhurt = 0, endless = 0;
        long actions = 0;
        for (var seed = 1; seed <= count; seed++)
        {
            session.TeamsSaveData.UpdateSeed(seed);
            var setUp = CombatPhaseInitInfo.CreateTestInitInfo(session, card, team, session.BoardTeam);

            // The heroes can only use what they have learned.
            setUp.CSRCombat = false;
            var fight = CombatSimulator.StartSimulation(setUp, null, session);
            won += fight.Result.IsVictory() ? 1 : 0;
            unhurt += fight.Result == EncounterResultType.PerfectVictory ? 1 : 0;
            endless += fight.Status == CombatSimulationResults.SimStatus.ExceededUpdateCount ? 1 : 0;
            actions += fight.NumActionRecords;
        }
        return $"{card.name}: {won} of {count} won, {unhurt} of them without a loss, {endless} never ended; {(double)actions / count:0.0} actions on average";
    }
}
