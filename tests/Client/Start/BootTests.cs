using System.Text;
using Platform.GameDataSheet;
using Platform.Utility;

namespace MORV.Tests;

public sealed class BootTests : IDisposable
{
    private const string SHEETS = $"r1/g1/{SegmentDataAsset.FILE_NAME}";

    private readonly GameRig m_game = new(logIn: false);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_boot_ends_at_the_title_with_the_player_loaded()
    {
        m_game.Launch();

        Assert.IsType<LobbyPhase>(GameManager.Instance.CurrentGamePhase);
        Assert.NotEmpty(m_game.Session.AllSaveDatas);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_stall_delays_its_own_stage_or_all_of_them_until_it_is_removed_as_often_as_it_was_added()
    {
        var stalls = new UIPatching.StallList();
        stalls.Add(UIPatching.Stage.GameStart, UIPatching.Stall.Cinematic);
        Assert.Equal((true, false), (stalls.IsReady(UIPatching.Stage.Check_Content), stalls.IsReady(UIPatching.Stage.GameStart)));

        stalls.Add(UIPatching.Stall.StringsLoad);
        stalls.Add(UIPatching.Stall.StringsLoad);
        stalls.Remove(UIPatching.Stall.StringsLoad);

        Assert.Equal((false, "GameStart.Cinematic, None.StringsLoad"), (stalls.IsReady(UIPatching.Stage.Check_Content), $"{stalls}"));
    }

    [Theory]
    [InlineData("AllowScreenTimeout=True", false, true)]
    [InlineData("AllowScreenTimeout=True", true, false)]
    [InlineData("AllowScreenTimeout", false, false)]
    public void The_screen_may_go_dark_only_where_the_settings_plainly_allow_it(string line, bool isDeveloper, bool maySleep)
    {
        Device.MaySleep = !maySleep;
        ApplicationSettings.Instance.GetSettingInstance<BaseSettings>(BaseSettings.Prefix)!.Load(line);
        MORVUIPatching.IsDeveloperMode = isDeveloper;

        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => UIPatching.SessionID is not null);

        Assert.Equal(maySleep, Device.MaySleep);
    }

    [Theory]
    [InlineData("true", true)]
    [InlineData("false", false)]
    public void A_question_shows_the_state_of_the_connection_only_if_the_console_is_enabled(string enabled, bool isShown)
    {
        File.WriteAllText(
            Path.Combine(Device.DataFolder, CSRCommandSettings.CSR_CONFIG_FILE_NAME), $"<Config><Enabled>{enabled}</Enabled></Config>");
        MORVUIPatching.IsDeveloperMode = true;
        DeveloperConsole.Install();
        m_game.Service.Stop();

        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        m_game.App.Run(1);

        Assert.Equal(isShown, Scene.All<Label>().Exists(label => label.Text.Contains("Reachability: ")));
    }

    [Theory]
    [InlineData("service")]
    [InlineData("sheets")]
    [InlineData("loginV2")]
    [InlineData("updateSegments")]
    [InlineData("InitPlayerData")]
    public void A_failed_step_is_retried_when_the_player_agrees(string fault)
    {
        if (fault == "sheets")
            PublishSheets("<html>not the data</html>");
        if (fault == "service")
            m_game.Service.Stop();
        m_game.Web.LoseAnswers(fault, 1);
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        m_game.App.Run(1);

        // The game can't go on without an answer, so the other button quits, and says so.
        Assert.DoesNotContain(Scene.All<Label>(), label => label.Text == new LocalizationText("UI_CANCEL").Text);

        PublishSheets("""{ "ID": 1 }""");
        m_game.Service.Restart();
        UiDriver.Press(Key.Enter);

        m_game.RunUntil(() => GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is LobbyPhase);
    }

    [Fact]
    public void Faulty_data_sheets_that_the_service_has_withdrawn_do_not_hold_up_the_start()
    {
        PublishSheets("<html>not the data</html>");
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        m_game.App.Run(1);

        AssetFactoryPatcher.Instance.WebVersion = ClientVersion.ConfigVersion;
        UiDriver.Press(Key.Enter);

        m_game.RunUntil(() => GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is LobbyPhase);
    }

