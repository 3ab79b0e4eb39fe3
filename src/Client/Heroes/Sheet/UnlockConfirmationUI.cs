namespace MORV.Client;

/// <summary>Asks for confirmation before something is unlocked, and shows what it costs.</summary>
public sealed class UnlockConfirmationUI : Component
{
    // The default texts. Both may contain $ItemName$.
    [FromLayout] private readonly LocalizationText m_titleText = "SHEET_UNLOCK_TITLE", m_bodyText = "SHEET_UNLOCK_BODY";

    [FromLayout] private readonly Label m_title = null!, m_body = null!, m_confirmCaption = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_cost = null!;
    [FromLayout] private readonly SceneObject m_additionalCostsAnchor = null!;
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_additionalCosts = [];

    private Action? m_onConfirmed, m_onCancelled;

    [PublicAPI]
    public static UnlockConfirmationUI? OpenUI(
        CurrencyAmount? cost, LocalizationText? itemName, Action? onConfirmed, Action? onCancelled = null)
    {
        var box = Open(MORVUISettings.Instance.UnlockConfirmationMessageBoxUITID);
        box?.Initialize(cost, itemName, onConfirmed, onCancelled);
        return box;
    }

    /// <summary>Uses the caller's texts. Where one is null, the default text is used with the caller's values.</summary>
    /// <param name="confirmCaption">The caption of the button that confirms.</param>
    public static UnlockConfirmationUI? OpenUI(
        CurrencyAmount? cost, LocalizationText? titleOverride, MadlibBlock? titleValues, LocalizationText? bodyOverride,
        MadlibBlock? bodyValues, Action? onConfirmed, Action? onCancelled = null, LocalizationText? confirmCaption = null)
    {
        var box = Open(MORVUISettings.Instance.UnlockConfirmationMessageBoxUITID);
        box?.Initialize(cost, titleOverride, titleValues, bodyOverride, bodyValues, onConfirmed, onCancelled);
        if (confirmCaption is not null)
            box?.m_confirmCaption.SetText(confirmCaption);
        return box;
    }

    /// <param name="costs">Three, the last of which is the main cost. If there are fewer, nothing opens.</param>
    public static UnlockConfirmationUI? OpenUIForPassivesUnlock(
        IReadOnlyList<CurrencyAmount> costs, LocalizationText? itemName, Action? onConfirmed, Action? onCancelled = null)
    {
        var box = costs.Count < 3 ? null : Open(MORVUISettings.Instance.UnlockPassivesConfirmationMessageBoxUITID);
        box?.InitializeForPassives(costs, itemName, onConfirmed, onCancelled);
        return box;
    }

    public void Initialize(CurrencyAmount? cost, LocalizationText? itemName, Action? onConfirmed, Action? onCancelled)
    {
        var values = MadlibBlock.With("ItemName", itemName);
        Initialize(cost, titleOverride: null, values, bodyOverride: null, values, onConfirmed, onCancelled);
    }

    public void Initialize(
        CurrencyAmount? cost, LocalizationText? titleOverride, MadlibBlock? titleValues, LocalizationText? bodyOverride,
        MadlibBlock? bodyValues, Action? onConfirmed, Action? onCancelled)
    {
        m_onConfirmed = onConfirmed;
        m_onCancelled = onCancelled;
        m_title.SetText(titleOverride ?? m_titleText, titleValues);
        m_body.SetText(bodyOverride ?? m_bodyText, bodyValues);
        m_confirmCaption.SetText("SHEET_UNLOCK");
        m_cost.Initialize(cost);
        m_additionalCostsAnchor.IsActive = false;
    }

    public void InitializeForPassives(
        IReadOnlyList<CurrencyAmount> costs, LocalizationText? itemName, Action? onConfirmed, Action? onCancelled)
    {
        Initialize(costs[2], itemName, onConfirmed, onCancelled);
        m_additionalCostsAnchor.IsActive = true;
        foreach (var (index, visual) in m_additionalCosts.Index())
            visual.Initialize(costs[index], showAmtOnly: false);
    }

    [FromLayout]
    public void OnConfirmClicked()
    {
        m_onConfirmed?.Invoke();
        Close();
    }

    [FromLayout]
    public void OnCancelClicked()
    {
        m_onCancelled?.Invoke();
        Close();
    }

    /// <summary>Closes the dialog without an answer.</summary>
    public void Close()
    {
        m_onConfirmed = null;
        m_onCancelled = null;
        UIManager.CloseUI(this);
    }

    private static UnlockConfirmationUI? Open(int screenTID) => UIManager.OpenTracked<UnlockConfirmationUI>(screenTID);
}
