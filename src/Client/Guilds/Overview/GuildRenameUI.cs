namespace MORV.Client;

/// <summary>The dialog in which the guild's master renames the guild, for a price.</summary>
public sealed class GuildRenameUI : Component
{
    [FromLayout] private readonly TextField m_inputField = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_buttonGroup = null!;

    /// <summary>Whether a name is being sent. A second click must not be charged again.</summary>
    private bool m_isSubmitting;

    static GuildRenameUI() => AppStatics.OnReset(() => OnGuildNameChanged = null);

    public static event Action? OnGuildNameChanged;

    public string GuildName => m_inputField.Text ?? "";

    private static CurrencyAmount? Price => Session.GuildSettings.RenameGuildCost;

    private bool CanSubmit => !m_isSubmitting && GuildName.Length > 0 && Price?.CanSpendAmount(Session) != false;

    public static GuildRenameUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuildRenameUI>(MORVUISettings.Instance.GuildRenameUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        m_isSubmitting = false;
        m_inputField.SetSilently("");
        m_buttonGroup.Initialize(interactable: OnChangeNameClicked, nonInteractable: OnChangeNameRefused);
        RefreshButton();
        Ui.Focus = m_inputField.Owner;
    }

    [FromLayout]
    public void OnNameInputFieldChanged() => RefreshButton();

    public void OnChangeNameClicked()
    {
        if (!CanSubmit || MORVGuildManager.Instance.LocalGuildInfo is null)
            return;
        m_isSubmitting = true;
        RefreshButton();
        MORVGuildManager.Instance.RenameGuild(GuildName, (answer, status) =>
        {
            var isRenamed = status == PlayerDataResponseStatus.None && answer?.UpdatedGuildInfo is not null;
            if (isRenamed)
                OnGuildNameChanged?.Invoke();

            // The name may have been changed and paid for although there was no answer.
            if (status == PlayerDataResponseStatus.ServerResponseNull)
                ServiceManager.ShowErrorMessage(status, nameof(MORVGuildManager.RenameGuild), PlayerDataManager.Instance.ForcePlayerDataReload);
            if (!IsLive)
                return;
            m_isSubmitting = false;
            RefreshButton();
            if (isRenamed)
                UIManager.CloseUI(this);
            else if (answer?.GuildError is { } error && Session.GuildSettings.GetErrorMessage(error.ErrorCode) is { } reason)
                MessageBox.OK(reason);
        });
    }

    [FromLayout]
    public void OnCancelClicked() => UIManager.CloseUI(this);

    private void RefreshButton()
    {
        m_buttonGroup.Initialize(Price, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
        m_buttonGroup.SetInteractable(CanSubmit);
    }

    private void OnChangeNameRefused()
    {
        if (!m_isSubmitting && Price is { } price && !price.CanSpendAmount(Session))
            NotEnoughCurrencyUI.OpenUI(price);
    }
}
