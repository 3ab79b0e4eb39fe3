namespace MORV.Shared;

/// <summary>
/// The game mode to which a battle belongs. It decides which runes and rules apply, and what the report contains. It is sent with that
/// report, so the service must not trust any of its fields. A matching class in the client handles entering and leaving the battle.
/// </summary>
[Tagged]
public abstract class EncounterOwner
{
    /// <summary>Whether fighters of past waves are kept in <see cref="CombatInstance.RemovedCombatants"/>.</summary>
    public virtual bool RetainRemovedCombatants => false;

    public virtual bool EnemyPassivesPurchased => true;
    public virtual bool ShouldUseSuddenDeathRules => false;
    public virtual bool HasLeaderboard => false;

    /// <summary>Returns the type under which the player's team for these battles is saved; 0 for the board team.</summary>
    public abstract int GetTeamTypeTID(GameSession session);

    public abstract string GetAnalyticCombatType();

    /// <summary>Returns which state of the environment is shown.</summary>
    public virtual int GetEnvironmentStateIndex(GameSession session) => 0;

    /// <summary>Returns the runes that apply to both sides during the whole battle.</summary>
    public virtual IReadOnlyList<int> GetRunes(GameSession session) => [];

    /// <summary>Returns the runes that apply only during the current wave of one side.</summary>
    public virtual IReadOnlyList<int> GetWaveRunes(EventParticipant participant, CombatTeamID team, bool ignoreRequirements) => [];

    /// <summary>Returns each enemy's starting health as a fraction, by position, or null unless the mode keeps enemies wounded.</summary>
    public virtual IReadOnlyDictionary<int, float>? GetEnemyStartingHealth(GameSession session) => null;

    public virtual void OnCombatantRemovedFromCombat(CombatantInstance combatant) { }

    public virtual void InitCombatSummary(CombatInstance combat, CombatSummary summary) { }

    public virtual List<long>? CreateScores(CombatInstance combat) => null;

    /// <summary>Returns -1 if no enemy is marked.</summary>
    public virtual long GetTotalDamageToMarkedCombatant(CombatInstance combat) => -1;

    public virtual bool IsHighScore(GameSession session, long score) => false;

    public virtual bool CanShowDefeatTips(GameSession session) => false;

    public virtual bool HasValidTeam(CombatPhaseInitInfo? initInfo) => initInfo?.PlayerTeam?.IsValid() ?? false;

    /// <summary>Applies the mode's own part of an accepted result, after the answer's modifications.</summary>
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

/// <summary>The type of team for which a hero is being considered, as data for requirements. Nothing creates it.</summary>
public sealed class TeamTypeEventData(int teamTypeTID) : EventData
{
    public int TeamTypeTID { get; } = teamTypeTID;

    public override EventData Clone() => new TeamTypeEventData(TeamTypeTID);
}
