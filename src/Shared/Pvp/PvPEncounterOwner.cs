namespace MORV.Shared;

/// <summary>Owns a fight in the league. Its report names the attack that it settles.</summary>
public sealed class PvPEncounterOwner(int opponentIndex, int leagueTID) : EncounterOwner
{
    public const string NAME = "pvp";

    private readonly int m_leagueTID = leagueTID;
    private readonly int m_opponentIndex = opponentIndex;
    private string? m_attackID;

    public int LeagueTID => m_leagueTID;

    /// <summary>The opponent's place in the player's list.</summary>
    public int OpponentIndex => m_opponentIndex;

    /// <summary>Null until the service has begun the fight.</summary>
    public string? AttackID => m_attackID;

    /// <summary>Each side takes it from the card, so it doesn't travel.</summary>
    [JsonIgnore] public bool HasSuddenDeath { get; init; }

    public override bool EnemyPassivesPurchased => false;

    public override bool ShouldUseSuddenDeathRules => HasSuddenDeath;

    public void SetAttackID(string? attackID) => m_attackID = attackID;

    public override int GetTeamTypeTID(GameSession session) => tid.NULL;

    public override string GetAnalyticCombatType() => NAME;

    public override void InitCombatSummary(CombatInstance combat, CombatSummary summary) => summary.EnemyIndex = m_opponentIndex;
}
