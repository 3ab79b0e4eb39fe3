namespace MORV.Shared;

/// <summary>A fighter's set of skills and passive talents.</summary>
public sealed class SkillsComponent : PolymorphicObject
{
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_requirementsTID;
    [ReorderableListField] private readonly List<SkillReqInfo> m_activatableSkills = [];
    [ReorderableListField] private readonly List<TalentReqInfo> m_passiveTalents = [];
    private readonly int m_passiveTalentPower;

    /// <summary>The first one is the fighter's attack skill.</summary>
    public IReadOnlyList<SkillReqInfo> ActivatableSkills => m_activatableSkills;

    public IReadOnlyList<TalentReqInfo> PassiveTalents => m_passiveTalents;
    public int ActiveSkillCount => m_activatableSkills.Count;
    public int PassiveTalentCount => m_passiveTalents.Count;
    public int PassiveTalentPower => m_passiveTalentPower;

    public SkillReqInfo? GetActiveSlotInfo(int index) => m_activatableSkills.ElementAtOrDefault(index);

    [PublicAPI]
    public TalentReqInfo? GetPassiveSlotInfo(int index) => m_passiveTalents.ElementAtOrDefault(index);

    public SkillReqInfo? GetSlotInfoForSkill(int skillTID) =>
        m_activatableSkills.Find(skillTID, static (skill, id) => skill.SkillTID == id);

    /// <summary>Returns -1 if the fighter doesn't have the skill.</summary>
    public int GetSkillIndex(int skillTID) => m_activatableSkills.FindIndex(skill => skill.SkillTID == skillTID);

    public bool IsActive(EventParticipant? participant) => RequirementsHelper.TestRequirement(m_requirementsTID, participant);
}

/// <summary>Alternative sets of skills, which a fighter switches to when their requirements pass.</summary>
public sealed class SkillsList : PolymorphicListBase<SkillsComponent>;
