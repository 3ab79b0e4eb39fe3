namespace MORV.Client;

/// <summary>Shows the console's button and its screen, in the landscape or the portrait layout. Without a console it is destroyed at once.</summary>
[StartsWithGame(StartOrder.Console)]
public sealed class CSRManager : MonoSingleton<CSRManager>
{
    private const int LINES_KEPT = 250;

    private static readonly Lock sm_syncObject = new();
    private static bool? sm_enabled;
    private static CSRLogReactor? sm_csrLogReactor;

    [FromLayout, TemplateIDField] private readonly int m_landscapeTID, m_portraitTID;

    private readonly List<string> m_newMessages = [];
    private SceneObject? m_csrButton, m_csrLandscapeMenu, m_csrPortraitMenu;
    private CSRGui? m_guiBehavior;
    private bool m_isPortraitMode;

    /// <summary>Whether a message box is open. The console would hide it.</summary>
    private bool m_isGameAsking;

    static CSRManager() => AppStatics.OnReset(() =>
    {
        sm_csrLogReactor?.Uninstall();
        sm_enabled = null;
        sm_csrLogReactor = null;
    });

    /// <summary>Whether there is a console. The setting is only read on first use.</summary>
    public static bool CSREnabled => sm_enabled ??= CSRCommandSettings.Current?.CSRCommandsEnabled == true;

    /// <summary>Outlives the manager. Null if there is no console.</summary>
    public static CSRLogReactor? LogReactor => sm_csrLogReactor;

    /// <summary>The layout that is currently used; null if the console is closed.</summary>
    public SceneObject? CsrMenu { get; private set; }

    [PublicAPI] public bool CSRButtonActive => m_csrButton.OrNone()?.IsActiveInScene == true;

    public bool CSRMenuIsOn => CsrMenu.Alive();

    /// <summary>Whether the console is visible. False while it is hidden because of a message box.</summary>
    public bool IsCSRMenuSeen => CsrMenu.OrNone()?.IsActive == true;

    public static bool ShouldShowPortraitMode => Device.ScreenSize.X < Device.ScreenSize.Y;

    public void ShowCSRButton(bool show)
    {
        if (CSREnabled)
            m_csrButton.OrNone()?.IsActive = show;
    }

    public void ShowCSRMenu()
    {
        if (!CSREnabled || CSRMenuIsOn)
            return;
        m_csrLandscapeMenu = AssetFactory.Instance.InstantiateAsset(m_landscapeTID, Owner);
        if (m_csrLandscapeMenu is null)
            return;
        m_csrPortraitMenu = AssetFactory.Instance.InstantiateAsset(m_portraitTID, Owner);
        FollowOrientation();
    }

    [FromLayout]
    public void ToggleCSRMenu()
    {
        if (IsCSRMenuSeen)
            OnCSRMenuClosed();
        else if (CSRMenuIsOn)
            CsrMenu!.IsActive = true;
        else
            ShowCSRMenu();
    }

    /// <summary>Closes an open drop-down list, or otherwise the console.</summary>
    public void GoBack()
    {
        if (CsrMenu.OrNone()?.All<DropDown>().Exists(list => list.CloseList()) != true)
            OnCSRMenuClosed();
    }

    public void OnCSRMenuClosed()
    {
        m_csrLandscapeMenu?.Destroy();
        m_csrPortraitMenu?.Destroy();
        m_csrLandscapeMenu = null;
        m_csrPortraitMenu = null;
        CsrMenu = null;
        m_guiBehavior = null;
    }

    /// <summary>Called when the configuration has been loaded, so that <see cref="CSREnabled"/> is determined again.</summary>
    internal static void ForgetWhetherEnabled() => sm_enabled = null;

    protected override void OnUpdate()
    {
        if (!CSREnabled)
            return;
        ShowNewMessages();
        FollowOrientation();
        MakeRoomForBoxes();
    }

    protected override void OnDestroyed()
    {
        sm_csrLogReactor?.m_onLogMessage -= OnLogMessage;
        m_csrButton = null;
        OnCSRMenuClosed();
    }

    /// <summary>Called when the manager is first needed. Its layout also contains the commands, which register themselves.</summary>
    private static CSRManager? CreateSingleton()
    {
        var owner = CSREnabled
            ? AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Console/CSRManager"))
            : new SceneObject(nameof(CSRManager));
        if (owner is null)
            return null;
        var manager = owner.Get<CSRManager>() ?? owner.Add<CSRManager>();
        CSR.SubSys.Status($"CSRManager loaded - CSREnabled[{CSREnabled}] CommandCount[{(CSREnabled ? CSRCommandProcessor.CommandMap.Count : 0)}]");
        manager.OnCSRLoaded();
        return manager;
    }

    private void OnCSRLoaded()
    {
        if (!CSREnabled)
        {
            CSRCommandProcessor.UnregisterAllCommands();
            Owner.Destroy();
            return;
        }

        Owner.IsActive = true;
        Session.Switches.CSREnabled = true;
        m_csrButton = Owner.Children.FirstOrDefault();
        if (sm_csrLogReactor is null)
            Logger.InstallReactor(sm_csrLogReactor = new(LINES_KEPT, "LogCSR", LogLevel.None));
        sm_csrLogReactor.m_onLogMessage += OnLogMessage;
    }

    private void ShowNewMessages()
    {
        List<string> lines;
        lock (sm_syncObject)
        {
            if (m_newMessages.Count == 0)
                return;
            lines = [.. m_newMessages];
            m_newMessages.Clear();
        }
        foreach (var line in lines)
            m_guiBehavior.OrNone()?.OnNewMessage(line);
    }

    /// <summary>Swaps the two layouts when the window changes between landscape and portrait.</summary>
    private void FollowOrientation()
    {
        if (!m_csrLandscapeMenu.Alive() || (CSRMenuIsOn && ShouldShowPortraitMode == m_isPortraitMode))
            return;
        m_isPortraitMode = ShouldShowPortraitMode;
        var (shown, hidden) = m_isPortraitMode && m_csrPortraitMenu.Alive()
            ? (m_csrPortraitMenu, m_csrLandscapeMenu)
            : (m_csrLandscapeMenu, m_csrPortraitMenu);
        hidden?.IsActive = false;
        shown.IsActive = true;
        if (hidden?.Get<CSRCommandsView>() is { } other)
            shown.Get<CSRCommandsView>()?.GrabSettings(other);

        CsrMenu = shown;
        m_guiBehavior = shown.GetBelow<CSRGui>(inactiveToo: true);
        m_guiBehavior?.OnClose = OnCSRMenuClosed;
        m_guiBehavior?.PopulateCSRLogs(sm_csrLogReactor!.Lines);
    }

    /// <summary>
    /// Hides the console when a message box opens, and shows it again when the box closes. Meanwhile the button can bring the console
    /// back, in case the box can't be answered.
    /// </summary>
    private void MakeRoomForBoxes()
    {
        var isAsking = UIManager.HasInstance && UIManager.Instance.IsOpen<MessageBox>();
        if (isAsking == m_isGameAsking)
            return;
        m_isGameAsking = isAsking;
        CsrMenu.OrNone()?.IsActive = !isAsking;
    }

    /// <summary>May be called on any thread, so the line is shown in the next frame. If no screen is open, it is only kept in the log.</summary>
    private void OnLogMessage(string line)
    {
        if (m_guiBehavior is null)
            return;
        lock (sm_syncObject)
            m_newMessages.Add(line);
    }
}
