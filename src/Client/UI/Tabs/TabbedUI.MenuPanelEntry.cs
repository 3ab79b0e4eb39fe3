namespace MORV.Client;

public abstract partial class TabbedUI
{
    /// <summary>A tab and its page. A layout writes "Stats: statsTab > statsPage": the entry's name and the names of both elements.</summary>
    public sealed class MenuPanelEntry(string name, TabPanelContents? contents, TabPanelTab? tab, bool locked = false)
    {
        private readonly string m_menuName = name;
        private readonly TabPanelTab? m_menuTab = tab;
        private TabPanelContents? m_menuContents = contents;

        /// <summary>The names of the elements, until they have been resolved.</summary>
        private (string Tab, string Contents)? m_elements;

        public string Name => m_menuName;

        public TabPanelTab? Tab => m_menuTab;

        public TabPanelContents? Contents => m_menuContents;

        public bool AddedDynamically { get; private init; } = true;

        public bool IsLocked { get; private set; } = locked;

        public static MenuPanelEntry? Parse(string text) =>
            text.Split([':', '>'], StringSplitOptions.TrimEntries) is [var name, var tab, var contents]
                ? new(name, null, null) { m_elements = (tab, contents) }
                : null;

        public void SetMenuPanelLockedStatus(bool locked)
        {
            IsLocked = locked;
            m_menuTab?.SetLockedStatus(locked);
        }

        public void SetSelected(bool selected)
        {
            m_menuContents?.SetSelected(selected);
            m_menuTab?.SetSelected(selected);
        }

        public void SetContents(TabPanelContents? contents) => m_menuContents = contents;

        /// <summary>Creates this entry for one copy of the layout. The copies share their entries, but not their tabs and pages.</summary>
        internal MenuPanelEntry On(TabbedUI screen)
        {
            return m_elements is var (tabName, contentsName)
                ? new(m_menuName, Find<TabPanelContents>(contentsName), Find<TabPanelTab>(tabName)) { AddedDynamically = false }
                : this;

            T Find<T>(string element) where T : class => screen.Owner.Find(element)?.Get<T>()
                ?? throw new InvalidOperationException($"The entry \"{m_menuName}\" needs a {typeof(T).Name} named \"{element}\"");
        }
    }
}
