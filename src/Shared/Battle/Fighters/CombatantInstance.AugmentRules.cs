namespace MORV.Shared;

// Whether an augment can be applied, how it replaces others of its kind, and how its charges are used up.
public sealed partial class CombatantInstance
{
    /// <summary>Whether the fighter is immune to an augment. If so, a text over the fighter says it.</summary>
    public bool CheckAugmentImmunity(AugmentTemplate template)
    {
        if (!m_immunities.Contains(template.TID) && !Overlap(template.Descriptors, m_immunities))
            return false;
        Visual?.FloatText(Settings.m_immuneText);
        Combat?.Log?.Invoke($"{template.DebugName}: not applied to {DebugName} due to immunity");
        return true;
    }

    public void ProcessAndApplyAugment(AugmentInstance augment)
    {
        // Apply the new augment before the one that it replaces is undone.
        augment.ExecuteOnApplyActions();
        Combat?.Log?.Invoke($"{augment.Template.DebugName}: augment applied to {DebugName}");
        if (Visual is not null)
        {
            Visual.OnAugmentApplied(augment);
            augment.EmitAppliedFloatText(this);
        }
        CheckAugmentStackRule(augment);
        Augments.Add(augment);
        Combat?.ActivateTriggers<AugmentApplyTrigger>(this, augment);
        Combat?.ActivateTriggers<AugmentLifetimeTrigger>(this, augment);
        CheckForAugmentApplicationDischarge(augment.Template);
    }

    public void CheckAugmentStackRule(AugmentInstance arriving)
    {
        if (arriving.StackRule == AugmentTemplate.StackRuleType.Stack)
            return;

        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var present in augments)
        {
            if (present.AugmentTID != arriving.AugmentTID)
                continue;

            var left = present.RemainingDuration;
            var takesOver = arriving.StackRule switch
            {
                AugmentTemplate.StackRuleType.ChangeDurationMin => left < arriving.RemainingDuration,
                AugmentTemplate.StackRuleType.ChangeDurationMax => left > arriving.RemainingDuration,
                _ => false,
            };
            if (left > 0 && takesOver)
                arriving.OverrideRemainingDuration(left);
            RemoveAugment(present, playRemoveSequence: false, null);
        }
    }

    public void CheckForAugmentApplicationDischarge(AugmentTemplate applied) =>
        DischargeTogether(applied, static (augment, applied) =>
            Overlap(augment.DischargeOnAugmentAppliedDescriptors, applied.Descriptors));

    /// <summary>Prevents an augment if the fighter is immune to it or blocks it. Blocking it can use up charges of other augments.</summary>
    private bool TryPrevent(AugmentTemplate template)
    {
        if (CheckAugmentImmunity(template))
            return true;
        if (!Overlap(template.Descriptors, m_blockedDescriptors))
            return false;

        CheckForAugmentApplicationDischarge(template);
        var isBuff = template.Descriptors.Contains(Settings.m_buffDescriptorTID);
        Visual?.FloatText(isBuff ? Settings.m_augmentBuffBlockedText : Settings.m_augmentDebuffBlockedText);
        Combat?.Log?.Invoke($"{template.DebugName}: beneficial augments are blocked for {DebugName}");
        return true;
    }

    /// <summary>Takes a charge from each matching augment in turn. One that has none left ends before the next is looked at.</summary>
    private void DischargeAugments<T>(T argument, Func<AugmentTemplate, T, bool> test)
    {
        if (Count(argument, test) == 0)
            return;
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in augments)
        {
            if (test(augment.Template, argument))
                Discharge(augment, null);
        }
    }

    /// <summary>Takes a charge from all matching augments, before any of them ends.</summary>
    private void DischargeTogether<T>(T argument, Func<AugmentTemplate, T, bool> test)
    {
        if (Count(argument, test) == 0)
            return;
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in augments)
        {
            if (test(augment.Template, argument))
                augment.Discharge();
        }
        foreach (var augment in augments)
        {
            if (test(augment.Template, argument))
                RemoveIfSpent(augment, null);
        }
    }

    private void Discharge(AugmentInstance augment, RemovedAugmentRecord? record)
    {
        augment.Discharge();
        RemoveIfSpent(augment, record);
    }

    private void RemoveIfSpent(AugmentInstance augment, RemovedAugmentRecord? record)
    {
        if (augment.RemainingDuration < 1)
            RemoveAugment(augment, playRemoveSequence: true, record);
    }
}
