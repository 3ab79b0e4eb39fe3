namespace MORV.Client;

// The authored settings. They are read from the session, and from the Instance of those that only the client knows.
public sealed partial class GameManager
{
    /// <summary>Each has its file. Where one is missing, the session would quietly play by the defaults of its class.</summary>
    public static bool VerifySettings => RequiredSettings.All(settings => settings is { TID: not tid.NULL });

    /// <summary>The content has changed: they are read anew.</summary>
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
        Session.TowerSettings,
    ];
}
