using MORV.Client;
using Newtonsoft.Json.Linq;
using static Platform.Guilds.GuildErrorCode;

namespace Platform.Guilds;

// What only asks, and changes nothing. A handler always hears, with a code, and gets null or an empty list after a failure.
public abstract partial class GuildManager
{
    private readonly List<Action<GuildErrorCode>> m_waitingForBanners = [];
    private readonly Dictionary<string, Texture?> m_guildBanners = [];
    private ImageCache? m_bannerPictures;
    private bool m_requestingBannerImages;

    /// <summary>The banners on offer: key and address.</summary>
    public SortedDictionary<string, string> BannerImageCache { get; private set; } = new(new AvatarSorter());

    private static string ServerBaseURL => ClientConfig.Instance.GetQuorvaneURL(GUILD_SERVICE);

    /// <param name="maxMembership">Larger guilds are left out.</param>
    public void BrowseGuilds(int maxResults, int maxMembership, bool includePublicData, Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("browseGuilds", [("maxMembership", $"{maxMembership}"), ("maxResults", $"{maxResults}"), Flag(nameof(includePublicData), includePublicData)],
            answer => ListOf<GuildInfo>(answer, whenMissing: EmptyGuildList), handler);

    public void SearchGuilds(string namePrefix, int maxResults, bool includePublicData, Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("searchGuilds", [("name", namePrefix), ("maxResults", $"{maxResults}"), Flag(nameof(includePublicData), includePublicData)],
            answer => ListOf<GuildInfo>(answer, whenMissing: SearchFail), handler);

    /// <summary>The answer also becomes the guild that the manager knows as the player's.</summary>
    /// <param name="handler">Gets <see cref="CallerNotInAnyGuild"/> if there is none.</param>
    public void GetPlayerGuild(Action<GuildErrorCode, GuildInfo?>? handler = null) => Ask("getPlayerGuild",
        [("playerId", LocalUserID ?? ""), Flag("includePublicData", true), Flag("includePrivateData", true)],
        answer =>
        {
            OnGetPlayerGuildAnswer(answer);
            if (ReadGuild(answer) is not { } guild)
            {
                SetLocalGuildInfo(null);
                return (CallerNotInAnyGuild, null);
            }
            OnGetPlayerGuildSuccess(guild);
            return (None, guild);
        },
        handler);

    public void GetGuildByID(string guildID, bool includePublicData, bool includePrivateData, Action<GuildErrorCode, GuildInfo?>? handler) => Ask(
        "getGuild",
        [("guildId", guildID), Flag(nameof(includePublicData), includePublicData), Flag(nameof(includePrivateData), includePrivateData)],
        answer => ReadGuild(answer) is { } guild ? (None, guild) : (UnknownGuild, null), handler);

    /// <summary>Those whom the player's guild has asked to join.</summary>
    public void GetGuildInvites(string guildID, Action<GuildErrorCode, List<GuildPendingJoinInfo>?>? handler) =>
        Ask("getInvites", [], answer => ListOf<GuildPendingJoinInfo>(answer, NoInvites, whenEmpty: NoInvites), handler);

    /// <summary>The guilds that have asked the player to join.</summary>
    public void GetPlayerInvites(Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("getMyInvites", [], answer => ListOf<GuildInfo>(answer, NoInvites, whenEmpty: NoInvites), handler);

    /// <summary>The guilds that the player has asked to be let in.</summary>
    public void GetPlayerRequests(Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("getMyRequests", [], answer => ListOf<GuildInfo>(answer, NoRequests, whenEmpty: NoRequests), handler);

    /// <summary>Fills <see cref="BannerImageCache"/>. All who ask while the answer is under way hear of it.</summary>
    public void GetAvailableBannerImages(Action<GuildErrorCode>? handler)
    {
        if (handler is not null)
            m_waitingForBanners.Add(handler);
        if (m_requestingBannerImages)
            return;
        m_requestingBannerImages = true;
        Ask<object>("getAvailableBannerImages", [], answer =>
        {
            var banners = new SortedDictionary<string, string>(new AvatarSorter());
            foreach (var banner in (answer["result"] as JArray)?.OfType<JObject>() ?? [])
                banners[banner.Text("bannerImageKey")] = banner.Text("bannerImageUrl");
            if (banners.Count > 0)
                BannerImageCache = banners;
            return (None, null);
        }, (errorCode, _) =>
        {
            m_requestingBannerImages = false;
            List<Action<GuildErrorCode>> waiting = [.. m_waitingForBanners];
            m_waitingForBanners.Clear();
            waiting.ForEach(tell => tell(errorCode));
        });
    }

    /// <summary>Fetches a banner that isn't one of the game's own pictures.</summary>
    /// <param name="callback">Gets null where there is no such picture.</param>
    public void LoadBannerImage(string address, Action<Texture?>? callback)
    {
        if (address.Length == 0 || m_guildBanners.ContainsKey(address))
        {
            callback?.Invoke(GetCachedBanner(address));
            return;
        }
        (m_bannerPictures ??= new("GuildBanners")).GetImage(address, address, texture =>
        {
            if (texture is not null)
                m_guildBanners[address] = texture;
            callback?.Invoke(texture);
        });
    }

    public Texture? GetCachedBanner(string address) => m_guildBanners.GetValueOrDefault(address);

    protected virtual void OnGetPlayerGuildSuccess(GuildInfo guild) => SetLocalGuildInfo(guild);

    /// <summary>What the answer says of the player besides the guild, which they may have none of.</summary>
    protected virtual void OnGetPlayerGuildAnswer(JObject answer) { }

    private static (string, string) Flag(string name, bool value) => (name, value ? "true" : "false");

    private static GuildInfo? ReadGuild(JObject answer) =>
        answer.Text("guildId").Length > 0 ? SerializerBridge.FromToken<GuildInfo>(answer) : null;

    private static (GuildErrorCode, List<T>?) ListOf<T>(JObject answer, GuildErrorCode whenMissing, GuildErrorCode whenEmpty = None)
    {
        if (answer["guilds"] is not JArray found)
            return (whenMissing, null);
        var list = SerializerBridge.FromToken<List<T>>(found)!;
        return (list.Count == 0 ? whenEmpty : None, list);
    }

    /// <summary>The same as <see cref="GuildErrorHelper.GetGuildErrorCode"/>, and the guilds are left alone if there are none now.</summary>
    private static GuildErrorCode GetGuildErrorCode(int status, string statusMessage)
    {
        var errorCode = GuildErrorHelper.GetGuildErrorCode(status, statusMessage);
        if (errorCode == SystemDisabled)
            StartGuildDisabledTimer();
        return errorCode;
    }

    private static void Ask<T>(
        string method, List<(string, string)> fields, Func<JObject, (GuildErrorCode, T?)> read, Action<GuildErrorCode, T?>? handler)
        where T : class => Runnable.Run(AskWeb(method, fields, read, handler), RUNNABLE_NAME);

    private static IEnumerator AskWeb<T>(
        string method, List<(string, string)> fields, Func<JObject, (GuildErrorCode, T?)> read, Action<GuildErrorCode, T?>? handler)
        where T : class
    {
        if (GuildSystemDisabled)
        {
            yield return null;
            handler?.Invoke(SystemDisabled, null);
            yield break;
        }

        using var request = WWWManager.RequestContentsWithTransaction(
            ServerBaseURL + method, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));
        yield return request;
        var (errorCode, result) = request switch
        {
            { Status: not WWWManager.Status.Success } => (WWWRequestFailed, null),
            { Json: not { } } => (WWWResponseEmpty, null),
            { Json: var answer } when answer.Status() != RestStatus.OK => (GetGuildErrorCode(answer.Status(), answer.Text("statusMessage")), null),
            _ => read(request.Json),
        };
        handler?.Invoke(errorCode, result);
    }
}
