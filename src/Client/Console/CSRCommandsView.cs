using static MORV.Client.CSRCommandProcessor.CommandResult;

namespace MORV.Client;

/// <summary>The console: a line to type in, the log, and all commands with a form for their parameters.</summary>
public sealed partial class CSRCommandsView : CSRGui
{
    /// <summary>Whether this is the portrait layout, which has a drop-down list in place of tabs.</summary>
    [FromLayout] private readonly bool m_isPortraitMode;

    [FromLayout] private readonly TextField m_inputField = null!;

    /// <summary>The description of the typed command.</summary>
    [FromLayout] private readonly Label m_commandInfoField = null!;

    /// <summary>Further information about the typed command.</summary>
    [FromLayout] private readonly Label m_argInfoField = null!;

    [FromLayout] private readonly CoreButton m_docsButton = null!;

    private bool m_hasFinishedDelayedInitialization;
    private string? m_inputTextToSetAfterInitialization;
    private int m_quotationCounter;
    private string? m_documentationURL;

    /// <summary>The command whose name is the first typed word.</summary>
    private CSRCommandEntry? m_lastFilteredSingleLogEntry;

    /// <summary>Takes over the typed line from the other layout when the window's orientation changes.</summary>
    public void GrabSettings(CSRCommandsView other)
    {
        if (m_hasFinishedDelayedInitialization)
            WriteLine(other.m_inputField.Text);
        else
            m_inputTextToSetAfterInitialization = other.m_inputField.Text;
    }

    /// <summary>Runs a line, and shows the result in the log.</summary>
    public void SubmitInput(string text)
    {
        if (text.Length == 0)
            return;
        CreateLogEntry($"--> {text}");
        Remember(text);
        var command = m_lastFilteredSingleLogEntry;
        if (command is not null && text.Split(' ') is [var name, .. var rest] && !name.Equals(command.Name, StringComparison.OrdinalIgnoreCase))
            text = rest.Length == 0 ? command.Name : $"{command.Name} {string.Join(' ', rest)}";

        var result = CSRCommandProcessor.ProcessCommand(text);
        ForgetPicks(command);
        CreateLogEntry($"{TagOf(result.m_returnType)} {result.m_result}");

        // While Shift is held, the commands stay open after a success, so that another one can be chosen.
        if (result.m_returnType != ReturnType.SUCCESS || !Input.IsDown(Key.Shift))
            OnInputTabButton();
    }

    public void UpdateDocsButton(string text)
    {
        var url = SeparatedInputs(text) is [var name, ..] && CSRCommandProcessor.CommandMap.TryGetValue(name, out var command) ? command.URL : null;
        var isOnTheWeb = Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
        m_documentationURL = isOnTheWeb || Device.HasDocument(url) ? url : null;
        m_docsButton.IsInteractable = m_documentationURL is not null;
    }

    [FromLayout]
    public void OnInputValueChanged(string text)
    {
        m_argInfoField.Owner.IsActive = false;
        m_quotationCounter = text.Count(letter => letter is '\'' or '"');
        if (text.Length == 1 && char.IsWhiteSpace(text[0]))
        {
            OnEraseButton();
            return;
        }

        // The category only applies while the commands are shown.
        FilterCommandList(text, m_commandsPage.IsActive ? m_currentSection : COMMANDS_NORMALIZED_SCROLL_NAME);
        if (m_commandsPage.IsActive)
            m_scrollView.Position = Vector2.One;
        var info = text.Length > 0 ? m_lastFilteredSingleLogEntry?.Info : null;
        m_commandInfoField.Text = info ?? "";
        m_commandInfoField.Owner.IsActive = info is not null;
        UpdateParameterControl(text);
        UpdateDocsButton(text);
    }

    /// <summary>Called when Enter is pressed.</summary>
    [FromLayout]
    public void OnInputEndEdit(string text) => OnSubmitButton();

    [FromLayout]
    public void OnSubmitButton()
    {
        SubmitInput(m_inputField.Text.TrimStart()); // a pasted line may begin with a blank

        // The command may have closed the console.
        if (this.Alive())
            OnEraseButton();
    }

    [FromLayout]
    public void OnDocsButton()
    {
        if (m_documentationURL is { } url && !Device.Open(url))
            Device.OpenDocument(url);
    }

    [FromLayout]
    public void OnCloseButton()
    {
        Owner.Destroy();
        OnClose?.Invoke();
    }

    protected override void OnCreated()
    {
        m_argInfoField.Owner.IsActive = m_commandInfoField.Owner.IsActive = m_docsButton.IsInteractable = false;
        HideParameterControls();
        FillTabsDropdown();
        LoadHistory();
    }

    protected override void OnActivated()
    {
        if (!m_hasFinishedDelayedInitialization)
            StartRoutine(NextFrameRoutine());
    }

    private static string TagOf(ReturnType type) => type switch
    {
        ReturnType.SUCCESS => "<color=#00FF00>[Success]</color>",
        ReturnType.WARNING => "<color=#FFFF00>[Warning]</color>",
        ReturnType.ERROR => "<color=#FF0000>[Error]</color>",
        _ => "<color=#0000FF>[Unknown]</color>",
    };

    /// <summary>Creates the lists one frame later, because they need the size of the screen.</summary>
    private IEnumerator NextFrameRoutine()
    {
        yield return null;
        SizeColumns(m_commandsPage);
        SizeColumns(m_categoriesPage);
        CreateCommandList();
        CreateCategoryList();
        OnCommandsTabButton();
        m_hasFinishedDelayedInitialization = true;
        if (m_inputTextToSetAfterInitialization is { Length: > 0 } text)
            WriteLine(text);
        m_inputTextToSetAfterInitialization = null;
    }

    /// <summary>Replaces the typed line, and moves the caret to its end.</summary>
    private void WriteLine(string text)
    {
        m_inputField.Text = text;
        m_inputField.Caret = text.Length;
    }

    /// <summary>Focuses the input one frame later, because the key that submitted the line still removes the focus in this frame.</summary>
    private void FocusInput()
    {
        if (IsLive)
            StartRoutine(FocusCR());

        IEnumerator FocusCR()
        {
            yield return null;
            Ui.Focus = m_inputField.Owner;
        }
    }
}
