namespace MORV.Client;

/// <summary>Asks before something that can't be undone: the player has to type a word to agree.</summary>
public sealed class TypeToConfirmUI : Component
{
    public const string DEFAULT_KEYWORD = "KEYWORD";

    [FromLayout] private readonly Label m_captionText = null!, m_promptText = null!;
    [FromLayout] private readonly TextField m_inputField = null!;
    [FromLayout] private readonly Button m_confirmButtonActive = null!, m_confirmButtonInactive = null!;

    private LocalizationText? m_confirmKeyword;

    public Action? OnConfirm { get; set; }

    public Action? OnCancel { get; set; }

    public string? ConfirmKeyword => m_confirmKeyword.IsNullOrEmpty() ? null : m_confirmKeyword.Text;

    /// <param name="keywordMadlib">The prompt's placeholder for the keyword; if empty, <see cref="DEFAULT_KEYWORD"/>.</param>
    public static TypeToConfirmUI? Open(
        int uiTID, LocalizationText caption, LocalizationText? keyword, LocalizationText prompt, string? keywordMadlib,
        Action? confirmed, Action? cancelled = null)
    {
        var screen = UIManager.Instance.OpenUI<TypeToConfirmUI>(uiTID);
        screen?.Initialize(caption, keyword, prompt, keywordMadlib, confirmed, cancelled);
        return screen;
    }

    /// <inheritdoc cref="Open"/>
    public void Initialize(
        LocalizationText caption, LocalizationText? keyword, LocalizationText prompt, string? keywordMadlib, Action? confirmed,
        Action? cancelled)
    {
        m_confirmKeyword = keyword;
        OnConfirm = confirmed;
        OnCancel = cancelled;
        m_captionText.SetText(caption);
        var placeholder = string.IsNullOrEmpty(keywordMadlib) ? DEFAULT_KEYWORD : keywordMadlib;
        m_promptText.SetText(prompt, MadlibBlock.With(placeholder, keyword));
        m_inputField.SetSilently("");
        Ui.Focus = m_inputField.Owner;
        Refresh();
    }

    public void Refresh()
    {
        var typed = m_inputField.Text;
        var isRight = typed.Length > 0 && typed.Equals(ConfirmKeyword, StringComparison.CurrentCultureIgnoreCase);
        m_confirmButtonActive.Owner.IsActive = isRight;
        m_confirmButtonInactive.Owner.IsActive = !isRight;
    }

    public void Close()
    {
        OnConfirm = null;
        OnCancel = null;
        UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnTextChanged(string text) => Refresh();

    [FromLayout]
    public void OnClickConfirm()
    {
        OnConfirm?.Invoke();
        Close();
    }

    [FromLayout]
    public void OnClickCancel()
    {
        OnCancel?.Invoke();
        Close();
    }
}
