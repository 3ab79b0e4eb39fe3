using System.Reflection;

namespace MORV.Client;

/// <summary>The hub, from which everything else can be reached.</summary>
/// <param name="initInfo">What to open at the start. Null for the hub alone.</param>
public sealed partial class HomePhase(HomePhaseDestinationInfo? initInfo = null) : GamePhase
{
    /// <summary>How many portraits are loaded in advance: as many as the library shows when it's first opened.</summary>
    private const int PORTRAITS_AHEAD = 15;

    private const int HEROES_A_FRAME = 8, ITEMS_A_FRAME = 100;

    /// <summary>How many frames the loading screen waits for greetings and for the service. Anything that takes longer appears after it.</summary>
    private const int MAX_FRAMES_TO_WAIT = 10;

    private static readonly Dictionary<Destination, Type> sm_destinations = ReflectionFile.LoadTypes<IHomeDestination>(nameof(Destination))
        .SelectMany(type => type.GetCustomAttribute<OpensAttribute>()!.Destinations, (type, destination) => (destination, type))
        .ToDictionary();

    /// <summary>Keeps the bar at the top open until the hub does so itself. On the first visit, the bar opens a frame earlier.</summary>
    private static readonly object sm_barAhead = new();

    private HomePhaseDestinationInfo? m_initInfo = initInfo;
    private IEnumerator? m_readingAhead;
    private bool m_isInitialized, m_isSeen;
    private int m_framesWaited;

    static HomePhase() => AppStatics.OnReset(() => LastSelectedJourneyMode = MapMode.Campaign);

    /// <summary>Each is opened by the <see cref="IHomeDestination"/> that names it.</summary>
    public enum Destination
    {
        None,
        HeroArena,
        RotatingDungeon,
        BossBattle,
        AdventureMap,
        Tower,
        GuildsLandingMap,
        PvP,
        LootLagoon,
        Summoning,
        DailyGoals,
        WeeklyGoals,
        MonthlyGoals,
        PlaytimeGoals,
        GuildGoals,
        Store,
        Market,
        TwilightHalls,
        PvPDefeatSummary,
        BountyBoard,
        FactionStrongholds,
        BuildAnOffer,
        TieredSpender,
        Tournaments,
        TournamentsFightCard,
        Activities,
        Campaign,
        CharacterLibrary,
        Chat,
        DailyRewards,
        Friends,
        GuidingGoals,
        Journey,
        Mailbox,
        News,
    }

    public override string Name => nameof(HomePhase);

    /// <summary>Whether a destination is waiting for the player's name or for an answer from the service before it opens.</summary>
    public bool WaitingForServiceToGoToDestination { get; set; }

    /// <summary>
    /// Whether the hub is still hidden by the loading screen. Greetings already open now, so that they appear together with the hub, and
    /// not just as the player clicks a button.
    /// </summary>
    public static bool IsReadyingHub => GameManager.HasInstance && GameManager.Instance is
        { PhaseIsUpdating: true, CurrentGamePhase: HomePhase { m_isSeen: false, WaitingForServiceToGoToDestination: false } };

    /// <summary>Opens the store that belongs to a destination on top of it, if one is requested.</summary>
    public static void OpenRelatedStore(HomePhaseDestinationInfo info)
    {
        if (info.DestinationStoreTID != tid.NULL && GameManager.Instance.CurrentGamePhase is HomePhase home)
            home.OpenDestination(new(Destination.Store, destinationStoreTID: info.DestinationStoreTID, focusBundleSKU: info.FocusBundleSKU));
    }

    public static bool IsGuildDestination(Destination destination) => destination is Destination.GuildsLandingMap or Destination.GuildGoals;

    public static void GoToDestination(Destination destination) => GoToDestination(new HomePhaseDestinationInfo(destination));

    /// <summary>
    /// Can be called anywhere. In the hub, the destination replaces all open screens. From another phase, the game goes to the hub first.
    /// </summary>
    public static void GoToDestination(HomePhaseDestinationInfo info)
    {
        // The player already has the rewards in a battle's summary, so it can be closed. Whatever waits for that continues.
        UIManager.Instance.GetUI<CombatSummaryUI>()?.OnCloseUI(skipSecondScreen: true);

        var manager = GameManager.Instance;
        if (manager.CurrentGamePhase is not HomePhase home)
            manager.SetNextPhase(new HomePhase(info));
        else if (manager.PhaseIsUpdating)
            home.SwitchTo(info);
        else
            home.m_initInfo = info;
    }

    public static void CloseAllMaps(bool reopenHomeUI)
    {
        if (UIManager.ShuttingDown)
            return;
        foreach (var map in UIManager.Instance.OpenUIs.Select(screen => screen.Owner.Get<IHomeMap>()).OfType<IHomeMap>().ToList())
            map.CloseMap();
        if (reopenHomeUI && !UIManager.Instance.IsOpen<HomeUI>())
            HomeUI.OpenUI();
    }

