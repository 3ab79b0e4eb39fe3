namespace MORV.Client;

/// <summary>The options on their tabs. Next to them: the player, the button that links another device, and the one that quits the game.</summary>
public sealed class OptionsUI : TabbedUI
{
    private const string SOCIAL_TAB_NAME = "Social";

    [FromLayout] private readonly Label m_versionText = null!, m_playerName = null!, m_playerTitle = null!;
    [FromLayout] private readonly ButtonObjects m_linkDeviceButton = null!;
    [FromLayout] private readonly CoreButton m_editPlayerHandleButton = null!;
    [FromLayout] private readonly SceneObject m_playerAvatarAnchor = null!;
    [FromLayout] private readonly Image m_squarePlayerAvatarImage = null!, m_nonSquarePlayerAvatarImage = null!, m_avatarFrameImage = null!;

    /// <param name="minimalOptions">Whether to leave out the pages about the game, as on the title screen.</param>
    /// <param name="tabName">The tab to select, or null for the first one.</param>
    public static OptionsUI? OpenUI(bool minimalOptions = false, string? tabName = null)
    {
        var screen = UIManager.OpenTracked<OptionsUI>(MORVUISettings.Instance.BoardOptionsUITID);
        screen?.Initialize(minimalOptions, tabName);
        return screen;
    }

    /// <summary>Handles a click on the player's avatar: on most screens it opens the options, and from there the player's customisation.</summary>
    public static void HandlePlayerAvatarClicked()
    {
        if (UIManager.Instance.IsOpen<OptionsUI>())
            PlayerCustomizeUI.OpenUI();
        else
            OpenUI();
    }

    public void Initialize(bool minimalOptions, string? tabName)
    {
        Initialize(tabName);
        ShowAvatar(true);
        GetTabWithID(SOCIAL_TAB_NAME)?.Owner.IsActive = !minimalOptions && OptionsCommunityTab.HasLinks;
    }

    public void ShowAvatar(bool show) => m_playerAvatarAnchor.IsActive = show;

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    [FromLayout]
    public void OnClickEditPlayerTitleButton() => PlayerTitleSelectionUI.OpenUI();

    [FromLayout]
    public void OnClickEditNameButton()
    {
        if (MORVUserManager.CanChangeName)
        {
            PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
            return;
        }
        MessageBox.OK(Session.LocSettings.PlayerHandleCannotBeRenamed);
        m_editPlayerHandleButton.Owner.IsActive = false;
    }

    [FromLayout]
    public void OnClickPlayerAvatar() => PlayerCustomizeUI.OpenUI();

    public override void Refresh()
    {
        base.Refresh();
        var version = ClientConfig.Instance.GetVersionInformation(checkEnabled: false, allowUserFacingVersionOverride: true);
        m_versionText.SetText("HOME_VERSION", MadlibBlock.With("TEXT", version));
        UpdateLinkDeviceButton();
        UpdatePlayer();
    }

    public override void SetSelectedMenu(MenuPanelEntry? entry)
    {
        base.SetSelectedMenu(entry);
        SelectedMenu?.Contents?.Refresh();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_linkDeviceButton.Initialize(interactable: () => LinkDevice_TransferUI.OpenUI());
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnUserDataUpdated), UpdatePlayer);
        Listen(typeof(MORVUserManager), nameof(MORVUserManager.OnPlayerHandleRenamed), UpdatePlayer);
        Listen(LoginClient.Instance, nameof(LoginClient.OnLogin), (LoginDetails _) => UpdateLinkDeviceButton());
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        OptionsHelpers.SendAtOnce();
    }

    /// <summary>Disables the button if no login has ever succeeded, because then there is no account to link.</summary>
    private void UpdateLinkDeviceButton()
    {
        m_linkDeviceButton.Owner.IsActive = Session.GameSettings.EnableLinkDevice;
        m_linkDeviceButton.SetInteractable(LoginIDs.HasValidCID && LoginManager.Instance.HasLoggedIn);
    }

    private void UpdatePlayer()
    {
        MORVUserManager.SetAvatarSprite(
            m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, MORVUserManager.Instance?.GetLocalPlayerHandleAvatarSprite());
        m_avatarFrameImage.ApplySprite(Session.SelectedAvatarFrameSpriteTID);
        m_editPlayerHandleButton.Owner.IsActive = MORVUserManager.CanChangeName;
        m_playerName.SetVerbatim(MORVUserManager.LocalPlayerHandleUserName ?? "");
        var option = AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(Session.PlayerTitleCustomizationOptionTID);
        if (option?.Appearance?.Name is { } title)
            m_playerTitle.SetText(title);
    }

    [FromLayout]
    private void OnQuitClicked() => App.Current.Quit();
}

public static class OptionsHelpers
{
    /// <summary>Sends changed settings to the service at once, so that the player's other devices get them.</summary>
    public static void SendAtOnce()
    {
        if (PersistManager.IsUsable)
            PersistManager.Instance.FlushImmediate();
    }
}
