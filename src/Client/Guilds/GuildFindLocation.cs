namespace MORV.Client;

/// <summary>The guild as a place where things can be found. The location data says where in the guild, such as "GuildChest".</summary>
internal sealed class GuildFindLocation(GuildSettings rule) : HubFindLocation<GuildSettings>(rule), IConditionallyReachableSpecialMarketFeature
{
    private EncounterCardTemplate? Boss => Session.Loader.LoadAsset<EncounterCardTemplate>(BossTID);

    private int BossTID => Rule.GuildBossEncounters.FirstOrDefault();

    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) =>
        AppearanceOf(locationData)?.SpriteTID ?? tid.NULL;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        AppearanceOf(locationData)?.Name;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Rule.GuildsUnlocked(Session) ? null : Session.LocSettings.GuildsLockedText;

    public bool IsReachable(GameSession session) => Rule.GuildsUnlocked(session);

    public void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU) =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(
            HomePhase.Destination.GuildsLandingMap, destinationStoreTID: storeTID, focusBundleSKU: focusBundleSKU));

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => new(HomePhase.Destination.GuildsLandingMap, locationData switch
    {
        GuildSettings.BOSS_FIGHT_NAME => BossTID,
        GuildSettings.ZIGGURAT_NAME => ZigguratSettings.DefaultTID,
        _ => tid.NULL,
    });

    private AppearanceComponent? AppearanceOf(string? locationData) => locationData switch
    {
        GuildSettings.BOSS_FIGHT_NAME => Boss?.Appearance,
        GuildSettings.GUILD_CHEST_NAME => FindSettings.Instance.GuildChestFindEntryAppearance,
        GuildSettings.ZIGGURAT_NAME => FindSettings.Instance.ZigguratFindEntryAppearance,
        _ => null,
    };
}