    /// <summary>Removes the hub at once, because hub and map both use the table.</summary>
    public static void MakeRoomForMap() => UIManager.Instance.GetUI<HomeUI>()?.Owner.IsActive = false;

    public override bool Initialize()
    {
        if (m_isInitialized)
            return true;
        if (m_readingAhead is null)
        {
            base.Initialize();
            Session.SetCurrentGameMode(null);
            PlayerDataManager.Instance.ClearBoardGoalCompleteInfos();
            m_readingAhead = ReadAhead();
        }
        if (m_readingAhead.MoveNext())
            return false;
        HomeUI.OpenUI();
        ResourcesUI.PopResourcesState(sm_barAhead);
        return m_isInitialized = true;
    }

    public override bool Start()
    {
        // One destination may lead to another.
        while (m_initInfo is { } next)
            OpenDestination(next);
        TryHideLoadingScreen();
        return true;
    }

    public override void Update()
    {
        TryHideLoadingScreen();

        // Offers come before messages about goals. The offer manager is created later than the hub.
        if (!(OfferManager.HasInstance && OfferManager.Instance.HasUnseenOffers))
            GoalToaster.Instance.TryPopToast();
    }

    public override bool Uninitialize()
    {
        CloseAllMaps(reopenHomeUI: false);
        return base.Uninitialize();
    }

    /// <summary>Opens the destination above the present screens.</summary>
    public void OpenDestination(HomePhaseDestinationInfo info)
    {
        m_initInfo = null;
        if (sm_destinations.TryGetValue(info.Destination, out var type))
            ((IHomeDestination)Activator.CreateInstance(type)!).Open(info);
        else if (info.Destination != Destination.None)
            UIManager.Instance.GetUI<HomeUI>()?.ShowNotSupported();
    }

    /// <summary>
    /// PERF: the hub and the largest screens would stall the game when they are first opened, so they are loaded behind the loading screen.
    /// That must keep moving, so each step has a frame of its own on the first visit. Later, there is hardly anything left to load. The
    /// lists are copied, because they may change in the meantime.
    /// </summary>
    private static IEnumerator ReadAhead()
    {
        var isFirstTime = !AssetCacher.Instance.IsAssetCached(MORVUISettings.Instance.HomeUITID);
        var areLayoutsRead = false;
        PrecacheSettings.Instance.CacheHomePhaseSceneObjects(() => areLayoutsRead = true);

        List<CombatantInstance> heroes = [];
        foreach (var some in Session.Combatants.ToList().Chunk(HEROES_A_FRAME))
        {
            heroes.AddRange(some.Select(hero => CombatantInstance.CreateUICombatant(Session, hero)).OfType<CombatantInstance>());
            if (isFirstTime)
                yield return null;
        }
        foreach (var hero in heroes.OrderByDescending(hero => hero.PowerRating).Take(PORTRAITS_AHEAD))
            Runnable.Run(AssetFactory.Instance.AsyncLoadAsset<Texture>(hero.Template?.PictureTID("card") ?? tid.NULL, onLoaded: null));
        foreach (var some in Session.ItemSaveDatas.ToList().Chunk(ITEMS_A_FRAME))
        {
            foreach (var item in some)
                item.GetTemplate(Session.Loader);
            if (isFirstTime)
                yield return null;
        }
        if (!isFirstTime)
            yield break;

        _ = Session.LocSettings;
        yield return null;
        AlertDispatcher.StartWaitingHandlers();
        while (!areLayoutsRead)
            yield return null;
        yield return null;
        ScreenBackdrop.WarmUp(MORVUISettings.Instance.HomeUITID);
        yield return null;
        AudioManager.StartMusic("hub");
        yield return null;
        ResourcesUI.PushResourcesState(sm_barAhead, MORVUISettings.Instance.HomePhaseResourcesState);
        yield return null;
    }

    private void TryHideLoadingScreen()
    {
        if (m_isSeen)
            return;
        if (IsStillReadying() && m_framesWaited++ < MAX_FRAMES_TO_WAIT)
            return;
        m_isSeen = true;
        LoadingScreen.Hide();
    }

    /// <summary>
    /// Whether the loading screen should stay a little longer. While the game is waiting for the service, no button works, and a map opens
    /// some of its parts a frame later than the rest.
    /// </summary>
    private static bool IsStillReadying() => UIManager.Instance.GetUI<HomeUI>() is { IsPopUpAhead: true }
        || ServiceManager.Instance.BlockingNetworkCommunicationsActive
        || UIManager.Instance.IsInTransition && UIManager.Instance.IsOpen<IHomeMap>();

    private void SwitchTo(HomePhaseDestinationInfo info)
    {
        if (UIManager.Instance.GetUI<IHomeMap>() is { } map && map.Holds(info.Destination))
        {
            CloseTrackedUIsNotOfType<IHomeMap>();
            map.OpenSecondaryUI(info);
            return;
        }
        CloseTrackedUIsNotOfType<HomeUI>();
        CloseAllMaps(reopenHomeUI: true);
        OpenDestination(info);
    }
}
