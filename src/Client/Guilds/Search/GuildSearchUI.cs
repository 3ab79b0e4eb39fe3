using Platform.Guilds;

namespace MORV.Client;

/// <summary>The screen for players without a guild. It lists the guilds that have room, or those whose name begins with the typed text.</summary>
public sealed class GuildSearchUI : Component
{
    /// <summary>The maximum number of guilds that can be requested at once.</summary>
    private const int MAX_SEARCH_GUILD_COUNT = 200;

    /// <summary>How many times more guilds are requested than are shown, because full ones are left out.</summary>
    private const int SEARCH_GUILD_COUNT_BUFFER = 2;

    private const int ANY_MEMBERSHIP = 100, MOST_FOUND = 20;

    [FromLayout] private readonly int m_guildEntryTID;
    [FromLayout] private readonly Label m_noGuildResults = null!;
    [FromLayout] private readonly SceneObject m_loadingSwirly = null!, m_guildListAnchor = null!, m_guildSearchInfo = null!;
    [FromLayout] private readonly SceneObject m_guildSearchHeader = null!, m_guildAvailableHeader = null!;
    [FromLayout] private readonly TextField m_inputField = null!;
    [FromLayout] private readonly SceneObject m_availableGuildsButton = null!, m_searchGuildsButton = null!;

    private readonly List<GuildEntry> m_guildEntries = [];
    private readonly GuildEntryComparer m_guildEntryComparer = new();
    private Panel m_currentPanel;

    /// <summary>Counts the listings, so that the answer to an earlier one is ignored.</summary>
    private int m_listings;

    public enum Panel { AvailableGuilds, Search }

    private static MORVGuildManager Manager => MORVGuildManager.Instance;
    private static GuildSettings Settings => Session.GuildSettings;

    public static GuildSearchUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuildSearchUI>(MORVUISettings.Instance.GuildSearchUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        m_inputField.MaxLength = Settings.MaxGuildSearchLength;
        m_inputField.SetSilently("");
        ShowAvailableGuildsSection();
    }

    [FromLayout]
    public void ShowAvailableGuildsSection()
    {
        Turn(Panel.AvailableGuilds);
        ListAvailableGuilds();
    }

    [FromLayout]
    public void ShowGuildsToSearchSection()
    {
        Turn(Panel.Search);
        ReleaseRows();
    }

    /// <summary>Lists guilds that have room, up to the maximum number.</summary>
    [FromLayout]
    public void ListAvailableGuilds()
    {
        ReleaseRows();
        if (m_currentPanel != Panel.AvailableGuilds)
            return;
        var wanted = Settings.MaxShownGuilds;
        var listing = BeginListing();
        var (most, membership) = wanted * SEARCH_GUILD_COUNT_BUFFER > MAX_SEARCH_GUILD_COUNT
            ? (wanted, Manager.GetMaxMembersAt(0) - 1)
            : (wanted * SEARCH_GUILD_COUNT_BUFFER, ANY_MEMBERSHIP);
        GetAppliedPrivateGuilds(applied => Manager.BrowseGuilds(most, membership, includePublicData: true, (_, guilds) =>
            Show(listing, guilds?.FindAll(HasRoom).Take(wanted).ToList(), applied)));
    }

