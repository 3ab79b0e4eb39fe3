namespace MORV.Shared;

/// <summary>A rune that is active in a battle.</summary>
public class RuneInstance(RuneTemplate template, CombatInstance combat, CombatTeamID team = CombatTeamID.Invalid)
{
    /// <summary>Uses of the rune that may have to be undone, each with the augment during which it lasts.</summary>
    private readonly List<(SkillSequenceStepPlayer Player, AugmentInstance? Augment)> m_lasting = [];

    // PERF: reused for every use that isn't kept. This is safe because a rune never triggers itself.
    private readonly EventParticipant m_participant = new();
    private readonly CombatTargetData m_targets = new();

    public RuneTemplate Template { get; } = template;
    public CombatInstance Combat { get; } = combat;
    public CombatTeamID TeamID { get; } = team;
    public RuneSkillInstance Skill { get; } = new(template.LoadSkill(combat)!, combat);

    private bool Lasts => Template.m_runeTrigger is AugmentLifetimeTrigger || this is CombatantRuneInstance;

    /// <summary>Creates the participant for a trigger that concerns one fighter and no skill.</summary>
    public static EventParticipant CreateParticipant(GameSession session, CombatantInstance fighter, EventData? additionalData = null)
    {
        var participant = new EventParticipant(session, new CombatTargetData(fighter), new SkillDamageRecord());
        if (additionalData is not null)
            participant.AddData(additionalData);
        return participant;
    }

    /// <returns>Whether the rune acted.</returns>
    public bool Execute(EventParticipant participant, CombatantInstance? optionalPrimary)
    {
        if (!Template.m_runeTrigger!.ShouldActivate(participant) || !ConcernsItsTeam(participant, optionalPrimary))
            return false;

        var player = CreateRunePlayer(participant, optionalPrimary);
        player.ExecuteToEnd();
        if (Lasts)
            m_lasting.Add((player, GetAugment(participant)));
        else
            player.Cleanup();
        NotifyRuneActivated();
        return true;
    }

    /// <summary>Undoes what the rune did for the participant's augment, or everything it did if there is no augment.</summary>
    public void Invert(EventParticipant participant)
    {
        var augment = GetAugment(participant);
        for (var i = m_lasting.Count - 1; i >= 0; i = Math.Min(i, m_lasting.Count) - 1)
        {
            var (player, belongsTo) = m_lasting[i];
            if (augment is not null && belongsTo != augment)
                continue;
            m_lasting.RemoveAt(i);
            player.Invert();
            player.Cleanup();
        }
    }

    /// <summary>Creates the player of the rune's skill. It shares the event's hit, so that the rune can change it, but has its own targets.</summary>
    public SkillSequenceStepPlayer CreateRunePlayer(EventParticipant eventData, CombatantInstance? optionalPrimary)
    {
        var (participant, targets) = Lasts ? (new EventParticipant(), new CombatTargetData()) : (m_participant, m_targets);
        participant.CopyFrom(eventData);
        targets.CopyFrom(eventData.GetDataByType<CombatTargetData>());
        participant.RemoveDataByType<DieRollOutcomeSet>();
        participant.RemoveDataByType<CombatTargetData>();
        participant.AddData(targets);

        if (Skill.Template.GetPrimaryTargetRule(Combat.GameSession) is not null)
            Skill.BuildTargetData(targets, true, Combat.GameSession);
        if (optionalPrimary is not null)
        {
            targets.ClearPrimaryTargets();
            targets.AddPrimary(optionalPrimary);
        }
        return CombatHelpers.CreatePlayer(Skill, participant);
    }

    public virtual void NotifyRuneActivated() => Combat.NotifyRuneActivated(this);

    private static AugmentInstance? GetAugment(EventParticipant participant) =>
        participant.GetDataByType<AugmentInstanceEventData>()?.Augment;

    private bool ConcernsItsTeam(EventParticipant participant, CombatantInstance? optionalPrimary)
    {
        if (TeamID is CombatTeamID.Invalid or CombatTeamID.All)
            return true;
        var concerned = optionalPrimary ?? (Template.m_runeTrigger is AugmentRuneTrigger
            ? GetAugment(participant)?.TargetCombatant
            : participant.GetDataByType<CombatTargetData>()?.Caster);
        return concerned?.CurrentTeam == TeamID;
    }
}

/// <summary>The skill that a rune plays.</summary>
public sealed class RuneSkillInstance(SkillTemplate template, CombatInstance combat) : SkillInstance(template, null)
{
    public override CombatInstance Combat { get; } = combat;
}
