using Platform.Guilds;

namespace MORV.Client;

// Commands for creating, deleting, finding and changing guilds. If a command isn't given a guild, it uses the player's own.
public sealed partial class CSRCommands
{
    private const string GUILD = "Guild", UNKNOWN = "unknown";
    private const int MANY_GUILDS = 999999, MOST_SEARCH_RESULTS = 100;

    /// <summary>Null if the game has no guilds, or if no game is running, which is then reported.</summary>
    private static MORVGuildManager? Guilds
    {
        get
        {
            if (GameManager.IsUsable)
                return GuildManager.Instance as MORVGuildManager;
            CSR.SubSys.Error("The game is not running.");
            return null;
        }
    }

    /// <summary>Lists the player's own guild first, and then all guilds, including that one.</summary>
    private static IEnumerator GetLocalAndAllGuilds()
    {
        List<CSRParameterValue> listed = [];
        var isAnswered = false;
        GuildManager.Instance.GetPlayerGuild((errorCode, guild) =>
        {
            if (errorCode == GuildErrorCode.None && guild is not null)
                listed.Add(new(guild, $"{guild.Name} (LocalPlayerGuild)"));
            isAnswered = true;
        });
        yield return Wait.Until(() => isAnswered);

        isAnswered = false;
        GuildManager.Instance.BrowseGuilds(MANY_GUILDS, MANY_GUILDS, includePublicData: true, (_, guilds) =>
        {
            listed.AddRange((guilds ?? []).Select(guild => new CSRParameterValue(guild, guild.Name)));
            isAnswered = true;
        });
        yield return Wait.Until(() => isAnswered);
        yield return listed;
    }

