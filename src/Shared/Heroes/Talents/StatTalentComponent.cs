namespace MORV.Shared;

/// <summary>A talent that changes stats and does nothing in battle.</summary>
public sealed class StatTalentComponent : TalentBehaviorComponent
{
    [ReorderableListField] public List<TalentStatMod> m_statMods = [];

    public override void GetStatMods(
        List<StatModification> outList, ProgressionSaveData? progress, StatsContainer? statsContainer,
        StatModification.Source source) =>
        outList.AddRange(m_statMods.Select(mod => mod.ToModification(progress?.m_level ?? 0, statsContainer, source)));

    public override int GetPowerRating(GameSession session, ProgressionSaveData? progress) =>
        m_statMods.Find(mod => mod.m_statTID == session.CombatSettings.m_powerRatingStatTID) is { } power
            ? (int)power.GetValue(progress?.m_level ?? 0)
            : m_powerRating;

    /// <summary>The number that screens show for the talent.</summary>
    public float GetDisplayValueForLevel(GameSession session, int level) =>
        m_statMods.Find(mod => mod.m_statTID != session.CombatSettings.m_powerRatingStatTID)?.GetValue(level) ?? 0;

    public override bool ExecuteTalent(TalentInstance talent, CombatantInstance? optionalPrimary,
        SkillActionInstanceInfo? optionalContext) => false;
}

/// <summary>The change that a talent makes to one stat.</summary>
public sealed class TalentStatMod : AutoPropertyBase
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;

    /// <summary>The value for each level. The last one also applies to all higher levels.</summary>
    public List<float> m_values = [];

    /// <summary>Whether the values are fractions of the wearer's stat without gear and talents: 0.1 adds a tenth of it.</summary>
    public bool m_isShare;

    public float GetValue(int level) => m_values.Count == 0 ? 0 : m_values[Math.Clamp(level, 0, m_values.Count - 1)];

    /// <param name="wearer">If null, a fractional value changes nothing.</param>
    public float GetChange(int level, StatsContainer? wearer) =>
        GetValue(level) * (m_isShare ? wearer?.GetStatValue(m_statTID, withModification: false) ?? 0 : 1);

    /// <inheritdoc cref="GetChange"/>
    public StatModification ToModification(int level, StatsContainer? wearer, StatModification.Source source) =>
        new(m_statTID, GetChange(level, wearer), source) { Share = m_isShare ? GetValue(level) : 0 };
}
