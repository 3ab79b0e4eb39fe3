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

    /// <summary>The fight against one of the opponents on a host's card. With several teams a side, the next comes when one has fallen.</summary>
    /// <param name="defenseTeam">Null: only the player's own teams are looked at or edited.</param>
    /// <param name="inventoryIDs">The player's heroes, place by place over all teams. Places that are missing stay empty.</param>
    public static CombatPhaseInitInfo CreateTournamentInitInfo(
        GameSession session, TournamentHostTemplate host, PvPDefenseTeam? defenseTeam, int opponentIndex, IReadOnlyList<string>? inventoryIDs,
        int teamCount)
    {
        int size = session.GameSettings.m_maxTeamSize, places = teamCount * size;
        var defense = (PvPDefenseTeam?)defenseTeam?.Copy();
        defense?.FillToCount(places);
        var initInfo = new CombatPhaseInitInfo
        {
            EncounterCard = session.TournamentSettings.GetEncounter(session),
            PlayerTeam = new LocalPlayerTeam(
                session, (inventoryIDs ?? []).Concat(Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, places)).Take(places)),
            EnemyTeam = defense is null ? null : new SimpleCombatTeamSequence(session, defense, size),
            Owner = new TournamentEncounterOwner(host.TID, opponentIndex),
            WaveBackdropTID = host.m_backdropTID,
            HostRunes = host.HostRunes,
            TeamCount = teamCount,
            HostTID = host.TID,
        };
        initInfo.PlayerTeam.InitInfo = initInfo;
        return initInfo;
    }
}
