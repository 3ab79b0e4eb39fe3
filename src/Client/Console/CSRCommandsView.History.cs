namespace MORV.Client;

// The history of typed lines, which is kept after the game is closed.
public sealed partial class CSRCommandsView
{
    private const string CSR_HISTORY_KEY = "CSR_hist", CSR_HISTORY_DELIM = "\r";
    private const int MAX_COUNT_TO_SAVE = 20;

    /// <summary>Oldest first.</summary>
    private readonly List<string> m_commandHistory = [];

    /// <summary>The index of the line that was brought back; the number of lines if none was.</summary>
    private int m_commandHistoryIndex;

    [FromLayout]
    public void OnUpButton() => ShowRemembered(-1);

    [FromLayout]
    public void OnDownButton() => ShowRemembered(1);

    [FromLayout]
    public void OnEraseButton()
    {
        m_inputField.Text = "";
        m_commandHistoryIndex = m_commandHistory.Count;
        FocusInput();
    }

    /// <summary>Clears the history and the log. The stored history is only replaced with the next command.</summary>
    [FromLayout]
    public void OnClearButton()
    {
        m_commandHistory.Clear();
        Clear(m_logPage);
        OnEraseButton();
        OnCommandsTabButton();
    }

    private void LoadHistory()
    {
        m_commandHistory.AddRange(Preferences.GetText(CSR_HISTORY_KEY).Split(CSR_HISTORY_DELIM, StringSplitOptions.RemoveEmptyEntries));
        m_commandHistoryIndex = m_commandHistory.Count;
    }

    /// <summary>Adds a line to the history, unless the command's arguments are secret.</summary>
    private void Remember(string text)
    {
        var isKnown = CSRCommandProcessor.CommandMap.TryGetValue(SeparatedInputs(text).FirstOrDefault(""), out var command);
        if (!isKnown || !command.m_attribute.m_isPrivate)
        {
            m_commandHistory.Remove(text);
            m_commandHistory.Add(text);
            Preferences.SetText(CSR_HISTORY_KEY, string.Join(CSR_HISTORY_DELIM, m_commandHistory.TakeLast(MAX_COUNT_TO_SAVE)));
            Preferences.Flush();
        }
        m_commandHistoryIndex = m_commandHistory.Count;
    }

    private void ShowRemembered(int step)
    {
        m_commandHistoryIndex = Math.Clamp(m_commandHistoryIndex + step, 0, m_commandHistory.Count);
        WriteLine(m_commandHistory.ElementAtOrDefault(m_commandHistoryIndex) ?? "");
    }
}
