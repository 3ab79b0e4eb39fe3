namespace MORV.Shared;

// The fights against other players.
public sealed partial class CombatPhaseInitInfo
{
    /// <summary>The fight against one of the opponents that the league has offered.</summary>
    /// <param name="league">Null: it is gone.</param>
    /// <param name="inventoryIDs">The player's heroes, place by place.</param>
    public static CombatPhaseInitInfo CreatePvPInitInfo(
        GameSession session, PvPLeagueTemplate? league, PvPDefenseTeam? defenseTeam, int opponentIndex, IReadOnlyList<string>? inventoryIDs)
    {
        var card = session.PvPSettings.GetEncounter(session);
        var initInfo = new CombatPhaseInitInfo
        {
            EncounterCard = card,
            PlayerTeam = LocalPlayerTeam.Create(session, inventoryIDs),
            EnemyTeam = new SimpleCombatTeamSequence(defenseTeam),
            Owner = new PvPEncounterOwner(opponentIndex, league?.TID ?? tid.NULL) { HasSuddenDeath = card is { m_useSuddenDeathRules: true } },
            WaveBackdropTID = card?.SelectRandomBackdrop(session) ?? tid.NULL,
        };
        initInfo.PlayerTeam?.InitInfo = initInfo;
        return initInfo;
    }
}
