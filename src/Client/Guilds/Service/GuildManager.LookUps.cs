using MORV.Client;
using Newtonsoft.Json.Linq;
using static Platform.Guilds.GuildErrorCode;

namespace Platform.Guilds;

// Calls that only read. The handler is always called with an error code. After a failure, it also receives null or an empty list.
public abstract partial class GuildManager
{
    private readonly List<Action<GuildErrorCode>> m_waitingForBanners = [];
    private readonly Dictionary<string, Texture?> m_guildBanners = [];
    private ImageCache? m_bannerPictures;
    private bool m_requestingBannerImages;

    /// <summary>The addresses of the available banners, by key.</summary>
    public SortedDictionary<string, string> BannerImageCache { get; private set; } = new(new AvatarSorter());

    private static string ServerBaseURL => ClientConfig.Instance.GetQuorvaneURL(GUILD_SERVICE);

    /// <param name="maxMembership">Guilds with more members are left out.</param>
    public void BrowseGuilds(int maxResults, int maxMembership, bool includePublicData, Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("browseGuilds", [("maxMembership", $"{maxMembership}"), ("maxResults", $"{maxResults}"), Flag(nameof(includePublicData), includePublicData)],
            answer => ListOf<GuildInfo>(answer, whenMissing: EmptyGuildList), handler);

    public void SearchGuilds(string namePrefix, int maxResults, bool includePublicData, Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("searchGuilds", [("name", namePrefix), ("maxResults", $"{maxResults}"), Flag(nameof(includePublicData), includePublicData)],
            answer => ListOf<GuildInfo>(answer, whenMissing: SearchFail), handler);

    /// <summary>Also updates <see cref="LocalGuildInfo"/> with the answer.</summary>
    /// <param name="handler">Receives <see cref="CallerNotInAnyGuild"/> if the player isn't in a guild.</param>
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

    /// <summary>Gets the players whom the player's guild has invited.</summary>
    [PublicAPI]
    public void GetGuildInvites(string guildID, Action<GuildErrorCode, List<GuildPendingJoinInfo>?>? handler) =>
        Ask("getInvites", [], answer => ListOf<GuildPendingJoinInfo>(answer, NoInvites, whenEmpty: NoInvites), handler);

    /// <summary>Gets the guilds that have invited the player.</summary>
    [PublicAPI]
    public void GetPlayerInvites(Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("getMyInvites", [], answer => ListOf<GuildInfo>(answer, NoInvites, whenEmpty: NoInvites), handler);

    /// <summary>Gets the guilds to which the player has applied.</summary>
    public void GetPlayerRequests(Action<GuildErrorCode, List<GuildInfo>?>? handler) =>
        Ask("getMyRequests", [], answer => ListOf<GuildInfo>(answer, NoRequests, whenEmpty: NoRequests), handler);

    /// <summary>Fills <see cref="BannerImageCache"/>. Calls made while a request is pending share its result.</summary>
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

    /// <summary>Loads a banner that isn't one of the game's own pictures.</summary>
    /// <param name="callback">Receives null if there is no such picture.</param>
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

    /// <summary>Handles what the answer says about the player, even if they aren't in a guild.</summary>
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

    /// <summary>Like <see cref="GuildErrorHelper.GetGuildErrorCode"/>, but if guilds are disabled, also stops further calls for a while.</summary>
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
