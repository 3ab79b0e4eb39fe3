namespace MORV.Shared;

/// <summary>A talent that changes stats and does nothing in battle.</summary>
public sealed class StatTalentComponent : TalentBehaviorComponent
{
    [ReorderableListField] public List<TalentStatMod> m_statMods = [];

    public override void GetStatMods(
        List<StatModification> outList, ProgressionSaveData? progress, StatsContainer? statsContainer,
        StatModification.Source source) =>
        outList.AddRange(m_statMods.Select(mod => new StatModification(mod.m_statTID, mod.GetValue(progress?.m_level ?? 0), source)));

    public override int GetPowerRating(GameSession session, ProgressionSaveData? progress) =>
        m_statMods.Find(mod => mod.m_statTID == session.CombatSettings.m_powerRatingStatTID) is { } power
            ? (int)power.GetValue(progress?.m_level ?? 0)
            : m_powerRating;

    /// <summary>The change that screens show for the talent.</summary>
    public TalentStatMod? GetDisplayedMod(GameSession session) =>
        m_statMods.Find(mod => mod.m_statTID != session.CombatSettings.m_powerRatingStatTID);

    public float GetDisplayValueForLevel(GameSession session, int level) => GetDisplayedMod(session)?.GetValue(level) ?? 0;

    public override bool ExecuteTalent(TalentInstance talent, CombatantInstance? optionalPrimary,
        SkillActionInstanceInfo? optionalContext) => false;
}

/// <summary>The change that a talent makes to one stat.</summary>
public sealed class TalentStatMod : AutoPropertyBase
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;

    /// <summary>The value for each level. The last one also applies to all higher levels.</summary>
    public List<float> m_values = [];

    public float GetValue(int level) => m_values.Count == 0 ? 0 : m_values[Math.Clamp(level, 0, m_values.Count - 1)];
}
