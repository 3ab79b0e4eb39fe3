namespace MORV.Client;

/// <summary>Asks before something is unlocked, and shows each cost against what the player has.</summary>
public sealed class UnlockConfirmationUI : MessageBox
{
    [TemplateIDField] private readonly int m_costTID;
    private readonly EntryListElement m_costs = null!;

    /// <param name="question">Its first line is the title. It may name <c>$ItemName$</c>.</param>
    public static UnlockConfirmationUI? OpenUI(
        IEnumerable<CurrencyAmount> costs, LocalizationText question, LocalizationText? itemName, Action? onConfirmed,
        Action? onCancelled = null)
    {
        if (UIManager.OpenTracked<UnlockConfirmationUI>(MORVUISettings.Instance.m_unlockConfirmationMessageBoxUITID) is not { } box)
            return null;

        box.Initialize(
            question, MadlibBlock.With("ItemName", itemName), "star", [new(box.OkText, onConfirmed), new(box.CancelText, onCancelled)]);
        box.m_costs.ClearEntries();
        foreach (var cost in costs)
            box.m_costs.AddEntry<CurrencyBalanceVisual>(box.m_costTID)?.Initialize(cost, showAmtOnly: false);
        return box;
    }
}