    [Fact]
    public void A_client_that_is_no_longer_supported_links_to_the_store_and_quits_without_logging_in()
    {
        string? shownPage = null;
        AppStore.Page = package => shownPage = package;
        m_game.Service.Publish("versions.txt", "99.0 r1"u8.ToArray());
        UIPatching.Boot(m_game.Service.Address);
        m_game.App.Run(1);

        UiDriver.Press(Key.Enter);

        Assert.Equal((true, 0, "morv"), (m_game.App.IsQuitting, m_game.Web.Count("loginV2"), shownPage));
    }

    [Fact]
    public void A_version_file_without_versions_is_no_answer_but_a_forced_update_still_quits()
    {
        ClientConfig.Instance.Load(m_game.Service.Address);
        m_game.Service.Publish("versions.txt", "\n \n"u8.ToArray());
        (bool, bool)? answer = null;

        Runnable.Run(AssetFactoryPatcher.Instance.CheckClientVersion(
            (isChecked, outOfDate) => answer = (isChecked, outOfDate), forceClientUpdate: true));
        m_game.RunUntil(() => answer is not null);

        Assert.Equal((false, true), answer);
        Assert.True(m_game.App.IsQuitting);
    }

    [Fact]
    public void The_values_of_a_segment_reach_game_and_service_and_are_undone_when_the_player_leaves_it()
    {
        var authored = Purchase.Broth.BuyRewardAmount;
        var more = new ClassNode { ID = 1, Nodes = [new FieldNode { Name = "buyRewardAmount", Data = "77777" }] };
        var generous = new SegmentData { Name = "generous", Objects = [new() { TID = Purchase.Broth.TID, Nodes = [more] }] };
        PublishSheets(SerializerBridge.ToJson(new SegmentDataAsset { ID = 1, Segments = [generous] }));
        m_game.Service.Restart();
        m_game.Launch();
        Assert.Equal((authored, authored), BrothForGems());

        SegmentationManager.Instance.AddSegment("generous");
        m_game.App.Run(3);
        Assert.Equal((77777, 77777), BrothForGems());

        m_game.Restart(logIn: false);
        m_game.Launch();
        Assert.Equal((77777, 77777), BrothForGems());
        Assert.Equal(1, m_game.Web.Count(SegmentDataAsset.FILE_NAME));

        SegmentationManager.Instance.RemoveSegment("generous");
        m_game.App.Run(3);
        Assert.Equal((authored, authored), BrothForGems());
    }

    [Fact]
    public void Values_for_all_players_apply_before_the_login()
    {
        var more = new ClassNode { ID = 1, Nodes = [new FieldNode { Name = "buyRewardAmount", Data = "77777" }] };
        var everybody = new SegmentData { Name = "", Objects = [new() { TID = Purchase.Broth.TID, Nodes = [more] }] };
        var sheets = SerializerBridge.ToJson(new SegmentDataAsset { ID = 1, Segments = [everybody] });
        File.WriteAllText(GameDataSheetAsset.CachedWebAssetPath, sheets);
        AssetFactoryPatcher.Instance.WebVersion = new("1.0", "r1", "g1");

        Assert.False(SegmentationManager.Instance.IsReady);

        Assert.Equal(77777, AssetFactory.Instance.LoadAsset<CurrencyTemplate>(Purchase.Broth.TID)!.BuyRewardAmount);
    }

    private void PublishSheets(string json)
    {
        ClientConfig.Instance.Load(m_game.Service.Address);
        m_game.Service.Publish("versions.txt", Encoding.UTF8.GetBytes($"{ClientVersion.ConfigVersion.Version} r1 g1"));
        m_game.Service.Publish(SHEETS, Encoding.UTF8.GetBytes(json));
    }

    private (int Promised, int Given) BrothForGems()
    {
        m_game.Arrange(Purchase.Afford(1));
        var before = Purchase.BrothOf(m_game.Session);
        PlayerDataManager.Instance.RequestAndApply(
            Purchase.API, Purchase.CALL, Purchase.Request(), new SilentNetworkErrorHandler());
        m_game.AssertInStep();
        return (m_game.Session.Loader.Require<CurrencyTemplate>(Purchase.Broth.TID).BuyRewardAmount,
            Purchase.BrothOf(m_game.Session) - before);
    }
}
