namespace MORV.Client;

// The authored settings. They belong to the session, except for those that only the client knows, which have an Instance property.
public sealed partial class GameManager
{
    [PublicAPI] public AssetLoader Loader => Session.Loader;

    [PublicAPI] public ActivitySettings ActivitySettings => Session.ActivitySettings;
    [PublicAPI] public AdventureMapSettings AdventureMapSettings => Session.AdventureMapSettings;
    [PublicAPI] public BoardSettings BoardSettings => Session.BoardSettings;
    [PublicAPI] public BountyBoardSettings BountyBoardSettings => Session.BountyBoardSettings;
    [PublicAPI] public CombatSettings CombatSettings => Session.CombatSettings;
    [PublicAPI] public DungeonSettings DungeonSettings => Session.DungeonSettings;
    [PublicAPI] public FindSettings FindSettings => FindSettings.Instance;
    [PublicAPI] public GameSettings GameSettings => Session.GameSettings;
    [PublicAPI] public GoalSettings GoalSettings => Session.GoalSettings;
    [PublicAPI] public GuildSettings GuildSettings => Session.GuildSettings;
    [PublicAPI] public LocSettings LocalizationSettings => Session.LocSettings;
    [PublicAPI] public MercenarySettings MercenarySettings => Session.MercenarySettings;
    [PublicAPI] public PlayerCustomizationSettings PlayerCustomizationSettings => Session.PlayerCustomizationSettings;
    [PublicAPI] public PrecacheSettings PrecacheSettings => PrecacheSettings.Instance;
    [PublicAPI] public PvPSettings PvPSettings => Session.PvPSettings;
    [PublicAPI] public ShopGeneralSettings ShopSettings => Session.ShopSettings;
    [PublicAPI] public SubscriptionSettings SubscriptionSettings => Session.SubscriptionSettings;
    [PublicAPI] public TournamentSettings TournamentSettings => Session.TournamentSettings;
    [PublicAPI] public TowerSettings TowerSettings => Session.TowerSettings;
    [PublicAPI] public MORVUISettings UISettings => MORVUISettings.Instance;
    [PublicAPI] public ZigguratSettings ZigguratSettings => Session.ZigguratSettings;

    /// <summary>Whether all settings have a file. Otherwise the session would silently use the defaults of the class.</summary>
    [PublicAPI] public static bool VerifySettings => RequiredSettings.All(settings => settings is { TID: not tid.NULL });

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
