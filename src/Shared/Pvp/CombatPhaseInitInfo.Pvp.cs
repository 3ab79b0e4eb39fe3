namespace MORV.Shared;

// Creates the fights against other players.
public sealed partial class CombatPhaseInitInfo
{
    /// <summary>Creates the fight against one of the player's league opponents.</summary>
    /// <param name="league">Null if the league no longer exists.</param>
    /// <param name="inventoryIDs">The ids of the player's heroes, by position.</param>
    public static CombatPhaseInitInfo CreatePvPInitInfo(
        GameSession session, PvPLeagueTemplate? league, PvPDefenseTeam? defenseTeam, int opponentIndex, IReadOnlyList<string>? inventoryIDs)
    {
        var card = session.PvPSettings.GetEncounter(session);
        var initInfo = new CombatPhaseInitInfo
        {
            EncounterCard = card,
            PlayerTeam = LocalPlayerTeam.Create(session, inventoryIDs),
            EnemyTeam = new SimpleCombatTeamSequence(defenseTeam),
            Owner = new PvPEncounterOwner(opponentIndex, league?.TID ?? tid.NULL),
            WaveBackdropTID = card?.SelectRandomBackdrop(session) ?? tid.NULL,
        };
        initInfo.PlayerTeam?.InitInfo = initInfo;
        return initInfo;
    }

    /// <summary>
    /// Creates the fight against an opponent on a host's fight card. If each side has several teams, the next one appears when the previous
    /// one is defeated.
    /// </summary>
    /// <param name="defenseTeam">Null if the player's own teams are only viewed or edited.</param>
    /// <param name="inventoryIDs">The ids of the player's heroes, by position across all teams. Missing positions stay empty.</param>
    public static CombatPhaseInitInfo CreateTournamentInitInfo(
        GameSession session, TournamentHostTemplate host, PvPDefenseTeam? defenseTeam, int opponentIndex, IReadOnlyList<string>? inventoryIDs,
        int teamCount)
    {
        int size = session.GameSettings.MaxTeamSize, places = teamCount * size;
        var defense = (PvPDefenseTeam?)defenseTeam?.Copy();
        defense?.FillToCount(places);
        var initInfo = new CombatPhaseInitInfo
        {
            EncounterCard = session.TournamentSettings.GetEncounter(session),
            PlayerTeam = new LocalPlayerTeam(
                session, (inventoryIDs ?? []).Concat(Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, places)).Take(places)),
            EnemyTeam = defense is null ? null : new SimpleCombatTeamSequence(session, defense, size),
            Owner = new TournamentEncounterOwner(host.TID, opponentIndex),
            WaveBackdropTID = host.BackdropTID,
            HostRunes = host.HostRunes,
            TeamCount = teamCount,
            HostTID = host.TID,
        };
        initInfo.PlayerTeam.InitInfo = initInfo;
        return initInfo;
    }
}
