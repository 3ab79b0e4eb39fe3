namespace MORV.Client;

/// <summary>Asks before something is unlocked, and shows each cost against what the player has.</summary>
public sealed class UnlockConfirmationUI : Component
{
    [TemplateIDField] private readonly int m_costTID;
    private readonly Label m_title = null!, m_body = null!;
    private readonly EntryListElement m_costs = null!;

    private Action? m_onConfirmed, m_onCancelled;

    /// <param name="question">Its first line is the title. It may name <c>$ItemName$</c>.</param>
    public static UnlockConfirmationUI? OpenUI(
        IEnumerable<CurrencyAmount> costs, LocalizationText question, LocalizationText? itemName, Action? onConfirmed,
        Action? onCancelled = null)
    {
        if (UIManager.OpenTracked<UnlockConfirmationUI>(MORVUISettings.Instance.m_unlockConfirmationMessageBoxUITID) is not { } box)
            return null;

        var lines = question.GetStringWithFormat(MadlibBlock.With("ItemName", itemName)).Split('\n', 2);
        (box.m_title.Text, box.m_body.Text, box.m_onConfirmed, box.m_onCancelled) = (lines[0], lines[^1], onConfirmed, onCancelled);
        box.m_costs.ClearEntries();
        foreach (var cost in costs)
            box.m_costs.AddEntry<CurrencyBalanceVisual>(box.m_costTID)?.Initialize(cost, showAmtOnly: false);
        return box;
    }

    private void OnConfirmClicked() => Close(m_onConfirmed);

    private void OnCancelClicked() => Close(m_onCancelled);

    private void Close(Action? answer)
    {
        (m_onConfirmed, m_onCancelled) = (null, null);
        answer?.Invoke();
        UIManager.CloseUI(this);
    }
}
