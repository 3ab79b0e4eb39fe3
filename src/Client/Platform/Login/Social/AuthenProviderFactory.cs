using System.Reflection;

namespace Platform.Login;

/// <summary>The login providers that are available on this device.</summary>
public sealed class AuthenProviderFactory : Singleton<AuthenProviderFactory>
{
    public const string REFLECTION_FILE = "SocialCreators";

    /// <summary>The size of an array that is indexed by provider.</summary>
    public static readonly int NUM_AUTHENTICATORS = Enum_Extension.Max<AuthenProvider>() + 1;

    private static string sm_authVersion = "";

    private readonly Dictionary<AuthenProvider, ISocialCreator> m_creatorMap = [];

    /// <summary>Only creators whose full name contains this text are used. Set once, by the login client.</summary>
    public static string AuthVersion
    {
        get => sm_authVersion.Length > 0 ? sm_authVersion : throw new InvalidOperationException("AuthVersion not set!");
        set => sm_authVersion = sm_authVersion.Length == 0 ? value : throw new InvalidOperationException("AuthVersion already set!");
    }

    /// <summary>All providers in ascending order, whether they are available on this device or not.</summary>
    public static IEnumerable<AuthenProvider> AllProviders => Enumerable.Range(0, NUM_AUTHENTICATORS).Select(slot => (AuthenProvider)slot);

    public static ISocialCreator? GetCreator(AuthenProvider provider) => Instance.m_creatorMap.GetValueOrDefault(provider);

    public static bool IsValid(AuthenProvider provider) => GetCreator(provider) is not null;

    public static bool IsSocialCreator(Type type) => !type.IsAbstract && type.IsAssignableTo(typeof(ISocialCreator));

    protected override void OnCreateInstance()
    {
        LoginClient.VerifyCreate();
        foreach (var type in ReflectionFile.LoadTypes(REFLECTION_FILE, IsSocialCreator))
        {
            if (type.FullName!.Contains(AuthVersion) && IsAvailable(type) && Activator.CreateInstance(type) is ISocialCreator creator)
                m_creatorMap[creator.ProviderID] = creator;
        }
        if (m_creatorMap.Count == 0)
            throw new NotSupportedException("No ISocialCreator implementations found");
    }

    private static bool IsAvailable(Type creator) =>
        (bool)(creator.GetProperty("IsAvailableForDevice", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)
            ?.GetValue(null) ?? true);
}

/// <summary>
/// Creates a provider's authenticator. Implementations are found by reflection. A static property "IsAvailableForDevice" can exclude one.
/// </summary>
public interface ISocialCreator
{
    AuthenProvider ProviderID { get; }

    ISocialBackend Create();
}
