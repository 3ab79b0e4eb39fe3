namespace MORV.Client;

/// <summary>A ruled sheet on which the player asks for help. Words that don't fit on a line go on to the next.</summary>
public sealed class SupportFormUI : Component
{
    /// <summary>It may be needed before any settings are read.</summary>
    private const string LAYOUT = "screens/Support/SupportFormUI";

    /// <summary>Letters that fit on a line.</summary>
    private readonly int m_lineLength = 58;

    private readonly List<TextField> m_lines = [];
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

    protected override void OnCreated()
    {
        foreach (var (index, line) in m_lines.Index())
        {
            line.Changed += _ => OnChanged(index);
            line.Submitted += _ => GoTo(index + 1);
        }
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
        m_lines.ForEach(line => line.SetSilently(""));
        Refresh();
        Ui.Focus = m_lines[0].Owner;
    }

    private void Refresh()
    {
        var isEmpty = m_lines.TrueForAll(line => string.IsNullOrWhiteSpace(line.Text));
        m_hint.Owner.IsActive = isEmpty;
        m_send.IsInteractable = !isEmpty;
    }

    private void OnChanged(int index)
    {
        var (line, text) = (m_lines[index], m_lines[index].Text);
        if (text.Length > m_lineLength)
        {
            var end = text.LastIndexOf(' ', m_lineLength) is > 0 and var space ? space : m_lineLength;
            var isWriting = Ui.Focus == line.Owner && line.Caret > end;
            line.SetSilently(text[..end]);
            if (index + 1 < m_lines.Count)
                CarryOver(text[end..].TrimStart(), index + 1, isWriting);
        }
        Refresh();
    }

    private void CarryOver(string words, int index, bool isWriting)
    {
        var next = m_lines[index];
        next.Text = next.Text.Length > 0 ? $"{words} {next.Text}" : words;
        if (!isWriting)
            return;
        GoTo(index);
        next.Caret = words.Length;
    }

    /// <summary>A field that was left with Enter gives the keys away after this frame's events.</summary>
    private void GoTo(int index)
    {
        if (index < m_lines.Count)
            Ui.Focus = m_lines[index].Owner;
    }

    private void OnSendClicked()
    {
        var text = string.Join('\n', m_lines.Select(line => line.Text)).Trim();
        if (m_save?.Invoke(text) is not { } file)
        {
            MessageBox.OK("SUPPORT_NOT_SAVED");
            return;
        }
        UIManager.CloseUI(this);
        MessageBox.OK("SUPPORT_SAVED", madlibs: MadlibBlock.With("TEXT", new Verbatim(file)), icon: "check");
    }

    private void OnClose() => UIManager.CloseUI(this);
}
