namespace MORV.Client;

/// <summary>The game's login manager.</summary>
public sealed class MORVLoginManager : LoginManagerV2
{
    private const float SECONDS_BEFORE_REMOVAL = 5;

    [FromLayout] private readonly LocalizationText m_restartButtonText = null!;

    public static new MORVLoginManager? Instance => LoginManager.Instance as MORVLoginManager;

    public LocalizationText RestartButtonText => m_restartButtonText;

    public override bool IsPlayerBanned
    {
        set
        {
            base.IsPlayerBanned = value;

            // Stops the polls, because each one would be refused and open a message box of its own.
            if (value && PlayerDataManager.HasInstance)
                PlayerDataManager.Instance.ClearCachedData();
        }
    }

    /// <summary>Whether loading may continue. Without the service's time, everything would be evaluated as if it were 1970.</summary>
    protected override bool IsClientLoaded => !UIPatching.IsRunning && ServerTimeManager.Instance.HasValidTime;

    /// <summary>False, because otherwise lost preferences would look like a new installation, and cost the player the saved game.</summary>
    protected override bool ResetCIDOnUninstall => false;

    public static bool IsValidAuthenticator(AuthenProvider provider) =>
        provider.IsConcreteAuthenticator() && !Enum_Extension.IsNameObsolete<AuthenProvider>($"{provider}");

    /// <summary>For developers: unlinks all login providers, one after another.</summary>
    public IEnumerator CSRRemoveAllAuthenticators(Action? onComplete)
    {
        foreach (var provider in AuthenProviderFactory.AllProviders.Where(IsValidAuthenticator))
        {
            if (Social.Client?.GetAuthenticator(provider) is not null)
                yield return Runnable.Run(RemoveAuthenticator(provider), nameof(RemoveAuthenticator));
        }
        LoginClient.ForgetAuthenProviders();
        onComplete?.Invoke();
    }

    protected override void RegisterPlayerDataLoadedCallback(Action callback) => SaveDataManager.OnPlayerDataLoaded += callback;

    protected override void UnregisterPlayerDataLoadedCallback(Action callback) => SaveDataManager.OnPlayerDataLoaded -= callback;

    protected override void OnProfileChanged()
    {
        if (GameManager.HasInstance)
            GameManager.Instance.NotifyPlayerDataReload();
    }

    private static IEnumerator RemoveAuthenticator(AuthenProvider provider)
    {
        yield return Wait.RealSeconds(SECONDS_BEFORE_REMOVAL);
        var isOver = false;
        Social.Client!.RemoveAccount(provider, _ => isOver = true);
        yield return Wait.Until(() => isOver);
    }
}
