namespace MORV.Client;

/// <summary>The form with which the player asks for help.</summary>
public sealed class SupportFormUI : Component
{
    /// <summary>A constant, because the form may be needed before any settings are loaded.</summary>
    private const string LAYOUT = "screens/Support/SupportFormUI";

    [FromLayout] private readonly TextField m_text = null!;
    [FromLayout] private readonly CoreButton m_send = null!;
    [FromLayout] private readonly Label m_hint = null!;

    private Func<string, string?>? m_save;
    private Action<bool>? m_onClose;

    /// <param name="save">Receives the player's text, and returns the file in which it was saved, or null if that failed.</param>
    /// <param name="onClose">Called once, however the form is closed.</param>
    public static SupportFormUI? OpenUI(Func<string, string?> save, Action<bool>? onClose)
    {
        var screen = UIManager.Instance.OpenUI<SupportFormUI>(AssetFactory.Instance.FindID(LAYOUT));
        screen?.Initialize(save, onClose);
        return screen;
    }

    protected override void OnDeactivated()
    {
        var onClose = m_onClose;
        m_save = null;
        m_onClose = null;
        onClose?.Invoke(true);
    }

    private void Initialize(Func<string, string?> save, Action<bool>? onClose)
    {
        m_save = save;
        m_onClose = onClose;
        m_text.SetSilently("");
        Refresh();
        Ui.Focus = m_text.Owner;
    }

    [FromLayout]
    private void Refresh()
    {
        var isEmpty = string.IsNullOrWhiteSpace(m_text.Text);
        m_hint.Owner.IsActive = m_text.Text.Length == 0;
        m_send.IsInteractable = !isEmpty;
    }

    [FromLayout]
    private void OnSendClicked()
    {
        if (m_save?.Invoke(m_text.Text.Trim()) is not { } file)
        {
            MessageBox.OK("SUPPORT_NOT_SAVED");
            return;
        }

        // The game may be reloaded when this screen closes, which would remove the message before it has been read.
        MessageBox.OK("SUPPORT_SAVED", OnClose, MadlibBlock.With("TEXT", new Verbatim(file)), icon: "check")?.OutlastsReload = true;
    }

    [FromLayout]
    private void OnClose() => UIManager.CloseUI(this);
}
