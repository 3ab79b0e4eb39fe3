using Platform.Login;

namespace MORV.Tests;

public sealed class CustomizationTests : IDisposable
{
    private const string CONFIRM = "m_confirmButton", LOCKED = "m_confirmLockedButton";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_new_name_is_set_once_and_shown_wherever_the_player_is_named()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/m_editPlayerHandleButton");
        m_game.Press(Key.Back);
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>() && !UIManager.Instance.IsOpen<PlayerHandleRenameUI>());
        m_game.Click("OptionsUI/m_editPlayerHandleButton");
        var dialog = UiDriver.Find<PlayerHandleRenameUI>("PlayerHandleRenameUI");

        dialog.NickName = MORVUserManager.LocalPlayerHandleUserName;
        Assert.False(IsShown("PlayerHandleRenameUI/m_confirmButton"));

        // The name is refused without a call, and the dialog stays open for another try.
        dialog.NickName = "two  spaces";
        m_game.Click("PlayerHandleRenameUI/m_confirmButton", "MessageBox/confirm");
        Assert.Equal(0, m_game.Web.Count("setAvatarInfoV2"));

        // The player can type again at once, even after pressing Enter too early.
        dialog.NickName = "";
        m_game.Press(Key.Enter);
        UiDriver.Type("Wil");
        Assert.Equal("Wil", dialog.NickName);

        dialog.NickName = "Wilhelmina";
        dialog.OnSubmitButton();
        dialog.OnSubmitButton();
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<PlayerHandleRenameUI>());

        Assert.Equal(1, m_game.Web.Count("setAvatarInfoV2"));
        Assert.Equal("Wilhelmina", TextOf("OptionsUI/m_playerName"));
        Assert.Equal("Wilhelmina", TextOf("m_playerHandleText"));
    }

    [Fact]
    public void The_default_name_of_a_player_changes_with_the_language()
    {
        m_game.Enter(new HomePhase());
        Assert.Equal("Keeper", TextOf("m_playerHandleText"));
        AssetFactory.Instance.SetLocalePreference("de-DE");
        m_game.RunUntil(() => TextOf("m_playerHandleText") == "Hüter");
    }

    [Fact]
    public void The_chosen_picture_is_stored_in_profile_and_handle()
    {
        OpenLooks(GrantLooks);
        var tab = Scene.All<PlayerAvatarChangeTabContents>().Single();
        Assert.Equal("Maud", tab.SelectedAvatarDisplayName?.Text);
        Assert.False(IsShown($"pictureChosen/{CONFIRM}"));

        var sow = Scene.All<PlayerAvatarEntry>().Single(entry => entry is { IsLive: true, IsUnlocked: false });
        sow.OnIconButtonClicked();
        Assert.Equal("For patrons of level 2.", TextOf("pictureChosen/m_lockedMessageText"));
        Assert.True(sow.IsVIPUnlockable && !IsShown($"pictureChosen/{CONFIRM}"));

        var bodo = Scene.All<PlayerAvatarEntry>().Single(entry => entry.IsLive && entry.Key == tid.ToImageKey(TestContent.Id("heroes/bodo-kettle")));
        bodo.OnIconButtonClicked();
        m_game.Click($"pictureChosen/{CONFIRM}");

        Assert.Equal(TestContent.Id("heroes/bodo-kettle"), m_game.Session.AvatarCustomizationOptionTID);
        m_game.RunUntil(() => LocalPlayerHandle.Current!.FindAvatarKey() == bodo.Key);
        m_game.AssertInStep();
    }

    [Fact]
    public void No_picture_is_selected_if_the_list_arrives_after_the_tab_was_opened()
    {
        PlayerHandle.GetAvatarImages(refresh: true, null);
        UiDriver.Open<PlayerCustomizeUI>("screens/Heroes/PlayerCustomizeUI");
        var tab = Scene.All<PlayerAvatarChangeTabContents>().Single();
        m_game.RunUntil(() => Scene.All<PlayerAvatarEntry>().Exists(entry => entry.IsLive));
        Assert.Null(tab.SelectedAvatar);

        var first = Scene.All<PlayerAvatarEntry>().First(entry => entry.IsLive);
        first.OnIconButtonClicked();
        Assert.Same(first, tab.SelectedAvatar);
    }

    [Fact]
    public void A_tab_remembers_its_page_and_its_entries_are_no_longer_new()
    {
        OpenLooks(GrantLooks);
        Assert.True(PlayerDataManager.Instance.IsAnyTokenBaseUnseen());

        m_game.Click(PlayerCustomizeUI.TOKEN_TAB_NAME, "m_subTabsGroup/figure", PlayerCustomizeUI.AVATAR_TAB_NAME);
        Assert.False(PlayerDataManager.Instance.IsAnyTokenBaseUnseen());
        m_game.Click(PlayerCustomizeUI.TOKEN_TAB_NAME);

        Assert.Single(Scene.All<TokenModelTabContents>(), tab => tab.IsLive);
        Assert.DoesNotContain(Scene.All<TokenBaseTabContents>(), tab => tab.IsLive);
    }

    [Fact]
    public void The_token_on_the_board_has_the_chosen_base_and_figure()
    {
        OpenLooks(GrantLooks);
        m_game.Click(PlayerCustomizeUI.TOKEN_TAB_NAME);
        var bases = Scene.All<TokenBaseTabContents>().Single(tab => tab.IsLive);
        Assert.True(bases.IsSelectedTokenVisualHolderSaved);
        Choose("looks/bases/slate");
        Assert.Equal(TestContent.Id("looks/bases/slate"), m_game.Session.BoardTokenBaseCustomizationOptionTID);

        m_game.Click("m_subTabsGroup/figure");
        var figures = Scene.All<TokenModelTabContents>().Single(tab => tab.IsLive);
        figures.SetEntrySelected(FigureOf("heroes/bodo-kettle"));
        figures.Pose2ToggleValueChanged(true);
        Assert.Equal("Heroes stand like this from level 60 on.", TextOf("figureChosen/m_lockedMessageText"));
        Assert.False(figures.IsSelectedEntryUnlocked);
        figures.SetEntrySelected(FigureOf("looks/models/pawn"));
        Assert.Null(UiDriver.Look().Control("figureChosen/pose2")); // it has only one pose
        m_game.Click("figureChosen/m_confirmButtons/m_interactableAnchor");
        Assert.Equal(m_game.Session.LocSettings.CustomizationOptionAlreadyAppliedText, UiDriver.Find<TooltipArea>("figureChosen/m_lockedConfirmButtonTooltip").Text);

        Assert.Equal(
            (tid.NULL, TestContent.Id("looks/models/pawn")), (m_game.Session.UserSaveData.OverrideModelCombatantTID, m_game.Session.BoardTokenModelTID));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_locked_title_says_why_and_an_unlocked_one_is_used_at_once()
    {
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-LOOK-TITLE-HOUSE-RULES"));
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/editTitle");
        var screen = UiDriver.Find<PlayerTitleSelectionUI>("PlayerTitleSelectionUI");
        Assert.True(screen.IsSelectedTitleSaved);
        Assert.Equal(5, Scene.All<PlayerTitleEntryVisual>().Count(entry => entry.IsLive)); // the title that was granted is listed only once

        screen.SetEntrySelected(EntryOf("looks/titles/friend-of-gerald"));
        Assert.Equal("Ask a shutter its name, then look among your goals.", TextOf("PlayerTitleSelectionUI/m_lockedMessageText"));
        Assert.True(IsShown($"PlayerTitleSelectionUI/{LOCKED}"));
        screen.SetEntrySelected(EntryOf("looks/titles/house-rules"));
        m_game.Click($"PlayerTitleSelectionUI/{CONFIRM}");

        Assert.False(UIManager.Instance.IsOpen<PlayerTitleSelectionUI>());
        Assert.Equal("House Rules", TextOf("OptionsUI/m_playerTitle"));

        // As a reward, a title has a picture. It has no second name, which the lock would cover.
        PlayerCustomizationOptionInspectorUI.OpenUI(m_game.Session.Loader.Require<PlayerCustomizationOptionTemplate>(TestContent.Id("looks/titles/friend-of-gerald")));
        m_game.Rest();
        Assert.Single(UiDriver.Look(), sight => sight.Text == "Friend of Gerald");
    }

    [Theory]
    [InlineData(99, "wax", "This frame is yours until season 100.")]
    [InlineData(100, "brass", "")] // the frame has melted
    public void A_temporary_frame_says_when_it_ends_and_is_gone_after_its_last_season(int season, string worn, string message)
    {
        OpenLooks(call =>
        {
            call.Session.TournamentSaveData.UpdateTournamentStatus(new() { SeasonIndex = season });
            call.Changes.Apply(new UserSaveModification_CustomizationOptionSet(TestContent.Id("looks/slots/frame"), TestContent.Id("looks/frames/wax")));
        });
        m_game.Click("m_subTabsGroup/frame");

        var tab = Scene.All<AvatarFrameTabContents>().Single(tab => tab.IsLive);
        Assert.Equal(TestContent.Id($"looks/frames/{worn}"), tab.SelectedEntry!.OptionTID);
        Assert.True(tab.IsSelectedFrameSaved);
        Assert.Equal(message != "", UiDriver.Find<Label>("frameChosen/m_lockedMessageText").Owner.IsActive);
        if (message != "")
            Assert.Equal(message, TextOf("frameChosen/m_lockedMessageText"));
    }

    [Theory]
    [InlineData(2, 1, 0, 0, 1, 9)] // the higher priority first
    [InlineData(1, 1, 3, 5, 1, 9)] // then the lower patron level
    [InlineData(1, 1, 3, 3, 9, 1)] // then the higher id
    public void Customization_options_are_sorted(int priority, int otherPriority, int vip, int otherVip, int id, int otherID)
    {
        var sorter = new PlayerCustomizationOptionSorter();
        var first = Option(priority, vip, id);
        var second = Option(otherPriority, otherVip, otherID);

        Assert.True(sorter.Compare(first, second) < 0 && sorter.Compare(second, first) > 0);
        Assert.True(sorter.Compare(null, first) > 0 && sorter.Compare(first, null) < 0);

        static PlayerCustomizationOptionTemplate Option(int priority, int vip, int id) =>
            new TestTemplates().Add(new PlayerCustomizationOptionTemplate { m_sortPriority = priority, m_vipLevel = vip }, id);
    }

    [Fact]
    public void A_new_picture_lights_the_badge_of_its_own_key_until_it_is_seen()
    {
        const string alert = "UnseenAvatarAlert";
        var moth = tid.ToImageKey(TestContent.Id("looks/avatars/lampmoth"));
        var sow = tid.ToImageKey(TestContent.Id("looks/avatars/the-sow"));
        m_game.Arrange(call => call.Changes.Apply(new AlertsModifications { UnseenAvatarKeys = [moth] }));
        m_game.Enter(new HomePhase());
        Assert.True(AlertDispatcher.IsAlertActive(alert, moth) && !AlertDispatcher.IsAlertActive(alert, sow));

        // In the hub, marks lead the player to the new picture.
        Assert.True(IsMarked("ResourcesUI/m_playerPanelAnchor"));
        m_game.Click("ResourcesUI/player");
        Assert.True(IsMarked("OptionsUI/m_playerAvatarAnchor"));
        m_game.Click("OptionsUI/m_playerAvatarAnchor");
        Assert.True(IsMarked("PlayerCustomizeUI/picture"));

        PlayerDataManager.Instance.MarkAvatarSeen(moth);
        Assert.False(AlertDispatcher.IsAlertActive(alert, moth) || IsMarked("ResourcesUI/m_playerPanelAnchor"));

        static bool IsMarked(string path) => UiDriver.Find<SceneObject>(path).All<AlertItem>().Exists(mark => mark.Groups.Any(group => group.AlertRoot!.Owner.IsActive));
    }

    [Fact]
    public void A_picture_that_cannot_be_loaded_from_the_web_leaves_no_icon_and_no_loading_sign()
    {
        var answers = 0;
        using var avatar = new PlayerHandleAvatarInfo("somebody", "file:///etc/hostname", null);
        avatar.LoadImage(() => answers++);
        avatar.LoadImage(() => answers++);
        m_game.RunUntil(() => answers == 2);

        Assert.True(avatar is { Icon: null, IconLoadInProgress: false });
    }

    /// <summary>Gives the player heroes, frames and bases to choose from.</summary>
    internal static void GrantLooks(Call call)
    {
        string[] owned = ["HERO-YSK", "HERO-BODO", "HERO-HRODA", "HERO-PIP", "HERO-SKERRY", "LOOK-BASE-BISCUIT", "LOOK-EFFECT-MOTHS"];
        call.Changes.Grant(owned.Select(sku => new SKUAmount($"ZL-MORV2-{sku}", 1)), Roster.SOURCE);
    }

    private static bool IsShown(string path) => UiDriver.Find<CoreButton>(path).Owner.IsActive;

    private static PlayerCustomizationOptionEntryVisual EntryOf(string option) =>
        Scene.All<PlayerCustomizationOptionEntryVisual>().Single(entry => entry.IsLive && entry.OptionTID == TestContent.Id(option));

    private static TokenModelBaseEntry FigureOf(string template) =>
        Scene.All<TokenModelBaseEntry>().Single(entry => entry.IsLive && entry.ModelBaseInfo?.GetOptionTID() == TestContent.Id(template));

    private void Choose(string option)
    {
        EntryOf(option).OnEntryClicked();
        m_game.Click($"baseChosen/{CONFIRM}");
    }

    private void OpenLooks(Action<Call> arrange)
    {
        m_game.Arrange(arrange);
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/m_playerAvatarAnchor");
    }
}
