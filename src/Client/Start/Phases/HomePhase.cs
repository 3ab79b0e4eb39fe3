using System.Reflection;

namespace MORV.Client;

/// <summary>The hub, from which all else is reached.</summary>
/// <param name="initInfo">What it opens when it starts; null: only the hub.</param>
public sealed partial class HomePhase(HomePhaseDestinationInfo? initInfo = null) : GamePhase
{
    /// <summary>As many as the library shows at its first opening.</summary>
    private const int PORTRAITS_AHEAD = 15;

    private const int HEROES_A_FRAME = 8, ITEMS_A_FRAME = 100;

    /// <summary>For so long the loading screen waits for what greets the player, and for the service. What takes longer comes after it.</summary>
    private const int MAX_FRAMES_TO_WAIT = 10;

    private static readonly Dictionary<Destination, Type> sm_destinations = ReflectionFile.LoadTypes<IHomeDestination>(nameof(Destination))
        .SelectMany(type => type.GetCustomAttribute<OpensAttribute>()!.Destinations, (type, destination) => (destination, type))
        .ToDictionary();

    /// <summary>Holds the bar at the top until the hub does: the first time it opens a frame earlier.</summary>
    private static readonly object sm_barAhead = new();

    private HomePhaseDestinationInfo? m_initInfo = initInfo;
    private IEnumerator? m_readingAhead;
    private bool m_isInitialized, m_isSeen;
    private int m_framesWaited;

    static HomePhase() => AppStatics.OnReset(() => LastSelectedJourneyMode = LastSelectedMapMode = MapMode.Campaign);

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
        Bag,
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

    /// <summary>A destination has asked the service something, and opens when that is answered.</summary>
    public bool WaitingForServiceToGoToDestination { get; set; }

    /// <summary>
    /// The hub still waits behind the loading screen. What greets the player opens there already: both come into view together, and no
    /// hand that reaches for a button is overtaken.
    /// </summary>
    public static bool IsReadyingHub => GameManager.HasInstance && GameManager.Instance is
        { PhaseIsUpdating: true, CurrentGamePhase: HomePhase { m_isSeen: false, WaitingForServiceToGoToDestination: false } };

    /// <summary>Whether a class opens it. Buttons that lead nowhere stay hidden.</summary>
    public static bool HasWayTo(Destination destination) => sm_destinations.ContainsKey(destination);

    /// <summary>On top of a destination: the store that goes with it, if one is asked for.</summary>
    public static void OpenRelatedStore(HomePhaseDestinationInfo info)
    {
        if (info.DestinationStoreTID != tid.NULL && HasWayTo(Destination.Store) && GameManager.Instance.CurrentGamePhase is HomePhase home)
            home.OpenDestination(new(Destination.Store, destinationStoreTID: info.DestinationStoreTID, focusBundleSKU: info.FocusBundleSKU));
    }

    public static bool IsGuildDestination(Destination destination) => destination is Destination.GuildsLandingMap or Destination.GuildGoals;

    public static void GoToDestination(Destination destination) => GoToDestination(new HomePhaseDestinationInfo(destination));

    /// <summary>From anywhere: in the hub it takes the place of all that is open, from elsewhere the way leads there first.</summary>
    public static void GoToDestination(HomePhaseDestinationInfo info)
    {
        // What the summary of a battle tells of is the player's already, and whatever waits for its end goes on.
        UIManager.Instance.GetUI<CombatSummaryUI>()?.OnCloseUI(skipSecondScreen: true);

        var manager = GameManager.Instance;
        if (manager.CurrentGamePhase is not HomePhase home)
            manager.SetNextPhase(new HomePhase(info));
        else if (manager.PhaseIsUpdating)
            home.SwitchTo(info);
        else
            home.m_initInfo = info;
    }

    /// <summary>In the hub it comes over what is open, so that the way back leads there; from elsewhere it is gone to.</summary>
    public static void OpenOnTop(Destination destination)
    {
        if (GameManager.Instance is { PhaseIsUpdating: true, CurrentGamePhase: HomePhase home })
            home.OpenDestination(new HomePhaseDestinationInfo(destination));
        else
            GoToDestination(destination);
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

    /// <summary>
    /// At once: hub and map each lay the table, so the one must be gone before the other comes. Who comes back from the map isn't greeted:
    /// the hub is there without a loading screen, and a greeting would come under a hand that reaches for a button.
    /// </summary>
    public static void MakeRoomForMap()
    {
        PopUpQueue.Instance.EndAnnouncements();
        UIManager.Instance.GetUI<HomeUI>()?.Owner.IsActive = false;
    }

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
        // One may lead on to another.
        while (m_initInfo is { } next)
            OpenDestination(next);
        TryHideLoadingScreen();
        if (!UIManager.Instance.IsOpen<AdventureMapUI>())
            AdventureMapUI.ForgetCompletedBoard();
        return true;
    }

    public override void Update()
    {
        TryHideLoadingScreen();

        // What greets the player comes first. An offer that waits for the next visit holds nothing back.
        if (UIManager.Instance.GetUI<HomeUI>() is not { IsBetweenPopUps: true })
            GoalToaster.Instance.TryPopToast();
    }

    public override bool Uninitialize()
    {
        CloseAllMaps(reopenHomeUI: false);
        return base.Uninitialize();
    }

    /// <summary>
    /// PERF: the hub and the largest screens would stall at their first opening. Behind the loading screen nobody minds, as long as that
    /// still moves: so the first time each step has a frame of its own. Later there is hardly anything left to read.
    /// What comes or goes meanwhile doesn't matter, so these are copies of the lists.
    /// </summary>
    private static IEnumerator ReadAhead()
    {
        var isFirstTime = !AssetCacher.Instance.IsAssetCached(MORVUISettings.Instance.m_homeUITID);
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
        ScreenBackdrop.WarmUp(MORVUISettings.Instance.m_homeUITID);
        yield return null;
        AudioManager.StartMusic("hub");
        yield return null;
        ResourcesUI.PushResourcesState(sm_barAhead, MORVUISettings.Instance.m_homePhaseResourcesState);
        yield return null;
    }

    /// <summary>Whoever comes for a place that the service is asked for first shall not see the hub flash up on the way.</summary>
    private void TryHideLoadingScreen()
    {
        if (m_isSeen || WaitingForServiceToGoToDestination)
            return;
        if (IsStillReadying() && m_framesWaited++ < MAX_FRAMES_TO_WAIT)
            return;
        m_isSeen = true;
        LoadingScreen.Hide();
    }

    /// <summary>
    /// While the service is waited for, no button works: neither the hub's nor the greeting's. And a map opens some of its parts a frame
    /// later than the rest.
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

    private void OpenDestination(HomePhaseDestinationInfo info)
    {
        m_initInfo = null;
        if (sm_destinations.TryGetValue(info.Destination, out var type))
            ((IHomeDestination)Activator.CreateInstance(type)!).Open(info);
        else if (info.Destination != Destination.None)
            UIManager.Instance.GetUI<HomeUI>()?.ShowNotSupported();
    }
}
