using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Client;

/// <summary>The screen for creating a guild, with its name, its banner, and who may join.</summary>
public sealed class CreateGuildUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CreateGuildUI));

    [FromLayout] private readonly CurrencyButtonObjects m_createGuildButtons = null!;
    [FromLayout] private readonly TooltipArea m_disabledCreateTooltipArea = null!;
    [FromLayout] private readonly SceneObject m_loadingSwirly = null!;
    [FromLayout] private readonly TextField? m_guildNameInputField;
    [FromLayout] private readonly Toggle? m_privateToggle;
    [FromLayout] private readonly GuildBannerChoice m_banners = null!;

    /// <summary>The reasons why the button can't be pressed yet.</summary>
    [FromLayout] private readonly LocalizationText m_provideGuildNameErrorMessage = new(), m_chooseGuildBannerErrorMessage = new();

    /// <summary>Whether the screen is already open. If so, it keeps what the player has filled in.</summary>
    private bool m_initialized;

    /// <summary>Whether an answer was lost. The guild may already have been created and paid for.</summary>
    private bool m_mayBeFounded;

    /// <summary>The message that explains who may join.</summary>
    private MessageBox? m_messageBox;

    private string GuildName => m_guildNameInputField?.Text ?? "";

    private static MORVGuildManager Manager => MORVGuildManager.Instance;
    private static GuildSettings Settings => Session.GuildSettings;

    private bool CanSubmitCreateGuildRequest =>
        GuildName.Length > 0 && m_banners.Selected is not null && Session.CanSpendAmount(Settings.CreateGuildCost);

    public static CreateGuildUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<CreateGuildUI>(MORVUISettings.Instance.CreateGuildUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        if (m_initialized)
            return;
        m_initialized = true;
        m_guildNameInputField?.MaxLength = Settings.MaxGuildNameLength;
        m_guildNameInputField?.SetSilently("");
        m_privateToggle?.SetSilently(false);
        m_banners.OnChosen = UpdateCreateGuildButton;
        m_createGuildButtons.Initialize(interactable: SubmitCreateGuildRequest, nonInteractable: OnDisabledCreateClicked);
        m_loadingSwirly.IsActive = false;
        m_banners.Initialize(sm_log);
        UpdateCreateGuildButton();
    }

    /// <summary>
    /// Updates the button when something has been filled in or bought. While the guild is being created, the button stays disabled.
    /// </summary>
    public void UpdateCreateGuildButton()
    {
        m_disabledCreateTooltipArea.Text = GuildName.Length == 0 ? m_provideGuildNameErrorMessage
            : m_banners.Selected is null ? m_chooseGuildBannerErrorMessage
            : null;
        m_createGuildButtons.Initialize(Settings.CreateGuildCost, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
        m_createGuildButtons.SetInteractable(CanSubmitCreateGuildRequest && !m_loadingSwirly.IsActive);
    }

    public void OnPrivateGuildToggleClicked(bool isPrivate) => m_messageBox = MessageBox.OK(
        isPrivate ? Session.LocSettings.ToPrivateGuildWarningText : Session.LocSettings.ToPublicGuildWarningText, () => m_messageBox = null);

    public void SubmitCreateGuildRequest()
    {
        if (m_banners.Selected is not { } banner)
        {
            MessageBox.OK(Settings.BannerRequiredToCreateText);
            return;
        }
        m_createGuildButtons.SetInteractable(false);
        m_loadingSwirly.IsActive = true;
        var status = m_privateToggle is { IsOn: true } ? GuildRecruitmentStatus.INVITE : GuildRecruitmentStatus.OPEN;
        if (!Manager.CreateGuild(GuildName, GuildName, banner.Key, motD: "", status))
            OnGuildCreated(ServerResponseNull, null);
    }

    protected override void OnCreated() => m_privateToggle?.Changed += OnPrivateGuildToggleClicked;

    protected override void OnActivated()
    {
        Listen(typeof(GuildManager), nameof(GuildManager.OnGuildCreated), OnGuildCreated);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), UpdateCreateGuildButton);
    }

    protected override void OnDeactivated()
    {
        MessageBox.Close(m_messageBox);
        m_messageBox = null;
        m_initialized = false;
        m_mayBeFounded = false;
    }

    private void OnDisabledCreateClicked()
    {
        if (Settings.CreateGuildCost is { } cost && !Session.CanSpendAmount(cost))
            NotEnoughCurrencyUI.OpenUI(cost);
        else
            m_disabledCreateTooltipArea.ShowTooltip();
    }

    private void OnGuildCreated(GuildErrorCode code, GuildInfo? guild)
    {
        m_loadingSwirly.IsActive = false;
        switch (code)
        {
            case None when Manager.LocalGuildInfo is not null:
                GoToGuildLandingMap();
                return;
            case CreateAlreadyInGuild when m_mayBeFounded:
                PlayerDataManager.Instance.ForcePlayerDataReload();
                return;
            case CreateAlreadyInGuild:
                // A guild to which the player had applied has accepted them meanwhile.
                GoToGuildLandingMap();
                return;
            case None:
                Manager.GetPlayerGuild((_, _) => GoToGuildLandingMap());
                return;
            case NameTaken:
                MessageBox.OK(Settings.GuildNameTakenText);
                break;
            case InvalidGuildName:
                MessageBox.Close(Settings.InvalidGuildNameText);
                break;
            case ServerResponseNull:
                m_mayBeFounded = true;
                ServiceManager.ShowErrorMessage(
                    PlayerDataResponseStatus.ServerResponseNull, SubmitCreateGuildRequest, PlayerDataManager.Instance.ForcePlayerDataReload,
                    nameof(GuildManager.CreateGuild));
                break;
            default:
                MessageBox.OK(Settings.FailedToCreateGuildText);
                break;
        }
        UpdateCreateGuildButton();
    }

    private static void GoToGuildLandingMap()
    {
        if (GameManager.Instance.CurrentGamePhase is HomePhase)
            HomePhase.GoToDestination(HomePhase.Destination.GuildsLandingMap);
    }

    [FromLayout]
    private void OnNameChanged(string name) => UpdateCreateGuildButton();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