    public void ListSearchedGuilds(string prefix)
    {
        if (prefix.Length == 0)
            return;
        ReleaseRows();
        m_guildSearchInfo.IsActive = false;
        var listing = BeginListing();
        string[] names = [m_inputField.Text, .. InhabitantTranslator.FindOriginalGuilds(m_inputField.Text)];
        GetAppliedPrivateGuilds(applied => Search(names, [], guilds => Show(listing, guilds, applied)));
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ActivityResourcesState);
        Listen(typeof(GuildMembersUI), nameof(GuildMembersUI.OnMembershipRequested), OnMembershipRequested);
    }

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private static bool HasRoom(GuildInfo guild) =>
        guild.DeserializePublicData<MORVPublicGuildData>() is { } data && guild.MemberCount < Manager.GetMaxMembersAt(data.GuildLevel);

    private void Turn(Panel panel)
    {
        m_currentPanel = panel;
        var isSearch = panel == Panel.Search;
        m_loadingSwirly.IsActive = m_noGuildResults.Owner.IsActive = false;
        m_availableGuildsButton.IsActive = m_guildSearchHeader.IsActive = m_guildSearchInfo.IsActive = isSearch;
        m_searchGuildsButton.IsActive = m_guildAvailableHeader.IsActive = !isSearch;
    }

    private int BeginListing()
    {
        m_noGuildResults.Owner.IsActive = false;
        m_loadingSwirly.IsActive = true;
        return ++m_listings;
    }

    /// <param name="onKnown">Receives the ids of the guilds to which the player has applied.</param>
    private static void GetAppliedPrivateGuilds(Action<HashSet<string>> onKnown) =>
        Manager.GetPlayerRequests((_, guilds) => onKnown([.. (guilds ?? []).Select(guild => guild.GuildID)]));

    /// <summary>Searches for one name after another.</summary>
    /// <param name="found">The results for the previous names.</param>
    /// <param name="onFound">Receives null if the service couldn't search.</param>
    private static void Search(string[] names, IEnumerable<GuildInfo> found, Action<List<GuildInfo>?> onFound)
    {
        if (names is not [var name, .. var others])
        {
            onFound([.. found.Take(MOST_FOUND)]);
            return;
        }
        Manager.SearchGuilds(name, MOST_FOUND, includePublicData: true, (_, guilds) =>
        {
            if (guilds is null)
                onFound(null);
            else
                Search(others, found.UnionBy(guilds, guild => guild.GuildID), onFound);
        });
    }

    /// <param name="guilds">Null if the service couldn't search, which isn't the same as finding none.</param>
    private void Show(int listing, List<GuildInfo>? guilds, HashSet<string> applied)
    {
        if (!IsLive || listing != m_listings)
            return;
        m_loadingSwirly.IsActive = false;
        m_noGuildResults.SetText(guilds is null ? "GUILD_NO_ANSWER" : "GUILD_NONE_FOUND");
        m_noGuildResults.Owner.IsActive = guilds is null ? m_currentPanel == Panel.AvailableGuilds : guilds.Count == 0;
        foreach (var guild in guilds ?? [])
        {
            if (GameObjectPool.GetFromPool<GuildEntry>(m_guildEntryTID, m_guildListAnchor) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            entry.Initialize(guild, applied.Contains(guild.GuildID));
            m_guildEntries.Add(entry);
        }
        SortEntries();
    }

    private void SortEntries()
    {
        m_guildEntries.Sort(m_guildEntryComparer);
        foreach (var (index, entry) in m_guildEntries.Index())
            entry.Owner.SiblingIndex = index;
    }

    private void ReleaseRows()
    {
        m_listings++;
        GameObjectPool.ReleaseAllToPool(m_guildEntries);
    }

    private void OnMembershipRequested(GuildMembersUI screen) =>
        m_guildEntries.Find(entry => entry.GuildInfo?.GuildID == screen.GuildInfo?.GuildID)?.MarkApplicationSent();

    [FromLayout]
    private void OnSubmitted(string text) => ListSearchedGuilds(text);

    [FromLayout]
    private void OnCreateClicked() => CreateGuildUI.OpenUI();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);

    /// <summary>Sorts the fullest guilds first.</summary>
    private sealed class GuildEntryComparer : IComparer<GuildEntry>
    {
        public int Compare(GuildEntry? one, GuildEntry? other)
        {
            var byFill = (other?.MemberCountFilledPercent ?? -1).CompareTo(one?.MemberCountFilledPercent ?? -1);
            return byFill != 0 ? byFill : string.CompareOrdinal(one?.GuildInfo?.Name, other?.GuildInfo?.Name);
        }
    }
}
