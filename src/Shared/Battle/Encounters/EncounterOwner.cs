namespace MORV.Shared;

/// <summary>
/// The game mode behind a battle: which runes and rules hold, and what the report carries. It travels with that report,
/// so the service treats each of its fields as a claim. How the battle is entered and left is its screen half's business.
/// </summary>
[Tagged]
public abstract class EncounterOwner
{
    /// <summary>Fighters of fallen waves stay in <see cref="CombatInstance.RemovedCombatants"/>.</summary>
    public virtual bool RetainRemovedCombatants => false;

    public virtual bool EnemyPassivesPurchased => true;
    public virtual bool ShouldUseSuddenDeathRules => false;
    public virtual bool HasLeaderboard => false;

    /// <summary>Under which type the player's team for these battles is kept; 0 is the board team.</summary>
    public abstract int GetTeamTypeTID(GameSession session);

    public abstract string GetAnalyticCombatType();

    /// <summary>Which state of the scenery is shown.</summary>
    public virtual int GetEnvironmentStateIndex(GameSession session) => 0;

    /// <summary>Runes that hold for the whole battle and both sides.</summary>
    public virtual IReadOnlyList<int> GetRunes(GameSession session) => [];

    /// <summary>Runes that come and go with a wave of one side.</summary>
    public virtual IReadOnlyList<int> GetWaveRunes(EventParticipant participant, CombatTeamID team, bool ignoreRequirements) => [];

    /// <summary>By position, the part of its health that each enemy came with; null unless the mode carries their wounds over.</summary>
    public virtual IReadOnlyDictionary<int, float>? GetEnemyStartingHealth(GameSession session) => null;

    public virtual void OnCombatantRemovedFromCombat(CombatantInstance combatant) { }

    public virtual void InitCombatSummary(CombatInstance combat, CombatSummary summary) { }

    public virtual List<long>? CreateScores(CombatInstance combat) => null;

    /// <summary>-1 where no enemy is marked.</summary>
    public virtual long GetTotalDamageToMarkedCombatant(CombatInstance combat) => -1;

    public virtual bool IsHighScore(GameSession session, long score) => false;

    public virtual bool CanShowDefeatTips(GameSession session) => false;

    public virtual bool HasValidTeam(CombatPhaseInitInfo? initInfo) => initInfo?.PlayerTeam?.IsValid() ?? false;

    /// <summary>The mode's own part of an accepted result, after the answer's modifications have been applied.</summary>
    public virtual void ProcessSuccessfulResponse(
        GameSession session, InventoryModifyingResponseMessage response, EncounterResultType result, int encounterCardTID)
    {
    }
}

/// <summary>Owns the battles of the console and of tests. They cost nothing and aren't reported.</summary>
public sealed class DebugEncounterOwner : EncounterOwner
{
    public static DebugEncounterOwner Instance { get; } = new();

    public override int GetTeamTypeTID(GameSession session) => 0;

    public override string GetAnalyticCombatType() => "CSR";
}

/// <summary>For which kind of team a hero is asked about.</summary>
public sealed class TeamTypeEventData(int teamTypeTID) : EventData
{
    public int TeamTypeTID { get; } = teamTypeTID;

    public override EventData Clone() => new TeamTypeEventData(TeamTypeTID);
}
