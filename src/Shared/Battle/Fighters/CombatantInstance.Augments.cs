namespace MORV.Shared;

// The lasting effects on a fighter. An augment is "of a type" if its template has that descriptor.
public sealed partial class CombatantInstance
{
    private const int ALL = int.MaxValue;

    private readonly List<int> m_immunities = [];
    private readonly List<int> m_blockedDescriptors = [];

    /// <summary>The augments in the order in which they were applied.</summary>
    public List<AugmentInstance> Augments { get; } = [];

    public bool ApplyAugment(
        CombatantInstance? caster, AugmentTemplate? template, int turns, DieRollOutcomeSet? rollOutcomes = null,
        SkillInstanceEventData? skillInstanceData = null, bool forceApply = false)
    {
        if (template is null || Combat is null || (!forceApply && TryPrevent(template)))
            return false;

        var participant = Combat.AugmentParticipants.CreateAugmentEventParticipant(caster, this);
        if (skillInstanceData is not null)
            participant.AddData(skillInstanceData);
        // The dice are rolled again for the next skill, so the augment can use their result only while it is being applied.
        using var roll = new EventDataScope(participant, rollOutcomes);
        ProcessAndApplyAugment(new AugmentInstance(Combat, participant, template, turns));
        return true;
    }

    public void CopyAugment(AugmentInstance augment)
    {
        if (!TryPrevent(augment.Template))
            ProcessAndApplyAugment(new AugmentInstance(augment, this));
    }

    /// <summary>Makes the fighter immune, and removes its matching augments. Reference-counted, like a blocked descriptor.</summary>
    /// <param name="id">A descriptor, or the id of an augment template.</param>
    public void ApplyAugmentImmunity(int id)
    {
        if (id == 0)
            return;

        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        augments.Items.Reverse();
        foreach (var augment in augments)
        {
            if (augment.AugmentTID == id || IsOfType(augment, id))
                RemoveAugment(augment, playRemoveSequence: false, null);
        }
        m_immunities.Add(id);
    }

    public void RemoveAugmentImmunity(int id) => m_immunities.Remove(id);

    /// <summary>Blocks augments with a descriptor. Reference-counted: everyone who blocks it must unblock it again.</summary>
    public void SetAugmentDescriptorBlocked(int descriptorTID, bool blocked)
    {
        if (blocked)
            m_blockedDescriptors.Add(descriptorTID);
        else
            m_blockedDescriptors.Remove(descriptorTID);
    }

    [PublicAPI]
    public bool IsAugmentDescriptorBlocked(int descriptorTID) => m_blockedDescriptors.Contains(descriptorTID);

    /// <param name="playRemoveSequence">Whether the augment's on-remove actions run and runes are notified.</param>
    public bool RemoveAugment(AugmentInstance? augment, bool playRemoveSequence, RemovedAugmentRecord? record)
    {
        // An augment can be removed by its own actions. It must be undone only once.
        if (augment is null || !Augments.Contains(augment) || augment.IsLeaving)
            return false;

        augment.IsLeaving = true;
        augment.InvertOnApplyActions();
        if (playRemoveSequence)
            augment.ExecuteOnRemoveActions();
        Combat?.InvertRuneTrigger<AugmentLifetimeTrigger>(augment);
        if (playRemoveSequence)
            Combat?.ActivateRuneTrigger<AugmentEndTrigger>(augment, null);
        Visual?.OnAugmentRemoved(augment);
        Augments.Remove(augment);
        Combat?.AugmentParticipants.OnAugmentEnded(augment);
        record?.AddRecordForAugment(augment);
        return true;
    }

    [PublicAPI]
    public bool RemoveAllAugments(int descriptorTID, bool playRemoveSequence, RemovedAugmentRecord? record) =>
        RemoveAugmentCount(descriptorTID, ALL, playRemoveSequence, record);

