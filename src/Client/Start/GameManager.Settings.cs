namespace MORV.Client;

// The authored settings. They belong to the session, except for those that only the client knows, which have an Instance property.
public sealed partial class GameManager
{
    public AssetLoader Loader => Session.Loader;

    public ActivitySettings ActivitySettings => Session.ActivitySettings;
    public AdventureMapSettings AdventureMapSettings => Session.AdventureMapSettings;
    public BoardSettings BoardSettings => Session.BoardSettings;
    public BountyBoardSettings BountyBoardSettings => Session.BountyBoardSettings;
    public CombatSettings CombatSettings => Session.CombatSettings;
    public DungeonSettings DungeonSettings => Session.DungeonSettings;
    public FindSettings FindSettings => FindSettings.Instance;
    public GameSettings GameSettings => Session.GameSettings;
    public GoalSettings GoalSettings => Session.GoalSettings;
    public GuildSettings GuildSettings => Session.GuildSettings;
    public LocSettings LocalizationSettings => Session.LocSettings;
    public MercenarySettings MercenarySettings => Session.MercenarySettings;
    public PlayerCustomizationSettings PlayerCustomizationSettings => Session.PlayerCustomizationSettings;
    public PrecacheSettings PrecacheSettings => PrecacheSettings.Instance;
    public PvPSettings PvPSettings => Session.PvPSettings;
    public ShopGeneralSettings ShopSettings => Session.ShopSettings;
    public SubscriptionSettings SubscriptionSettings => Session.SubscriptionSettings;
    public TournamentSettings TournamentSettings => Session.TournamentSettings;
    public TowerSettings TowerSettings => Session.TowerSettings;
    public MORVUISettings UISettings => MORVUISettings.Instance;
    public ZigguratSettings ZigguratSettings => Session.ZigguratSettings;

    /// <summary>Whether all settings have a file. Otherwise the session would silently use the defaults of the class.</summary>
    public static bool VerifySettings => RequiredSettings.All(settings => settings is { TID: not tid.NULL });

    /// <summary>Called when the content has changed. The settings are loaded again when they are next needed.</summary>
    public static void ForgetSettings()
    {
        sm_session?.ForgetSettings();
        if (ApplicationSettings.HasInstance)
            ApplicationSettings.Instance.Reload();
    }

    private static IEnumerable<TemplateObject?> RequiredSettings =>
    [
        FindSettings.Instance,
        MORVUISettings.Instance,
        PrecacheSettings.Instance,
        Session.ActivitySettings,
        Session.AdventureMapSettings,
        Session.BoardSettings,
        Session.BountyBoardSettings,
        Session.CombatSettings,
        Session.DungeonSettings,
        Session.GameSettings,
        Session.GoalSettings,
        Session.GuildSettings,
        Session.LocSettings,
        Session.MercenarySettings,
        Session.PlayerCustomizationSettings,
        Session.PvPSettings,
        Session.SegmentationSettings,
        Session.ShopSettings,
        Session.SubscriptionSettings,
        Session.TowerSettings,
    ];
}
