using Platform.Guilds;

namespace MORV.Client;

/// <summary>
/// A notification at the edge of the screen which says that a guild has accepted the player. It disappears by itself, and a click leads to
/// the guild.
/// </summary>
public sealed class GuildToastUI : Component
{
    private const string GOAL_COMPLETE_PARAM = "goalComplete";

    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_titleText = null!;

    private GuildInfo? m_guildInfo;

    /// <returns>Null if there is no guild, or a notification is already open, because both the hub and the way to the guild may ask for one.</returns>
    public static GuildToastUI? OpenUI(GuildInfo? guildInfo)
    {
        if (guildInfo is null || UIManager.Instance.IsOpen<GuildToastUI>())
            return null;
        var toast = UIManager.OpenTracked<GuildToastUI>(MORVUISettings.Instance.GuildToastUITID);
        toast?.Initialize(guildInfo);
        return toast;
    }

    public void Initialize(GuildInfo guildInfo)
    {
        m_guildInfo = guildInfo;
        Refresh();
    }

    private void Refresh()
    {
        if (m_guildInfo is not null)
        {
            m_titleText.SetMadlibArgs("GUILD_NAME", MORVGuildManager.NameOf(m_guildInfo));
            var bannerTID = GuildBanners.BannerImageSDDTIDFromKey(GuildBanners.BannerImageKeyFromURL(m_guildInfo.BannerImageUrl));
            var sprite = DisplayDataUtils.GetIcon(bannerTID) ?? DisplayDataUtils.GetIcon(Session.GuildSettings.DefaultBannerImageTID);
            m_icon.Owner.IsActive = GuildBanners.ApplyBannerSpriteToIcon(m_icon, sprite);
        }
        UIUtils.SetTrigger(Owner.Get<Animator>(), GOAL_COMPLETE_PARAM);
        AudioManager.PlaySound("goal");
    }

    [FromLayout]
    private void OnClicked()
    {
        if (UIManager.Instance.IsOpen<HomeUI>() && !GoalToastUI.IgnoreClick())
            HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
    }

    /// <summary>Called at the end of the animation.</summary>
    [AnimatorEvent]
    private void OnGoalExit() => UIManager.CloseUI(this);
}