    public bool RemoveAugmentCount(int descriptorTID, int count, bool playRemoveSequence, RemovedAugmentRecord? record)
    {
        var any = false;
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in FirstOfType(augments.AsSpan(), descriptorTID, count))
            any |= RemoveAugment(augment, playRemoveSequence, record);
        return any;
    }

    public void ChangeAugmentDuration(AugmentInstance augment, int change, RemovedAugmentRecord? record)
    {
        augment.UpdateDuration(change);
        RemoveIfSpent(augment, record);
    }

    [PublicAPI]
    public void ChangeAllAugmentDurations(int descriptorTID, int change, RemovedAugmentRecord? record) =>
        ChangeAugmentDurationsCount(descriptorTID, ALL, change, record);

    public void ChangeAugmentDurationsCount(int descriptorTID, int count, int change, RemovedAugmentRecord? record)
    {
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in FirstOfType(augments.AsSpan(), descriptorTID, count))
            ChangeAugmentDuration(augment, change, record);
    }

    [PublicAPI]
    public void ExecuteAllAugments(int descriptorTID, RemovedAugmentRecord? record) => ExecuteAugmentsCount(descriptorTID, ALL, record);

    /// <summary>Lets augments act ahead of time, which costs each of them one turn.</summary>
    public void ExecuteAugmentsCount(int descriptorTID, int count, RemovedAugmentRecord? record)
    {
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in FirstOfType(augments.AsSpan(), descriptorTID, count))
        {
            augment.ExecuteOnExecuteActions(true);
            Combat?.ActivateTriggers<AugmentExecuteTrigger>(Combat.ActiveCombatant, augment);
            Discharge(augment, record);
        }
    }

    [PublicAPI]
    public bool MoveAllAugments(int descriptorTID, List<CombatantInstance> recipients, RemovedAugmentRecord? record) =>
        MoveAugmentsCount(descriptorTID, ALL, recipients, record);

    public bool MoveAugmentsCount(int descriptorTID, int count, List<CombatantInstance> recipients, RemovedAugmentRecord? record)
    {
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        return Move(FirstOfType(augments.AsSpan(), descriptorTID, count), recipients, record);
    }

    public bool MoveRandomAugmentsCount(int descriptorTID, int count, List<CombatantInstance> recipients, RemovedAugmentRecord? record)
    {
        if (count < 1 || Combat is null)
            return false;
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        augments.Items.Shuffle(Combat.RNG.SystemRNG);
        return Move(FirstOfType(augments.AsSpan(), descriptorTID, count), recipients, record);
    }

    [PublicAPI]
    public void CopyAllAugments(int descriptorTID, List<CombatantInstance> recipients) =>
        CopyAugmentsCount(descriptorTID, ALL, recipients);

    public void CopyAugmentsCount(int descriptorTID, int count, List<CombatantInstance> recipients)
    {
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in FirstOfType(augments.AsSpan(), descriptorTID, count))
            CopyTo(recipients, augment);
    }

    public void CheckForAugmentDischargeOnCounter() => DischargeTogether(this, static (augment, _) => augment.DischargeOnCounter);

    public bool HasAugmentOfType(int descriptorTID) => FindAugmentOfType(descriptorTID) is not null;

    public int CountAugmentsOfType(int descriptorTID) =>
        Count(descriptorTID, static (augment, id) => augment.Descriptors.Contains(id));

    public bool HasAugment(int augmentTID) => Count(augmentTID, static (augment, id) => augment.TID == id) > 0;

    public bool HasDamageReceivedPostSkillAugment() =>
        Count(this, static (augment, _) => augment.HasDamageReceivedPostSkillActions()) > 0;

    public bool HasOnDamageOrDeathActions() => Count(this, static (augment, _) => augment.HasOnDamageOrDeathActions()) > 0;

    /// <summary>Removes augments without running their on-remove actions or recording the removal.</summary>
    [PublicAPI]
    public void RemoveAllAugmentsByTID(int augmentTID)
    {
        foreach (var augment in Augments.FindAll(augment => augment.AugmentTID == augmentTID))
            RemoveAugment(augment, playRemoveSequence: false, null);
    }

    private static bool IsOfType(AugmentInstance augment, int descriptorTID) => augment.Template.Descriptors.Contains(descriptorTID);

    // PERF: a foreach over an interface would allocate.
    private static bool Overlap(IReadOnlyList<int> these, IReadOnlyList<int> those)
    {
        for (var i = 0; i < these.Count; i++)
        {
            if (these[i] != 0 && those.Contains(these[i]))
                return true;
        }
        return false;
    }

    /// <summary>Moves the matching augments to the front of the copy and returns that part of it.</summary>
    private static Span<AugmentInstance> FirstOfType(Span<AugmentInstance> copy, int descriptorTID, int count)
    {
        var found = 0;
        foreach (var augment in copy)
        {
            if (found < count && IsOfType(augment, descriptorTID))
                copy[found++] = augment;
        }
        return copy[..found];
    }

    private static void CopyTo(List<CombatantInstance> recipients, AugmentInstance augment)
    {
        using var all = PooledList<CombatantInstance>.CopyOf(recipients);
        foreach (var recipient in all)
            recipient.CopyAugment(augment);
    }

    private bool Move(ReadOnlySpan<AugmentInstance> augments, List<CombatantInstance> recipients, RemovedAugmentRecord? record)
    {
        foreach (var augment in augments)
        {
            CopyTo(recipients, augment);
            RemoveAugment(augment, playRemoveSequence: false, record);
        }
        return augments.Length > 0;
    }

    private AugmentInstance? FindAugmentOfType(int descriptorTID)
    {
        foreach (var augment in Augments)
        {
            if (IsOfType(augment, descriptorTID))
                return augment;
        }
        return null;
    }

    // PERF: the test gets its data as an argument, so that no closure is allocated during a turn.
    private int Count<T>(T argument, Func<AugmentTemplate, T, bool> test)
    {
        var count = 0;
        foreach (var augment in Augments)
        {
            if (test(augment.Template, argument))
                count++;
        }
        return count;
    }
}
