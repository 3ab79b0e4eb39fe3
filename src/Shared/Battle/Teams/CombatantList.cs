namespace MORV.Shared;

/// <summary>A list of fighters in the content.</summary>
public sealed class CombatantList : AutoPropertyBase
{
    private readonly List<CombatantInstanceInfo> m_combatants = [];

    public IReadOnlyList<CombatantInstanceInfo> Combatants => m_combatants;

    public TTeam ToTeam<TTeam>(GameSession session) where TTeam : CombatTeam, new()
    {
        var team = new TTeam();
        m_combatants.ForEach(info => team.AddCombatantFromInstanceInfo(session, info));
        return team;
    }
}

/// <summary>A fighter in a <see cref="CombatantList"/>, with its level and rank.</summary>
public sealed class CombatantInstanceInfo : AutoPropertyBase
{
    [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;
    public SerializedProgressionState? m_progression;

    public ProgressionSaveData GetCombatantProgressionSaveData() => new(m_progression);
}
