namespace MORV.Shared;

/// <summary>Another player's heroes, with the power that they had when the team was stored.</summary>
public sealed class PvPDefenseTeam : CombatTeam
{
    private int m_power;

    public PvPDefenseTeam() { }

    public PvPDefenseTeam(GameSession session, IEnumerable<string> inventoryIDs) : base(session, inventoryIDs) =>
        RecalculateTeamPower(session);

    /// <summary>Of heroes who are in nobody's roster, with all that they wear.</summary>
    public PvPDefenseTeam(GameSession session, IEnumerable<CombatantSaveData> heroes, List<ItemSaveData> items) : this(0, heroes, items) =>
        RecalculateTeamPower(session);

    /// <param name="power">0: it isn't known. Such a team can be looked at, and not fought.</param>
    public PvPDefenseTeam(int power, IEnumerable<CombatantSaveData?> heroes, List<ItemSaveData> items)
    {
        m_power = power;
        foreach (var (position, hero) in heroes.Index())
            Place(hero, position);
        items.ForEach(AddItem);
    }

    [JsonIgnore] public int Power => m_power;

    public override StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Player;

    public override int GetTeamPower(GameSession session) => m_power;

    /// <summary>As the opponent's side of a fight in the league, also where no fight is set up.</summary>
    public override List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session) =>
        GetCombatantsInDisplayOrder(session, session.PvPSettings.GetEncounter(session), CombatTeamID.Enemy);

    public override bool IsValid() => m_power > 0 && base.IsValid();

    public void RecalculateTeamPower(GameSession session) => m_power = base.GetTeamPower(session);

    /// <summary>Appends empty places, for a fight of several teams.</summary>
    public void FillToCount(int count)
    {
        if (CombatantCount < count)
            Place(null, count - 1);
    }
}
