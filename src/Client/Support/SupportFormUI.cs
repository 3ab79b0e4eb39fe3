namespace MORV.Client;

/// <summary>A sheet on which the player asks for help.</summary>
public sealed class SupportFormUI : Component
{
    /// <summary>It may be needed before any settings are read.</summary>
    private const string LAYOUT = "screens/Support/SupportFormUI";

    private readonly TextField m_text = null!;
    private readonly CoreButton m_send = null!;
    private readonly Label m_hint = null!;

    private Func<string, string?>? m_save;
    private Action<bool>? m_onClose;

    /// <param name="save">Gets what the player has written, and gives the file in which it lies now; null: it couldn't be kept.</param>
    /// <param name="onClose">Called once, however it closes.</param>
    public static SupportFormUI? OpenUI(Func<string, string?> save, Action<bool>? onClose)
    {
        var screen = UIManager.Instance.OpenUI<SupportFormUI>(AssetFactory.Instance.FindID(LAYOUT));
        screen?.Initialize(save, onClose);
        return screen;
    }

    protected override void OnDeactivated()
    {
        var onClose = m_onClose;
        (m_save, m_onClose) = (null, null);
        onClose?.Invoke(true);
    }

    private void Initialize(Func<string, string?> save, Action<bool>? onClose)
    {
        (m_save, m_onClose) = (save, onClose);
        m_text.SetSilently("");
        Refresh();
        Ui.Focus = m_text.Owner;
    }

    private void Refresh()
    {
        var isEmpty = string.IsNullOrWhiteSpace(m_text.Text);
        m_hint.Owner.IsActive = m_text.Text.Length == 0;
        m_send.IsInteractable = !isEmpty;
    }

    private void OnSendClicked()
    {
        if (m_save?.Invoke(m_text.Text.Trim()) is not { } file)
        {
            MessageBox.OK("SUPPORT_NOT_SAVED");
            return;
        }

        // Whoever waits for this screen may load the game anew, which would take the box away unread.
        MessageBox.OK("SUPPORT_SAVED", OnClose, MadlibBlock.With("TEXT", new Verbatim(file)), icon: "check")?.OutlastsReload = true;
    }

    private void OnClose() => UIManager.CloseUI(this);
}
