using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of things that only look like a currency: stash XP, and placeholders for shards in prices.</summary>
public sealed class MORVInterimCurrencyCreator : MORVCurrencyCreator
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVInterimCurrencyCreator));

    public override TenderType TenderType => TenderType.Interim;

    public override void Grant(GrantContext context, int amount)
    {
        if (ProductID != AccountingHelpers.STASH_XP_CURRENCY)
        {
            sm_log.Error($"{context.Source} grants the placeholder {ProductID}, which should have been replaced");
            return;
        }

        // This only records the amount. The board calls add it to the stash, because a full stash affects the turn.
        var board = context.Changes.Answer.BoardMods ??= new();
        board.ActualTotalStashXPChange = int.CreateSaturating((long)board.ActualTotalStashXPChange + amount);
        board.VisualizeTotalStashXPChange = int.CreateSaturating((long)board.VisualizeTotalStashXPChange + amount);
    }
}
