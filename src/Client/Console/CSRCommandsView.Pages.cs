namespace MORV.Client;

// The pages of the console: the log, the commands and their categories.
public sealed partial class CSRCommandsView
{
    private const string COMMANDS_NORMALIZED_SCROLL_NAME = "";
    private const int LOG_TAB = 0, COMMANDS_TAB = 1, CATEGORIES_TAB = 2, FILTER_TAB = 3;

    [FromLayout] private readonly ScrollView m_scrollView = null!;

    [FromLayout] private readonly SceneObject m_logPage = null!, m_commandsPage = null!, m_categoriesPage = null!;

    /// <summary>The tabs of the landscape layout.</summary>
    [FromLayout] private readonly Toggle? m_logTab, m_commandsTab, m_categoriesTab;

    /// <summary>The list of tabs in the portrait layout.</summary>
    [FromLayout] private readonly DropDown? m_tabsDropdown;

    [FromLayout, TemplateIDField] private readonly int m_logEntryTID, m_commandEntryTID, m_categoryEntryTID;

    /// <summary>The minimum width of a column. As many columns are made as fit.</summary>
    [FromLayout] private readonly int m_minButtonWidth = 300;

    private readonly SortedDictionary<string, List<CSRCommandProcessor.Command>> m_categoryTable = new(StringComparer.Ordinal);
    private readonly List<CSRCommandEntry> m_commandEntries = [];

    /// <summary>The scroll position of the commands in each category.</summary>
    private readonly Dictionary<string, Vector2> m_normalizedScrollCategory = [];

    private Vector2 m_commandsNormalizedScroll = Vector2.One, m_categoriesNormalizedScroll = Vector2.One;
    private string m_currentSection = COMMANDS_NORMALIZED_SCROLL_NAME;

    /// <summary>Whether code is changing the selection in the list of tabs. The page is already open then.</summary>
    private bool m_isSettingTab;

    /// <summary>Adds a line to the log, without its level and the name of its log.</summary>
    public override void OnNewMessage(string line)
    {
        if (line.Length == 0)
            return;
        line = CutAfter(CutAfter(line, $"] {CSR.SubSys.Name} "), $"] {CSR.SubSys.Name}: ");
        CreateLogEntry(line);

        static string CutAfter(string line, string mark) =>
            line.IndexOf(mark, StringComparison.OrdinalIgnoreCase) is > 0 and var at ? line[(at + mark.Length)..].Trim() : line;
    }

    public override void PopulateCSRLogs(IEnumerable<string> lines)
    {
        Clear(m_logPage);
        foreach (var line in lines)
            OnNewMessage(line);
        ScrollToEnd();
    }

    public void CreateLogEntry(string text)
    {
        Text_Extension.SetText(AssetFactory.Instance.InstantiateComponent<Label>(m_logEntryTID, m_logPage), text);
        ScrollToEnd();
    }

    public void CreateCategoryList()
    {
        foreach (var entry in m_commandEntries)
        {
            if (!m_categoryTable.TryGetValue(entry.Command.Category, out var commands))
                m_categoryTable[entry.Command.Category] = commands = [];
            commands.Add(entry.Command);
        }

        foreach (var category in m_categoryTable.Keys)
        {
            if (AssetFactory.Instance.InstantiateComponent<CoreButton>(m_categoryEntryTID, m_categoriesPage) is not { } entry)
                continue;
            entry.Owner.Name = category;
            Text_Extension.SetText(entry.Owner.Find("Text")?.Get<Label>(), category);
            entry.Clicked += () => OpenCategory(category);
        }
    }

    [FromLayout]
    public void OnInputTabButton()
    {
        SetTab(m_logPage, LOG_TAB);
        ScrollToEnd();
    }

    [FromLayout]
    public void OnCommandsTabButton()
    {
        SetTab(m_commandsPage, COMMANDS_TAB);
        m_commandEntries.ForEach(entry => entry.Owner.IsActive = true);
        RestoreScroll(COMMANDS_NORMALIZED_SCROLL_NAME);
    }

    [FromLayout]
    public void OnCategoriesTabButton()
    {
        SetTab(m_categoriesPage, CATEGORIES_TAB);
        OnEraseButton();
        RestoreScroll(m_categoriesNormalizedScroll);
    }

    [FromLayout]
    public void OnTabsDropdownChanged(int tab)
    {
        if (m_isSettingTab || tab >= FILTER_TAB)
            return;
        if (tab == LOG_TAB)
            OnInputTabButton();
        else if (tab == COMMANDS_TAB)
            OnCommandsTabButton();
        else
            OnCategoriesTabButton();
    }

    private void CreateCommandList()
    {
        foreach (var command in CSRCommandProcessor.CommandMap.Values.OrderBy(command => command.CommandName, StringComparer.Ordinal))
        {
            if (AssetFactory.Instance.InstantiateComponent<CSRCommandEntry>(m_commandEntryTID, m_commandsPage) is not { } entry)
                continue;
            entry.Initialize(command, OnCommandClicked);
            m_commandEntries.Add(entry);
        }
    }

    private static void Clear(SceneObject page)
    {
        foreach (var row in page.Children.ToList())
            row.Destroy();
    }

    private void SizeColumns(SceneObject page)
    {
        if (page.Get<Grid>() is not { } grid || m_minButtonWidth < 1)
            return;
        var width = page.Parent!.GetAbove<ScrollView>()!.Viewport.Area.Width;
        grid.Columns = Math.Max(1, (int)(width / m_minButtonWidth));
        grid.CellSize = grid.CellSize with { X = (width - (grid.Columns - 1) * grid.Spacing) / grid.Columns };
    }

