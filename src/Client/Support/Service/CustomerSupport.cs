using MORV.Client;

namespace Platform.Support;

/// <summary>Opens the support desk for the player, and tells it who they are and which game they play.</summary>
public sealed class CustomerSupport : MonoSingleton<CustomerSupport>
{
    private const string CLIENT_OS = "clientOS", CLIENT_OS_VERSION = "clientOSVersion", GAME_ID = "gameId", GAME_VERSION = "gameVersion";
    private const string SUPPORT_ID = "SupportId";

    private ICustomerSupportLibrary m_library = null!;

    public enum SupportView { ContactUs, MyTickets }

    public enum IdentityType { Anonymous, JWT }

    /// <summary>The information that the desk needs about each player, with the desk's own id for each field.</summary>
    public static IReadOnlyDictionary<string, long> DefaultCustomFields { get; } = new Dictionary<string, long>
    {
        [CLIENT_OS] = 360049334292,
        [CLIENT_OS_VERSION] = 1900003018327,
        [GAME_ID] = 23337235,
        [GAME_VERSION] = 23337245,
        [SUPPORT_ID] = 23482209,
    };

    [PublicAPI("for tests")] internal ICustomerSupportLibrary Library { set => m_library = value; }

    /// <summary>Creates the support desk of this platform.</summary>
    public static ICustomerSupportLibrary CreateNativeLib() => new LocalSupportDesk();

    /// <param name="onClose">Called once, with whether the desk could be shown.</param>
    public void OpenSupport(
        SupportView view, IReadOnlyList<string>? tags, Dictionary<long, string>? additionalCustomFields, Action<bool>? onClose) => SetIdentity(() =>
    {
        var allTags = PopulateCommonTags(tags);
        var allFields = PopulateCommonCustomFields(additionalCustomFields);
        switch (view)
        {
            case SupportView.ContactUs:
                m_library.LaunchSupport(allTags, allFields, onClose);
                break;
            case SupportView.MyTickets:
                m_library.ViewMessages(allTags, allFields, onClose);
                break;
            default:
                throw new ArgumentException("Unhandled SupportView type", nameof(view));
        }
    });

    /// <param name="onCheckForUpdates">Called once, with whether somebody has answered the player.</param>
    public void CheckForUpdates(Action<bool>? onCheckForUpdates)
    {
        if (onCheckForUpdates is not null)
            SetIdentity(() => m_library.CheckForUpdates(onCheckForUpdates));
    }

    /// <summary>Determined each time, because another player may have logged in.</summary>
    public void SetIdentity(Action onIdentitySet) => StartRoutine(DetermineIdentityType(identity =>
    {
        if (identity == IdentityType.JWT)
            m_library.SetJWTIdentity(LoginIDs.PID);
        else
            m_library.SetAnonymousIdentity(email: null, Social.LocalUser?.UserName);
        onIdentitySet();
    }));

    /// <summary>Returns all tags, the game's own first.</summary>
    public static List<string> PopulateCommonTags(IReadOnlyList<string>? tags) => [ClientConfig.Instance.Get(ClientConfig.APP_ID), .. tags ?? []];

    /// <param name="customFields">Receives the common fields. Existing values for these are replaced.</param>
    public static Dictionary<long, string> PopulateCommonCustomFields(Dictionary<long, string>? customFields)
    {
        customFields ??= [];
        customFields[DefaultCustomFields[CLIENT_OS]] = OS.GetOperatingSystem();
        customFields[DefaultCustomFields[CLIENT_OS_VERSION]] = OS.GetVersion();
        customFields[DefaultCustomFields[GAME_ID]] = ClientConfig.Instance.Get(ClientConfig.APP_ID);
        customFields[DefaultCustomFields[GAME_VERSION]] = ClientConfig.Instance.Get(ClientConfig.APP_VERSION);
        customFields[DefaultCustomFields[SUPPORT_ID]] = LoginIDs.SupportID;
        return customFields;
    }

    public static IEnumerator DetermineIdentityType(Action<IdentityType> onDetermined)
    {
        var identity = IdentityType.Anonymous;
        if (Settings is { UserAuthMethodVerificationURL: { Length: > 0 } address })
        {
            using var request = WWWManager.RequestContents(address, null);
            yield return request;
            if (request.Status == WWWManager.Status.Success && request.Json?.Flag("jwtEnabled") == true)
                identity = IdentityType.JWT;
        }
        onDetermined(identity);
    }

    protected override void OnCreateInstance()
    {
        var settings = Settings ?? throw new InvalidOperationException("No CustomerSupportSettings found!");
        m_library = CreateNativeLib();
        m_library.Init(settings.AppID, settings.ClientID, settings.ZendeskURL, settings.EnableAnswerBot);
    }

    protected override void OnDestroyed()
    {
        m_library.Dispose();
        base.OnDestroyed();
    }

    private static CustomerSupportSettings? Settings =>
        ApplicationSettings.Instance.GetSettingInstance<CustomerSupportSettings>(CustomerSupportSettings.Prefix);
}
