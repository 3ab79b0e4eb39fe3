namespace MORV.Shared;

/// <summary>A rule for one side or a whole battle. When its trigger fires, its skill is used at once.</summary>
[CreateETLObjectType("rune")]
public sealed class RuneTemplate : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;
    [TemplateIDField(typeof(SkillTemplate), Required = true)] public int m_skillTID;
    public RuneTrigger? m_runeTrigger;

    public AppearanceComponent? Appearance => m_appearance;

    /// <param name="team"><c>Invalid</c> if the rune serves both sides.</param>
    public RuneInstance? CreateRuneInstance(CombatInstance combat, CombatTeamID team) =>
        LoadSkill(combat) is null ? null : new RuneInstance(this, combat, team);

    public CombatantRuneInstance? CreateCombatantRuneInstance(CombatInstance combat, CombatantInstance fighter, CombatTeamID team) =>
        LoadSkill(combat) is null ? null : new CombatantRuneInstance(fighter, this, combat, team);

    public override void Check(ContentReport report)
    {
        if (m_runeTrigger is null)
            report.Error(this, nameof(m_runeTrigger), "without a trigger the rune never acts");
    }

    internal SkillTemplate? LoadSkill(CombatInstance combat) => combat.GameSession.Loader.LoadAsset<SkillTemplate>(m_skillTID);
}
