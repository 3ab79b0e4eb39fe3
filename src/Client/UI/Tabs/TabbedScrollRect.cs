namespace MORV.Client;

/// <summary>A long list with a tab for each section. A tab jumps to its section, and scrolling updates the selected tab.</summary>
public sealed class TabbedScrollRect : ScrollView
{
    [FromLayout, TemplateIDField] private readonly int m_tabEntryTID;
    [FromLayout] private readonly float m_scrollTimeSecs;

    private readonly List<TabbedScrollRectTab> m_tabs = [];
    private readonly List<SectionInfo> m_sections = [];

    /// <summary>The offset of each section from the top or the left.</summary>
    private readonly List<float> m_tabStartPositions = [];

    private SceneObject? m_tabEntryHolder;
    private Routine? m_jumpLockCR;
    private SectionInfo? m_currentSection;
    private ToggleGroup? m_toggleGroup;
    private bool m_isJumping;

    /// <summary>The parent of the tabs. Set by the screen if they are outside the view.</summary>
    public SceneObject? TabEntryHolder { get => m_tabEntryHolder; set => m_tabEntryHolder = value; }

    public IReadOnlyList<float> TabStartPositions => m_tabStartPositions;

    public ToggleGroup ToggleGroup => m_toggleGroup ??= Owner.Get<ToggleGroup>() ?? Owner.Add<ToggleGroup>();

    [PublicAPI]
    public void AddTabbedSection(Box content, LocalizationText? title, string id) => m_sections.Add(new(title, content, id));

    [PublicAPI]
    public void Clear()
    {
        m_jumpLockCR?.Cancel();
        m_sections.Clear();
        m_tabStartPositions.Clear();
        m_currentSection = null;
        ClearTabs();
    }

    public void ClearTabs()
    {
        m_tabs.ForEach(tab => tab.Owner.Destroy());
        m_tabs.Clear();
    }

    /// <summary>Recreates the tabs. One frame later it measures the sections and calls back, if there are at least two.</summary>
    [PublicAPI]
    public void Refresh(bool repositionOnFirstElement, Action? callback = null)
    {
        ClearTabs();
        foreach (var section in m_sections)
        {
            if (AssetFactory.Instance.InstantiateAsset(m_tabEntryTID, m_tabEntryHolder)?.Get<TabbedScrollRectTab>() is not { } tab)
                continue;
            tab.Init(this, section);
            m_tabs.Add(tab);
        }
        StartRoutine(MeasureLater());

        IEnumerator MeasureLater()
        {
            yield return null;
            UpdateTabsAndContentMeasurements(repositionOnFirstElement, callback);
        }
    }

    public void ScrollToSection(int index, float duration) => ScrollToSection(m_sections.ElementAtOrDefault(index), duration);

    [PublicAPI]
    public void ScrollToSection(string id) => ScrollToSection(m_sections.Find(section => section.ID == id), m_scrollTimeSecs);

    /// <summary>Centres a section as soon as no finger touches the screen.</summary>
    /// <param name="duration">Has no effect, as the list always jumps.</param>
    public void ScrollToSection(SectionInfo? section, float duration)
    {
        if (section is null || section == m_currentSection)
            return;

        m_jumpLockCR?.Cancel();
        m_jumpLockCR = StartRoutine(JumpCR(section));
    }

    public void OnTabSelected(TabbedScrollRectTab tab, bool jump = true)
    {
        if (jump)
            ScrollToSection(tab.Section, m_scrollTimeSecs);
    }

    protected override void OnCreated() => Moved += OnScrollValueChanged;

    private void UpdateTabsAndContentMeasurements(bool reposition, Action? callback)
    {
        if (m_sections.Count < 2)
            return;

        Ui.LayoutNow();
        var spacing = Content?.Owner.Get<LayoutGroup>()?.Spacing ?? 0;
        m_tabStartPositions.Clear();
        m_tabStartPositions.Add(0);
        foreach (var section in Horizontal || Vertical ? m_sections.SkipLast(1) : [])
            m_tabStartPositions.Add(m_tabStartPositions[^1] + spacing + LengthOf(section.SectionContentRect));

        if (reposition)
        {
            // Resetting this forces the jump even if the list is already there, because none of the new tabs is selected yet.
            m_currentSection = null;
            ScrollToSection(0, 0);
        }
        callback?.Invoke();
    }

    private IEnumerator JumpCR(SectionInfo section)
    {
        m_currentSection = section;
        SwitchOn(m_tabs.Find(tab => tab.Section == section));
        while (Input.WentDown(Key.Mouse0) || Input.Pointers.Any(pointer => pointer.Id >= InputSystem.SYNTHETIC_TOUCH_ID))
            yield return null;

        // While jumping, scrolling doesn't change the selected tab, even if the list ends before the section is centred.
        m_isJumping = true;
        StopMovement();
        this.CenterToItem(section.SectionContentRect);
        m_isJumping = false;
        m_jumpLockCR = null;
    }

    private void OnScrollValueChanged(Vector2 position)
    {
        if (m_isJumping || Content is null)
            return;

        var offset = LengthOf(Content) * Math.Max(0, Horizontal ? position.X : 1 - position.Y);
        var index = Math.Min(m_tabStartPositions.Count, m_tabs.Count) - 1;
        while (index > 0 && m_tabStartPositions[index] > offset)
            index--;
        SwitchOn(m_tabs.ElementAtOrDefault(index));

        // The player has scrolled away, so the section's tab must work again.
        m_currentSection = null;
    }

    private float LengthOf(Box box) => Horizontal ? box.Area.Width : box.Area.Height;

    private static void SwitchOn(TabbedScrollRectTab? tab)
    {
        TabbedScrollRectTab.DeactivateValueChanged = true;
        tab?.IsOn = true;
        TabbedScrollRectTab.DeactivateValueChanged = false;
    }

    public sealed class SectionInfo(LocalizationText? name, Box content, string id)
    {
        private readonly LocalizationText? m_sectionName = name;
        private readonly Box m_sectionContentRect = content;
        private readonly string m_id = id;

        public LocalizationText? SectionName => m_sectionName;

        public Box SectionContentRect => m_sectionContentRect;

        public string ID => m_id;
    }
}
