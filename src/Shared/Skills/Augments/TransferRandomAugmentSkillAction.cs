namespace MORV.Shared;

/// <summary>
/// Moves augments of a type one at a time. Both the target and its augment are chosen randomly each time. A count is required here, because
/// -1 moves none.
/// </summary>
public sealed class TransferRandomAugmentSkillAction : TransferAugmentSkillAction
{
    protected override void Transfer(SkillActionInstanceInfo context, List<CombatantInstance> sources,
        List<CombatantInstance> recipients, int count)
    {
        sources.Shuffle(context.Combat.RNG.SystemRNG);
        for (var moved = 0; moved < count; moved++)
        {
            while (!sources[0].MoveRandomAugmentsCount(AugmentTypeDescriptorTID, 1, recipients, Removals(context)))
            {
                sources.RemoveAt(0);
                if (sources.Count == 0)
                    return;
            }
            sources.Shuffle(context.Combat.RNG.SystemRNG);
        }
    }
}
