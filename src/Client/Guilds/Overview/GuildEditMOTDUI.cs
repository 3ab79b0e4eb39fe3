using Platform.Guilds;

namespace MORV.Client;

/// <summary>The dialog in which officers write the guild's message of the day.</summary>
public sealed class GuildEditMOTDUI : Component
{
    [FromLayout] private readonly CoreButton m_confirmButton = null!, m_confirmButtonDisabled = null!;
    [FromLayout] private readonly TextField m_motdInputField = null!;

    /// <summary>Whether the text is being sent. A second click must not cause an error message.</summary>
    private bool m_isSubmitting;

    static GuildEditMOTDUI() => AppStatics.OnReset(() => OnMOTDChanged = null);

    public static event Action? OnMOTDChanged;

    private string Text => m_motdInputField.Text ?? "";

    public static GuildEditMOTDUI? OpenUI()
    {
        if (!GameManager.HasInstance || GameManager.ShuttingDown)
            return null;
        var screen = UIManager.OpenTracked<GuildEditMOTDUI>(MORVUISettings.Instance.GuildEditMOTDUITID);
        screen?.Initialize();
        return screen;
    }

    /// <summary>Fills in the current message.</summary>
    public void Initialize()
    {
        m_isSubmitting = false;
        m_motdInputField.MaxLength = Session.GuildSettings.MaxMOTDLength;
        m_motdInputField.SetSilently(MORVGuildManager.Instance.MessageOfTheDay);
        RefreshButtons();
        Ui.Focus = m_motdInputField.Owner;
    }

    [FromLayout]
    public void OnMOTDTextInputFieldEdited() => RefreshButtons();

    [FromLayout]
    public void OnClickConfirmButton()
    {
        if (m_isSubmitting || Text.Length == 0 || MORVGuildManager.Instance.LocalGuildID is not { } guildID)
            return;

        // Nothing has been changed, so don't send it: a translated message would otherwise be stored in one language for good.
        if (Text == MORVGuildManager.Instance.MessageOfTheDay)
        {
            UIManager.CloseUI(this);
            return;
        }
        m_isSubmitting = MORVGuildManager.Instance.EditGuild(guildID, OnAnswer, motD: Text);
        if (!m_isSubmitting)
            MessageBox.OK(Session.GuildSettings.FailedToSetMOTDText);

        void OnAnswer(GuildErrorCode errorCode, GuildInfo? guild)
        {
            m_isSubmitting = false;
            if (guild is not null)
                MORVGuildManager.Instance.SetLocalGuildInfo(guild);
            if (errorCode == GuildErrorCode.None)
                OnMOTDChanged?.Invoke();
            if (!IsLive)
                return;
            if (errorCode == GuildErrorCode.None)
                UIManager.CloseUI(this);
            else
                MessageBox.OK(errorCode == GuildErrorCode.InvalidGuildMotD
                    ? Session.GuildSettings.InvalidMOTDTextToSetText
                    : Session.GuildSettings.FailedToSetMOTDText);
        }
    }

    [FromLayout]
    public void OnCancelButtonClicked() => UIManager.CloseUI(this);

    private void RefreshButtons()
    {
        m_confirmButton.Owner.IsActive = Text.Length > 0;
        m_confirmButtonDisabled.Owner.IsActive = Text.Length == 0;
    }
}