    private void OnCommandClicked(CSRCommandEntry entry)
    {
        m_lastFilteredSingleLogEntry = entry;
        ShowArgumentInfo(entry.Info);

        // This comes last: if the command has parameters, their form replaces the information above.
        WriteLine(entry.Command.m_parameters is null ? entry.Name : $"{entry.Name} ");
        FocusInput();
    }

    /// <summary>Shows only the commands whose names contain the letters of the first word in this order, even with others in between.</summary>
    private void FilterCommandList(string text, string category)
    {
        if (category.Length > 0)
            ShowFilterTab(category);
        var first = SeparatedInputs(text) is [var word, ..] ? word : "";
        var previous = m_lastFilteredSingleLogEntry;
        m_lastFilteredSingleLogEntry = null;
        foreach (var entry in m_commandEntries)
        {
            var isShown = (category.Length == 0 || entry.Command.Category == category) && HasInOrder(entry.Name, text);
            entry.Owner.IsActive = isShown;
            if (isShown && entry.Name.Equals(first, StringComparison.OrdinalIgnoreCase))
                m_lastFilteredSingleLogEntry ??= entry;
        }
        if (m_lastFilteredSingleLogEntry != previous)
            ShowArgumentInfo(m_lastFilteredSingleLogEntry?.Info ?? "");
    }

    /// <summary>Whether a name contains the letters of the first word in this order. Two equal letters may match the same one.</summary>
    private static bool HasInOrder(string name, string text)
    {
        var at = 0;
        foreach (var letter in text.TrimStart('/').TakeWhile(letter => !char.IsWhiteSpace(letter)))
        {
            at = name.IndexOf($"{letter}", at, StringComparison.OrdinalIgnoreCase);
            if (at < 0)
                return false;
        }
        return true;
    }

    private void ShowArgumentInfo(string text)
    {
        m_argInfoField.Text = text;
        m_argInfoField.Owner.IsActive = text.Length > 0;
    }

    private void OpenCategory(string category)
    {
        SetTab(m_commandsPage, COMMANDS_TAB);
        FilterCommandList("", category);
        RestoreScroll(category);
    }

    private void SetTab(SceneObject page, int tab)
    {
        if (m_hasFinishedDelayedInitialization && m_commandsPage.IsActive)
            m_commandsNormalizedScroll = m_scrollView.Position;
        if (m_hasFinishedDelayedInitialization && m_categoriesPage.IsActive)
            m_categoriesNormalizedScroll = m_scrollView.Position;
        m_logPage.IsActive = page == m_logPage;
        m_commandsPage.IsActive = page == m_commandsPage;
        m_categoriesPage.IsActive = page == m_categoriesPage;
        m_logTab?.SetSilently(tab == LOG_TAB);
        m_commandsTab?.SetSilently(tab == COMMANDS_TAB);
        m_categoriesTab?.SetSilently(tab == CATEGORIES_TAB);
        FocusInput();
        if (m_isPortraitMode && m_hasFinishedDelayedInitialization)
            m_inputField.Text = "";

        // This comes last, because emptying the line still filters by the category that is being left, and shows its tab.
        ChooseTab(tab);
        RemoveFilterTab();
    }

    private void FillTabsDropdown()
    {
        foreach (var key in (string[])["CONSOLE_LOG", "CONSOLE_COMMANDS", "CONSOLE_CATEGORIES"])
            m_tabsDropdown?.Options.Add(new LocalizationText(key).Text);
    }

    private void ChooseTab(int tab)
    {
        m_isSettingTab = true;
        m_tabsDropdown?.Chosen = tab;
        m_isSettingTab = false;
    }

    /// <summary>Adds the name of the current category to the list of tabs, and selects it.</summary>
    private void ShowFilterTab(string category)
    {
        // If the selected tab were removed, the list would choose another one by itself, which counts as a click.
        ChooseTab(COMMANDS_TAB);
        RemoveFilterTab();
        m_tabsDropdown?.Options.Add(category);
        ChooseTab(FILTER_TAB);
    }

    private void RemoveFilterTab()
    {
        if (m_tabsDropdown?.Options.Count > FILTER_TAB)
            m_tabsDropdown.Options.RemoveAt(FILTER_TAB);
    }

    /// <summary>Restores the scroll position of a section, even if it was already open, because all pages use the same scroll view.</summary>
    private void RestoreScroll(string section)
    {
        m_normalizedScrollCategory[m_currentSection] = m_commandsNormalizedScroll;
        m_currentSection = section;
        RestoreScroll(m_normalizedScrollCategory.GetValueOrDefault(section, Vector2.One));
    }

    /// <summary>Scrolls one frame later, when the page has its size.</summary>
    private void RestoreScroll(Vector2 position)
    {
        StartRoutine(RestoreScrollCR());

        IEnumerator RestoreScrollCR()
        {
            yield return null;
            m_scrollView.Position = position;
        }
    }

    private void ScrollToEnd()
    {
        if (IsLive && m_logPage.IsActive)
            StartRoutine(ScrollToEndCR());

        IEnumerator ScrollToEndCR()
        {
            yield return Wait.EndOfFrame;
            if (m_logPage.IsActive)
                m_scrollView.Position = Vector2.Zero;
        }
    }
}
