namespace MORV.Shared;

public sealed partial class AnalyticsReporting
{
    /// <summary>Collects the statistics of one battle, and reports when it starts and ends.</summary>
    public sealed class BattleAnalyticLedger(int encounterTID, string encounterType, GameSession session)
    {
        public string EncounterType { get; } = encounterType;
        public string BattleGUID { get; } = Guid.NewGuid().ToString();
        public int EncounterTID { get; } = encounterTID;
        public GameSession Session { get; } = session;

        public int ClearedWaveCount { get; private set; }

        /// <summary>In real seconds, whatever the battle's speed.</summary>
        public float TimeInBattle { get; set; }

        public int PlayerTurnCount { get; private set; }
        public int EnemyTurnCount { get; private set; }
        public float HighestPlaySpeed { get; set; } = 1;

        /// <summary>Whether auto-play was on at any time.</summary>
        public bool AutoBattleActivated { get; set; }

        public int OpponentPower { get; private set; }

        /// <summary>Whether both teams are as strong as the service expected. Once false, it stays false.</summary>
        public bool PowerMatch { get; private set; } = true;

        public List<CombatantStatistics> CombatantLedger { get; } = [];

        private IEnumerable<CombatantStatistics> Heroes => CombatantLedger.Where(fighter => fighter.Team == CombatTeamID.Player);
        private IEnumerable<CombatantStatistics> Enemies => CombatantLedger.Where(fighter => fighter.Team == CombatTeamID.Enemy);

        public void SetOpponentPower(int power, bool match)
        {
            OpponentPower = power;
            SetPowerMatch(match);
        }

        public void SetPowerMatch(bool match) => PowerMatch &= match;

        public void WaveCompleted() => ClearedWaveCount++;

        public void CombatantTurn(CombatantInstance? combatant)
        {
            if (combatant?.SaveData is null)
                return;
            PlayerTurnCount += combatant.OriginalTeam == CombatTeamID.Player ? 1 : 0;
            EnemyTurnCount += combatant.OriginalTeam == CombatTeamID.Enemy ? 1 : 0;
        }

        /// <returns>Null if the fighter was added, otherwise the statistics of an identical fighter on the same team, which cover both.</returns>
        public CombatantStatistics? AddCombatantLedger(CombatantInstance? combatant)
        {
            if (combatant?.Statistics is not { } statistics)
                return null;
            var known = CombatantLedger.Find(other => other.CombatantTID == statistics.CombatantTID && other.Team == statistics.Team);
            if (known is null)
                CombatantLedger.Add(statistics);
            return known;
        }

        public void SendCombatStart() => Send("start", "start");

        [PublicAPI]
        public void SendCombatAutowin() => Send("autowin", "autowin");

        /// <param name="damagePercentage">If the player didn't win, how much of the enemies' health is gone, from 0 to 1.</param>
        public void SendCombatComplete(CombatEndState endState, float damagePercentage)
        {
            // Earlier waves were counted when the next one appeared.
            if (endState == CombatEndState.Victory)
                WaveCompleted();
            var result = endState switch
            {
                CombatEndState.Victory => "win",
                CombatEndState.Defeat => "defeated",
                CombatEndState.PlayerQuit => "quit",
                _ => "",
            };
            Send("complete", result, damagePercentage, GetPlayerAllActed(), GetEnemyAllActed());
            if (Session.Analytics is not { } analytics)
                return;
            foreach (var fighter in CombatantLedger)
                fighter.SendAnalytic(BattleGUID, analytics);
        }

        public void SendRankPointsChange(long delta, long total) => Session.Analytics?.SubmitPvPRankPoints(delta, BattleGUID, total);

        public void SendTournamentTrophyCountChange(long delta, long total, int hostTID) =>
            Session.Analytics?.SubmitPvPTournamentTrophyCount(delta, BattleGUID, total, hostTID);

        public int GetTotalPlayerPowerRating() => Heroes.Sum(hero => hero.PowerRating);

        public int GetPlayerAbilityUsedCount() => Heroes.Sum(hero => hero.AbilityUsedCount);

        public bool GetPlayerAllActed() => Heroes.All(hero => hero.AbilityUsedCount > 0);

        public bool GetEnemyAllActed() => Enemies.All(enemy => enemy.AbilityUsedCount > 0);

        private void Send(string action, string result, float damagePercentage = 0, bool playerActed = false, bool enemyActed = false) =>
            Session.Analytics?.SubmitCombat(
                action, EncounterType, BattleGUID, EncounterTID, GetTotalPlayerPowerRating(), OpponentPower, result, ClearedWaveCount,
                damagePercentage, GetPlayerAbilityUsedCount(), TimeInBattle, PlayerTurnCount, EnemyTurnCount, HighestPlaySpeed,
                AutoBattleActivated, Session.GetGameDetails(), playerActed, enemyActed, PowerMatch);
    }
}
