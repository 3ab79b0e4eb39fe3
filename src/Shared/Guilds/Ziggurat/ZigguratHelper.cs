namespace MORV.Shared;

/// <summary>Queries that the ziggurat's screens and the service share.</summary>
public static class ZigguratHelper
{
    /// <summary>Returns the position of the encounter's main enemy.</summary>
    /// <returns>-1 if there is none.</returns>
    public static int GetHighlightedCharacterPosition(GameSession session, ZigguratEncounterSaveData? saveData) =>
        SelectedWaveOf(session, saveData)?.m_combatants.FindLastIndex(enemy => enemy is { m_highLightInUI: true }) ?? -1;

    /// <returns>-1 if there is none, or the battle isn't on the ziggurat.</returns>
    public static int GetHighlightedCharacterPosition(GameSession session, CombatPhaseInitInfo initInfo) =>
        GetHighlightedCharacterPosition(session, (initInfo.Owner as ZigguratEncounterOwner)?.Encounter);

    /// <summary>Returns the encounter's main enemy with its remaining health.</summary>
    [PublicAPI]
    public static CombatantInstance? GetHighlightedCharacterInfo(GameSession session, ZigguratEncounterSaveData? saveData, out int position)
    {
        position = -1;
        if (saveData is null || session.Identity.ZigguratActivityData is null)
            return null;
        var initInfo = CombatPhaseInitInfo.CreateZigguratFightInitInfo(session, saveData, GetTeam(session));
        return initInfo.EncounterCard is null ? null : GetHighlightedCharacterInfo(session, initInfo, saveData, out position);
    }

    /// <inheritdoc cref="GetHighlightedCharacterInfo(GameSession, ZigguratEncounterSaveData?, out int)"/>
    public static CombatantInstance? GetHighlightedCharacterInfo(
        GameSession session, CombatPhaseInitInfo initInfo, ZigguratEncounterSaveData saveData, out int position)
    {
        position = GetHighlightedCharacterPosition(session, saveData);
        if (position == -1 || GetEnemyTeam(session, initInfo) is not { } team)
            return null;
        var combatantTID = SelectedWaveOf(session, saveData)!.Combatants[position]!.m_combatantTID;
        var enemy = team.Combatants.FirstOrDefault(record => record?.CombatantTID == combatantTID);
        var health = (initInfo.Owner as ZigguratEncounterOwner)?.StartingHealthPerc.GetValueOrDefault(position, 1) ?? 1;
        return CombatantInstance.CreateUICombatant(
            session, enemy, enemy?.Progress, addedStats: saveData.GetAddedStatsForPosition(position), startingHealth: health);
    }

    /// <summary>Returns the main enemy of a battle on the ziggurat. Defeating it is enough to beat the encounter.</summary>
    /// <returns>Null if the battle isn't on the ziggurat.</returns>
    public static CombatantInstance? GetHighlightedCharacter(CombatInstance battle) =>
        battle.GetCombatantAtPosition(CombatTeamID.Enemy, GetHighlightedCharacterPosition(battle.GameSession, battle.InitInfo));

    /// <summary>Returns all enemies of a battle, even those that the guild has already defeated.</summary>
    public static CombatTeam? GetEnemyTeam(GameSession session, CombatPhaseInitInfo initInfo) =>
        initInfo.EnemyTeam?.GetCombatTeam(session, initInfo, initInfo.EncounterCard?.GetDisplayWaveIndex(initInfo) ?? 0, rng: null, includeDead: true);

    /// <summary>Returns the team with which the player last attacked on the ziggurat.</summary>
    public static List<string> GetTeam(GameSession session) => [.. session.GetTeamByType(session.ZigguratSettings.TID) ?? []];

    /// <summary>Lists the members who have damaged the last enemy, in descending order of damage.</summary>
    /// <param name="scratch">A list that the caller reuses to avoid allocations.</param>
    public static void GetGuildMembersInHighestDamageOrder(
        GameSession session, List<ZigguratActivityPlayerSaveData> scratch, List<ZigguratActivityPlayerSaveData> outList)
    {
        outList.Clear();
        if (session.Identity.ZigguratActivityData is { Stage3Encounter: { m_encounterGUID.Length: > 0 } encounter } data)
            GetGuildMembersInHighestDamageOrder(data, encounter, GetHighlightedCharacterPosition(session, encounter), scratch, outList);
    }

    /// <inheritdoc cref="GetGuildMembersInHighestDamageOrder(GameSession, List{ZigguratActivityPlayerSaveData}, List{ZigguratActivityPlayerSaveData})"/>
    /// <param name="position">The enemy's position.</param>
    public static void GetGuildMembersInHighestDamageOrder(
        CollectedZigguratActivityData data, ZigguratEncounterSaveData encounter, int position, List<ZigguratActivityPlayerSaveData> scratch,
        List<ZigguratActivityPlayerSaveData> outList)
    {
        outList.Clear();
        data.GetAllPlayersWhoHaveAttackedEncounter(encounter.m_encounterGUID, scratch);
        if (position == -1)
            return;
        outList.AddRange(scratch.Where(player => player.PlayerID.Length > 0
            && player.GetEncounterData(encounter.m_encounterGUID) is { m_team: not null } record && record.GetDamageTakenForPosition(position) > 0)
            .Order(new ZigguratActivityPlayerSaveDataSorter { EncounterGUID = encounter.m_encounterGUID }));
    }

    private static WaveData? SelectedWaveOf(GameSession session, ZigguratEncounterSaveData? saveData) =>
        saveData?.GetTemplate(session.Loader)?.Waves.ElementAtOrDefault(saveData.m_selectedWaveIndex);

    /// <summary>Sorts players by the damage they have done in an encounter, in descending order.</summary>
    public sealed class ZigguratActivityPlayerSaveDataSorter : IComparer<ZigguratActivityPlayerSaveData?>
    {
        public string EncounterGUID { get; set; } = "";

        /// <summary>Players without a record come after all others, and null comes last.</summary>
        public int Compare(ZigguratActivityPlayerSaveData? lhs, ZigguratActivityPlayerSaveData? rhs) => DamageOf(rhs).CompareTo(DamageOf(lhs));

        private (bool, bool, long) DamageOf(ZigguratActivityPlayerSaveData? player) =>
            player?.GetEncounterData(EncounterGUID) is { } record ? (true, true, record.m_totalDamageDone) : (player is not null, false, 0);
    }
}
