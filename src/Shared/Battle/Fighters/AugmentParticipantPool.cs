namespace MORV.Shared;

/// <summary>PERF: pools the participants of augments. One whose augment has ended is reused from the next turn on.</summary>
internal sealed class AugmentParticipantPool(GameSession session)
{
    private readonly List<EventParticipant> m_ended = [];
    private readonly Stack<EventParticipant> m_idle = [];

    public EventParticipant CreateAugmentEventParticipant(CombatantInstance? caster, CombatantInstance holder)
    {
        if (!m_idle.TryPop(out var participant))
            participant = new EventParticipant(new CombatTargetData(), new SkillDamageRecord());

        var targets = participant.GetDataByType<CombatTargetData>()!;
        var record = participant.GetDataByType<SkillDamageRecord>()!;
        targets.Reset(caster);
        targets.AddPrimary(holder);
        record.Clear();
        participant.Reset(targets, session, record);
        return participant;
    }

    /// <summary>Queues the participant of an ended augment. It isn't reused in this turn, because the augment may still act.</summary>
    public void OnAugmentEnded(AugmentInstance augment) => m_ended.Add(augment.Participant);

    public void OnTurnEnded()
    {
        foreach (var participant in m_ended)
            m_idle.Push(participant);
        m_ended.Clear();
    }
}
