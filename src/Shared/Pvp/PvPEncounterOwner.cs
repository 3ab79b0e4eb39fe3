namespace MORV.Shared;

/// <summary>Owns a league fight. The report of its result identifies the attack by its id.</summary>
public sealed class PvPEncounterOwner(int opponentIndex, int leagueTID) : EncounterOwner
{
    public const string NAME = "pvp";

    private readonly int m_leagueTID = leagueTID;
    private readonly int m_opponentIndex = opponentIndex;
    private string? m_attackID;

    public PvPEncounterOwner() : this(0, tid.NULL) { }

    public int LeagueTID => m_leagueTID;

    /// <summary>The opponent's index in the player's list.</summary>
    public int OpponentIndex => m_opponentIndex;

    /// <summary>Null until the service has started the fight.</summary>
    public string? AttackID => m_attackID;

    public override bool EnemyPassivesPurchased => false;
    public override bool ShouldUseSuddenDeathRules => true;

    public void SetAttackID(string? attackID) => m_attackID = attackID;

    public override int GetTeamTypeTID(GameSession session) => tid.NULL;

    public override string GetAnalyticCombatType() => NAME;

    public override void InitCombatSummary(CombatInstance combat, CombatSummary summary) => summary.EnemyIndex = m_opponentIndex;
}
