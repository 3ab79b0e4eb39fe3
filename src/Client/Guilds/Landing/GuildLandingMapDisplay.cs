using Platform.Guilds;

namespace MORV.Client;

/// <summary>The guild's landing map behind its screen, and what a click on its objects opens.</summary>
public sealed class GuildLandingMapDisplay
{
    /// <summary>Null while the map isn't shown.</summary>
    public GuildLandingMapAppearanceVisual? GuildLandingMapAppearance { get; private set; }

    private static GuildSettings Settings => Session.GuildSettings;
    private static IGuildEvents? Events => CoreManagers.FindManager<IGuildEvents>();

    public void Init(int targetTID, int targetShopTID, string focusBundleSKU, GuildUI guildUI)
    {
        CreateAppearance();
        if (guildUI.HasCompletedGuildTutorial)
            OpenSecondaryUI(targetTID, targetShopTID, focusBundleSKU, guildUI);
    }

    public void CreateAppearance()
    {
        if (GuildLandingMapAppearance is not null
            || GameObjectPool.GetFromPool<GuildLandingMapAppearanceVisual>(Settings.GuildsLandingMapTID) is not { } map)
            return;
        GuildLandingMapAppearance = map;
        map.Owner.IsActive = true;
        map.Initialize(this);
        EnvironmentRenderStateManager.Instance.PushState(Settings.RenderStateTID, map);
    }

    public void Deinit() => DestroyAppearance();

    public void DestroyAppearance()
    {
        if (GuildLandingMapAppearance is not { } map || EnvironmentRenderStateManager.ShuttingDown || GameManager.ShuttingDown)
            return;
        GuildLandingMapAppearance = null;
        map.Deinit();
        EnvironmentRenderStateManager.Instance.PopState();
    }

    /// <summary>If several targets are given, only the first one is opened.</summary>
    /// <param name="targetTID">The settings of the ziggurat, the guild boss fight, or one of the guild's goals.</param>
    /// <param name="targetShopTID">Opens the guild's shop unless it is 0.</param>
    public void OpenSecondaryUI(int targetTID, int targetShopTID, string focusBundleSKU, GuildUI guildUI)
    {
        if (targetTID != tid.NULL && targetTID == ZigguratSettings.DefaultTID)
            OpenZiggurat();
        else if (targetTID != tid.NULL && targetTID == Settings.GuildBossEncounters.FirstOrDefault())
            OpenGuildBoss();
        else if (AssetCacher.Instance.CacheAsset<TemplateObject>(targetTID) is MORVGoalTemplate)
            guildUI.OnGoalsButtonClicked();
        else if (targetShopTID != tid.NULL)
            guildUI.OpenGuildShop(focusBundleSKU);
    }

    public void OpenZiggurat()
    {
        if (Events is not { } events)
            ShowComingSoon();
        else if (events.HasZiggurat && events.IsZigguratActive)
            events.OpenZiggurat();
        else if (events.HasZiggurat)
            events.OpenZigguratRecap();
        else if (GuildManager.Instance.LocalPlayerInfo is { Role: GuildMemberRole.MEMBER })
            MORVGuildManager.ShowWhoMayStartZiggurat();
        else if (GuildManager.Instance.HasLocalPlayerInfo)
            events.OpenZigguratUnlock(UnlockZiggurat);
    }

    public void UnlockZiggurat() => Events?.StartZiggurat(() => Events.OpenZiggurat());

    public void OpenGuildBoss()
    {
        if (GuildLandingMapAppearance is null)
            return;
        if (Events is { } events)
            events.OpenGuildBoss();
        else
            ShowComingSoon();
    }

    public static void ShowComingSoon() => MessageBox.OK(Settings.GuildFeatureComingSoonText);
}
