namespace MORV.Client;

/// <summary>One side of <see cref="AuthenticationConflictUI"/>: the progress of one saved game.</summary>
public sealed class SaveDataDisplay : Component
{
    private const string AMOUNT = "AMT", UNKNOWN = "–";

    [FromLayout] private readonly LocalizationText m_heading = null!;

    /// <summary>Explains what happens if the player selects this side.</summary>
    [FromLayout] private readonly LocalizationText m_note = null!;

    [FromLayout] private readonly Label m_headingText = null!;
    [FromLayout] private readonly Label m_noteText = null!;
    [FromLayout] private readonly Label m_playerLevelText = null!;
    [FromLayout] private readonly Label m_gemCountText = null!;

    /// <summary>Shows the progress. Unknown values are shown as a dash.</summary>
    public void Initialize(ConflictData conflictData)
    {
        m_headingText.SetText(m_heading);
        m_noteText.SetText(m_note);

        // The screen is reused, and may still show the values of an earlier conflict.
        m_playerLevelText.SetMadlibArgs(AMOUNT, UNKNOWN);
        m_gemCountText.SetMadlibArgs(AMOUNT, UNKNOWN);
        if (Find<UserSaveData>(conflictData) is not { } user || Find<CurrenciesSaveDataContainer>(conflictData) is not { } currencies)
            return;

        m_playerLevelText.SetMadlibArgs(AMOUNT, user.DisplayedPlayerProgression.LevelDisplay);
        if (currencies.GetCurrencySaveData(AccountingHelpers.GEMS_CURRENCY) is { } gems)
            m_gemCountText.SetMadlibArgs(AMOUNT, () => gems.Balance.ToString("N0", Locale.Instance.NumberFormat));
    }

    private static T? Find<T>(ConflictData conflictData) where T : CGSSaveData, new() =>
        conflictData.GetSaveDataObject<T>(new T().PersistObjectName, PlayerDataConsts.SERVICE_OBJECT_CONTEXT_ID);
}
