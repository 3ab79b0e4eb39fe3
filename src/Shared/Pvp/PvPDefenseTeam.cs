namespace MORV.Shared;

/// <summary>Another player's heroes, with the power that they had when the team was stored.</summary>
public sealed class PvPDefenseTeam : CombatTeam
{
    private readonly int m_power;

    public PvPDefenseTeam() { }

    public PvPDefenseTeam(GameSession session, IEnumerable<string> inventoryIDs) : base(session, inventoryIDs) =>
        m_power = base.GetTeamPower(session);

    /// <summary>Of heroes who are in nobody's roster, with all that they wear.</summary>
    public PvPDefenseTeam(GameSession session, IEnumerable<CombatantSaveData> heroes, List<ItemSaveData> items)
    {
        foreach (var (position, hero) in heroes.Index())
            Place(hero, position);
        items.ForEach(AddItem);
        m_power = base.GetTeamPower(session);
    }

    public override StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Player;

    public override int GetTeamPower(GameSession session) => m_power;

    public override bool IsValid() => m_power > 0 && base.IsValid();
}