    private static void OnGuild(GuildInfo? guildInfo, Action<MORVGuildManager, GuildInfo> act)
    {
        if (Guilds is not { } guilds)
            return;
        if ((guildInfo ?? guilds.LocalGuildInfo) is { } guild)
            act(guilds, guild);
        else
            CSR.SubSys.Error("Player is not in guild and provided guild info was null");
    }

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL,
        m_description = "Prints all banner images available for creating or editing an existing guild.")]
    private void ListAvailableBannerImages()
    {
        var guilds = Guilds;
        guilds?.GetAvailableBannerImages(errorCode =>
        {
            if (errorCode != GuildErrorCode.None)
            {
                CSR.SubSys.Error($"Guild error {errorCode}");
                return;
            }
            CSR.SubSys.Status($"Retrieved {guilds.BannerImageCache.Count} banners:");
            foreach (var address in guilds.BannerImageCache.Values)
                CSR.SubSys.Status($"Banner {address}");
        });
    }

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Creates a guild with the provided information.")]
    private void CreateGuild(
        [CSRParameterText] string guildName = "My Guild", [CSRParameterText] string guildDescription = "My Guild Description",
        [CSRParameterText] string guildBanner = "Cake_01",
        [CSRParameterText] string guildMessageOfTheDay = "Our first message of the day!",
        [CSRParameterEnum(typeof(GuildRecruitmentStatus))] GuildRecruitmentStatus guildRecruitmentStatus = GuildRecruitmentStatus.OPEN,
        [CSRParameterText] string guildPublicData = "{}", [CSRParameterText] string guildPrivateData = "{}")
    {
        // If the text doesn't name one of the available banners, the default one is used.
        var settings = MORVGuildManager.GuildSettings;
        if (!settings.IsGuildBannerSDDTIDBeingUsed(tid.FromImageKey(guildBanner)))
            guildBanner = tid.ToImageKey(settings.DefaultBannerImageTID);
        Guilds?.CreateGuild(
            guildName, guildDescription, guildBanner, guildMessageOfTheDay, guildRecruitmentStatus, guildPublicData, guildPrivateData);
    }

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Deletes the guild with the specified ID.")]
    private void DeleteGuild([CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) =>
        {
            if (!guilds.DeleteGuild(guild.GuildID))
                CSR.SubSys.Error("Could not send request to delete guild.");
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Prints information of the specified guild")]
    private void PrintGuildInfo([CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null)
    {
        if (Guilds is not { } guilds)
            return;
        if (guildInfo is not null)
        {
            PrintRetrievedGuildInfo(guildInfo);
            return;
        }
        guilds.GetPlayerGuild((errorCode, guild) =>
        {
            if (guild is not null)
                PrintRetrievedGuildInfo(guild);
            else if (errorCode is GuildErrorCode.None or GuildErrorCode.CallerNotInAnyGuild)
                CSR.SubSys.Status("No Local Guild Info");
            else
                CSR.SubSys.Error($"Guild error {errorCode}");
        });
    }

    /// <summary>Loads the guild again, because lists contain less information about each one.</summary>
    private static void PrintRetrievedGuildInfo(GuildInfo guildInfo) =>
        GuildManager.Instance.GetGuildByID(guildInfo.GuildID, includePublicData: true, includePrivateData: true, (_, guild) =>
        {
            if (guild is null)
                return;
            var open = guild.DeserializePublicData<MORVPublicGuildData>();
            var inner = guild.DeserializePrivateData<MORVPrivateGuildData>();
            var points = string.Concat(inner?.GuildPointInfos.Select(info => $"\n {info.PlayerID} : {info.Amount}") ?? []);
            CSR.SubSys.Status($"Guild: {guild.Name} | MemberCount: {guild.MemberCount} | ActivityPoints: {OrUnknown(inner?.ActivityPoints)}"
                + $" | MOTD: {guild.MotD} | RecruitingMode: {guild.Recruiting} | Level: {OrUnknown(open?.GuildLevel)}"
                + $" | XP: {OrUnknown(inner?.Progress?.m_xp)} |GuildChestPoints: {OrUnknown(inner?.GuildChestPoints)}{points}");
        });

    private static string OrUnknown(int? value) => value is null ? UNKNOWN : $"{value}";

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Edits a guild's motd and recruitment status.")]
    private void EditGuild(
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null,
        [CSRParameterText] string newMotD = "New message of the day",
        [CSRParameterEnum(typeof(GuildRecruitmentStatus))] GuildRecruitmentStatus recruitmentStatus = GuildRecruitmentStatus.OPEN) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.EditGuild(guild.GuildID, (errorCode, edited) =>
        {
            if (errorCode == GuildErrorCode.None && edited is not null)
                CSR.SubSys.Status($"Changed MOTD was finalized: {edited.MotD}");
            else
                CSR.SubSys.Error($"MOTD could not be changed {errorCode}");
        }, recruiting: recruitmentStatus, motD: newMotD));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Lists all available clouds stored in the cloud.")]
    private void ListGuilds(
        [CSRParameterIntRange(1, 1000)] int maxResults = 100, [CSRParameterIntRange(1, 1000)] int maxMembership = 100,
        [CSRParameterBool] bool includePublicData = true) =>
        Guilds?.BrowseGuilds(maxResults, maxMembership, includePublicData, (errorCode, guilds) =>
        {
            if (errorCode != GuildErrorCode.None || guilds is null)
            {
                CSR.SubSys.Error($"BrowseGuilds failed: + {errorCode}");
                return;
            }
            CSR.SubSys.Status($"Found + {guilds.Count} guilds!");
            guilds.ForEach(PrintRetrievedGuildInfo);
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Searches for a guild by prefix.")]
    private void SearchGuild([CSRParameterText] string namePrefix) =>
        Guilds?.SearchGuilds(namePrefix, MOST_SEARCH_RESULTS, includePublicData: false, (_, guilds) =>
        {
            CSR.SubSys.Status($"{guilds?.Count ?? 0} results");
            guilds?.ForEach(PrintGuildInfo);
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets the specified guild's activity points.")]
    private void SetGuildActivityPoints(
        [CSRParameterIntRange(1, 10000)] int activityPoints = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRSetActivityPoints(guild.GuildID, activityPoints));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Adds activity points to the specified guild")]
    private void AddGuildActivityPoints(
        [CSRParameterIntRange(1, 10000)] int activityPoints = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRAddActivityPoints(guild.GuildID, activityPoints));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets the specified guild's XP.")]
    private void SetGuildXP(
        [CSRParameterIntRange(1, 10000)] int xp = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRSetGuildXP(guild.GuildID, xp));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Adds XP to the specified guild")]
    private void AddGuildXP(
        [CSRParameterIntRange(1, 10000)] int xp = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRAddGuildXP(guild.GuildID, xp));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets the specified guild's level")]
    private void SetGuildLevel(
        [CSRParameterIntRange(0, 99)] int level = 0,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRSetGuildLevel(guild.GuildID, level));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sets the specified guild's guildchest points.")]
    private void SetGuildChestPoints(
        [CSRParameterIntRange(1, 10000)] int guildChestPoints = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRSetGuildChestPoints(guild.GuildID, guildChestPoints));

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Adds guild chest points to the specified guild")]
    private void AddGuildChestPoints(
        [CSRParameterIntRange(1, 10000)] int guildChestPoints = 100,
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) => guilds.CSRAddGuildChestPoints(guild.GuildID, guildChestPoints));
}
