namespace MORV.Client;

// The authored settings. They belong to the session, except for those that only the client knows, which have an Instance property.
public sealed partial class GameManager
{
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
        Session.TowerSettings,
    ];
}
