namespace MORV.Shared;

/// <summary>A talent that runs skill actions when its trigger fires.</summary>
public sealed class TriggeredActionTalentComponent : TalentBehaviorComponent, IHasTriggers
{
    public RuneTrigger? m_trigger;
    public SkillActionList m_actions = [];

    /// <summary>If 0, the target is the fighter who is affected by the trigger, or the owner if there is none.</summary>
    [TemplateIDField(typeof(TargetingRule))] public int m_primaryTargetRuleTID;

    [TemplateIDField(typeof(TargetingRule))] public int m_secondaryTargetRuleTID;

    public RuneTrigger? Triggers => m_trigger;

    public override bool ExecuteTalent(
        TalentInstance talent, CombatantInstance? optionalPrimary, SkillActionInstanceInfo? optionalContext)
    {
        if (m_trigger?.ShouldActivate(talent.Participant) != true)
            return false;

        ChooseTargets(talent, optionalPrimary);
        var acted = false;
        foreach (var action in m_actions)
            action.Init(talent);
        foreach (var action in m_actions)
        {
            if (!action.CheckShouldExecute(talent))
                continue;
            action.Execute(talent);
            talent.ActionActivated(action);
            acted = true;
        }
        foreach (var action in m_actions)
            action.CleanUp(talent);

        if (acted)
            talent.LogUse();
        return acted;
    }

    public override IEnumerable<int> GetAffectedAugments() => m_actions.OfType<IHasAugmentTID>().Select(action => action.AugmentTID);

    private void ChooseTargets(TalentInstance talent, CombatantInstance? optionalPrimary)
    {
        var session = talent.Owner.GameSession;
        var targets = talent.TargetData!;
        var isOverridden = optionalPrimary is not null && m_trigger!.OverrideTargetWithOptional;
        if (isOverridden || m_primaryTargetRuleTID == 0)
            targets.SetTarget(optionalPrimary ?? talent.Owner);
        else
            Evaluate(m_primaryTargetRuleTID, primary: true);
        if (!isOverridden && (m_primaryTargetRuleTID != 0 || m_secondaryTargetRuleTID != 0))
            Evaluate(m_secondaryTargetRuleTID, primary: false);

        void Evaluate(int ruleTID, bool primary) => TargetingUtils.EvaluateTargetRule(
            talent.Template, session.Loader.LoadAsset<TargetingRule>(ruleTID), talent.Combat, targets, primary);
    }
}
