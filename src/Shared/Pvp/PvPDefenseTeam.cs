namespace MORV.Shared;

/// <summary>The heroes of another player, with the power that they had when the team was stored.</summary>
public sealed class PvPDefenseTeam : CombatTeam
{
    private int m_power;

    public PvPDefenseTeam() { }

    public PvPDefenseTeam(GameSession session, IEnumerable<string> inventoryIDs) : base(session, inventoryIDs) =>
        RecalculateTeamPower(session);

    /// <summary>Creates a team of heroes who don't belong to a player, with all of their items.</summary>
    public PvPDefenseTeam(GameSession session, IEnumerable<CombatantSaveData> heroes, List<ItemSaveData> items) : this(0, heroes, items) =>
        RecalculateTeamPower(session);

    /// <param name="power">0 if it is unknown. Such a team can be viewed, but not fought.</param>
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

    /// <summary>Always uses the order of an opponent's team in a league fight, even if there is no fight.</summary>
    public override List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session) =>
        GetCombatantsInDisplayOrder(session, session.PvPSettings.GetEncounter(session), CombatTeamID.Enemy);

    public override bool IsValid() => m_power > 0 && base.IsValid();

    public void RecalculateTeamPower(GameSession session) => m_power = base.GetTeamPower(session);

    /// <summary>
    /// Returns a copy with its own records, for fights in which others attack it. Everybody is at full health, although the player's heroes
    /// may still be wounded from a tower run.
    /// </summary>
    public PvPDefenseTeam CopyForAttackers()
    {
        var copy = SerializerBridge.Copy(this);
        foreach (var hero in copy.Combatants)
            hero?.m_remainingHealthPerc = CombatantSaveData.FULL_HEALTH;
        return copy;
    }

    /// <summary>Appends empty positions, for a fight with several teams.</summary>
    public void FillToCount(int count)
    {
        if (CombatantCount < count)
            Place(null, count - 1);
    }
}
