namespace MORV.Shared;

/// <summary>
/// Changes the duration of several augments, randomly chosen from all targets together. A count is required here, because -1 changes none.
/// </summary>
public sealed class ChangeRandomAugmentDurationSkillAction : ChangeAugmentDurationSkillAction
{
    protected override void Change(SkillActionInstanceInfo context, int count, int change)
    {
        using var pool = PooledList<AugmentInstance>.Rent();
        foreach (var target in Targets(context))
        {
            foreach (var augment in target.Augments)
            {
                if (augment.Template.HasDescriptor(AugmentTypeDescriptorTID))
                    pool.Items.Add(augment);
            }
        }

        pool.Items.Shuffle(context.Combat.RNG.SystemRNG);
        for (var i = 0; i < Math.Min(count, pool.Items.Count); i++)
        {
            var drawn = pool.Items[i];
            if (drawn.TargetCombatant is { } holder && holder.Augments.Contains(drawn))
                holder.ChangeAugmentDuration(drawn, change, Removals(context));
        }
    }
}
