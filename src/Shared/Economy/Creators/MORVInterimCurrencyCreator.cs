using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of what only looks like a currency: stash experience, and the place-holders for shards in costs.</summary>
public sealed class MORVInterimCurrencyCreator : MORVCurrencyCreator
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVInterimCurrencyCreator));

    public override TenderType TenderType => TenderType.Interim;

    public override void Grant(GrantContext work, int amount)
    {
        if (ProductID != AccountingHelpers.STASH_XP_CURRENCY)
        {
            sm_log.Error($"{work.Source} grants the place-holder {ProductID}, which should have been replaced");
            return;
        }

        // It is only noted: the board's calls add it to the stash, since a full one changes the turn.
        var board = work.Changes.Answer.BoardMods ??= new();
        board.ActualTotalStashXPChange = int.CreateSaturating((long)board.ActualTotalStashXPChange + amount);
        board.VisualizeTotalStashXPChange = int.CreateSaturating((long)board.VisualizeTotalStashXPChange + amount);
    }
}
