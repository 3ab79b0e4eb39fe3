using Newtonsoft.Json.Linq;
using Platform.Login;
using Platform.Networking;

namespace MORV.Tests;

/// <summary>Every way to start ends either in the game, with the rules that the service has, or in a message with a way forward.</summary>
public sealed class UpdateTests : IDisposable
{
    private const string RULES = "rules.ab";

    private static readonly double sm_shipped = FactorIn(TestContent.Loader);

    private readonly GameRig m_game = new(logIn: false);

    private (double Game, double Service) Factors =>
        (FactorIn(m_game.Session.Loader), m_game.Service.Look(LoginIDs.CID, session => FactorIn(session.Loader)));

    private string Cache => Path.Combine(m_game.Service.Folder, "bundles");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Without_an_update_neither_the_first_nor_the_second_start_requests_a_bundle()
    {
        m_game.Launch();
        Start();

        Assert.Equal((0, false), (m_game.Web.Count(BundleNames.ROOT_BUNDLE), Directory.Exists(Cache)));
        Assert.Equal(1, Preferences.GetInt(UIPatching.CINEMATIC_WAS_SHOWN_KEY));
        m_game.RunUntil(() => MORVPatchingTransitionUI.Instance is null);
    }

    [Fact]
    public void An_update_changes_a_heros_number_for_game_and_service_alike_and_is_fetched_once()
    {
        m_game.Launch();
        Assert.Equal([RULES], Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]));

        Start();
        Assert.Equal((7, 7), Factors);
        Start();
        Assert.Equal(((7d, 7d), 1), (Factors, m_game.Web.Count(RULES)));

        Updates.Publish(m_game.Service, "r2", [Updates.HeroWith(8)]);
        Start();
        Assert.Equal(((8d, 8d), 2), (Factors, Directory.GetFiles(Cache, "*.zip", SearchOption.AllDirectories).Length));
        Assert.EndsWith(" r2", ClientConfig.Instance.GetVersionInformation(checkEnabled: true, allowUserFacingVersionOverride: true));

        Directory.Delete(Updates.Folder(m_game.Service), recursive: true);
        Start();
        Assert.Equal((sm_shipped, sm_shipped), Factors);
        m_game.AssertInStep();
    }

    [Fact]
    public void An_update_brings_new_files_texts_and_colours()
    {
        var theme = JObject.Parse(TestContent.Library.Index.ReadText("theme.json")!);
        theme.SelectTokens("$..creamSoft").First().Replace("#FF0000");
        Updates.Publish(m_game.Service, "r1",
        [
            ("theme.json", $"{theme}"),
            ("Strings/FRESH.txt", "WORD\nnew"),
            ("flags/fresh.json", """{ "$type": "SpriteDisplayData", "id": 77, "m_uiSprite": "art/heroes/maud-lanternhand" }"""),
            ("flags/print.json", """{ "$type": "TextureDisplayData", "id": 78, "m_texture": "art/prints/wall" }"""),
            ("flags/sheen.json", """
                { "$type": "MaterialDisplayData", "id": 79, "m_material": { "m_numbers": { "_Glow": 2 }, "m_colors": { "_Color": "#FF0000" } } }
                """),
        ]);

        for (var start = 0; start < 2; start++)
        {
            Start();
            Assert.Equal(("new", new Color(1, 0, 0)), (new LocalizationText("FRESH_WORD").Text, Theme.Color("creamSoft")));
            Assert.NotNull(DisplayDataUtils.GetIcon(77));
            Assert.NotNull(AssetCacher.Instance.CacheAsset<TextureDisplayData>(78)!.Texture);
            Assert.Equal(2, AssetCacher.Instance.CacheAsset<MaterialDisplayData>(79)!.MaterialData!.GetFloat("_Glow"));
        }
    }

    [Theory]
    [InlineData("made for other content")]
    [InlineData("damaged where it is published")]
    public void An_update_that_the_service_cannot_use_is_ignored_by_the_game_too(string fault)
    {
        var other = BMList.FromByteArray(TestContent.Library.Index.ReadBytes(BundleNames.BinaryManifest))!;
        other.items[0].m_id++;
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)], fault.StartsWith("made") ? other.ToByteArray() : null);
        if (fault.StartsWith("damaged"))
            Damage(Path.Combine(Updates.Folder(m_game.Service), "r1", RULES));

        Start();

        Assert.Equal((sm_shipped, sm_shipped), Factors);
        ClientConfig.Instance.Parse("", "<Configuration><AppVersion>{version}</AppVersion><Revision>built</Revision></Configuration>");
        Assert.EndsWith(" built", ClientConfig.Instance.GetVersionInformation(checkEnabled: true, allowUserFacingVersionOverride: true));
    }

    [Theory]
    [InlineData(RULES)]
    [InlineData(BundleNames.ROOT_BUNDLE)]
    public void A_bundle_that_is_damaged_in_the_cache_is_silently_fetched_again(string bundle)
    {
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]);
        Start();

        Damage(Directory.GetFiles(Path.Combine(Cache, $"b-{bundle}")).Single());
        Start();

        Assert.Equal((7, 7), Factors);
    }

    [Theory]
    [InlineData("damaged", "START_CRC_MISMATCH")]
    [InlineData("missing", "START_FILE_NOT_FOUND")]
    [InlineData(RULES, "START_WWW_ERROR")]
    [InlineData(BundleNames.ROOT_BUNDLE, "START_WWW_ERROR")]
    public void A_failed_update_is_reported_and_retried(string fault, string message)
    {
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]);
        m_game.Restart(logIn: false);
        var file = Path.Combine(Updates.Folder(m_game.Service), "r1", RULES);
        var sound = File.ReadAllBytes(file);
        if (fault == "damaged")
            Damage(file);
        if (fault == "missing")
            File.Delete(file);
        m_game.Web.LoseAnswers(fault, 1);

        BootUntil(message);
        File.WriteAllBytes(file, sound);

        // "Help" opens a form. After it is closed, the game tries again by itself.
        UiDriver.Click("MessageBox/cancel");
        m_game.App.Run(1);
        UiDriver.Click("SupportFormUI/m_back");

        AwaitTitle();
        Assert.Equal((7, 7), Factors);
    }

    [Fact]
    public void A_full_disk_is_reported_and_the_next_start_with_enough_room_succeeds()
    {
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]);
        m_game.Restart(logIn: false);
        File.WriteAllText(Cache, "nothing can be written below a file");

        BootUntil("START_NO_DISK_SPACE");
        UiDriver.Press(Key.Enter);
        Assert.True(m_game.App.IsQuitting);

        File.Delete(Cache);
        Start();
        Assert.Equal((7, 7), Factors);
    }

    [Fact]
    public void A_later_start_without_the_service_waits_for_it_and_then_uses_its_newest_update()
    {
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]);
        Start();
        Updates.Publish(m_game.Service, "r2", [Updates.HeroWith(8)]);
        m_game.Restart(logIn: false);
        m_game.Service.Stop();

        BootUntil("START_NO_CONNECTION");
        m_game.Service.Restart();
        UiDriver.Press(Key.Enter);

        AwaitTitle();
        Assert.Equal((8, 8), Factors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_the_service_the_last_update_is_used_only_if_the_game_has_reached_the_title_with_it(bool hasReachedTitle)
    {
        Updates.Publish(m_game.Service, "r1", [Updates.HeroWith(7)]);
        Start();
        m_game.Restart(logIn: false);
        UIPatching.Boot(m_game.Service.Address);
        if (hasReachedTitle)
            AwaitTitle();
        else
            m_game.RunUntil(() => AssetFactoryPatcher.Instance.Bundles?.Version > 0);
        m_game.Restart(logIn: false);
        m_game.Service.Stop();

        BootUntil("START_NO_CONNECTION");

        Assert.Equal(hasReachedTitle, AssetFactoryPatcher.Instance.Bundles!.Version > 0);
        m_game.Service.Restart();
    }

    [Fact]
    public void On_a_mobile_connection_an_update_waits_until_the_player_allows_it()
    {
        var plan = JObject.Parse(TestContent.Library.Index.ReadText(AssetsToIncludeInBuilds.FILE)!);
        ((JArray)plan["BundleBuildData"]!).Add(JObject.Parse("""{ "m_name": "cave.ab", "m_files": ["cave.txt"] }"""));
        Updates.Publish(m_game.Service, "r1", [(AssetsToIncludeInBuilds.FILE, $"{plan}"), ("cave.txt", "dark")]);
        m_game.Restart(logIn: false);
        Reachability.Instance.StatusWhenReached = ReachabilityStatus.Mobile_Full;

        BootUntil("START_MOBILE");
        Assert.Equal(0, m_game.Web.Count("cave.ab"));
        UiDriver.Click("MessageBox/cancel");

        AwaitTitle();
        Assert.Equal(1, m_game.Web.Count("cave.ab"));
    }

    [Fact]
    public void A_game_whose_own_list_of_bundles_is_missing_says_so()
    {
        AssetFactory.Instance.Initialize(TestContent.Library.Index, builtIn: null);

        BootUntil("START_RESTART_REQUIRED");
    }

    [Fact]
    public void Content_behind_an_unlock_code_is_fetched_during_the_game()
    {
        var plan = JObject.Parse(TestContent.Library.Index.ReadText(AssetsToIncludeInBuilds.FILE)!);
        ((JArray)plan["BundleBuildData"]!).Add(
            JObject.Parse("""{ "m_name": "cave.ab", "m_unlockCodes": ["Cave"], "m_files": ["cave.txt", "bats.svg"] }"""));
        Updates.Publish(m_game.Service, "r1",
        [
            (AssetsToIncludeInBuilds.FILE, $"{plan}"), ("cave.txt", "dark"),
            ("bats.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='10' height='10'/>"),
        ]);
        Start();
        var heard = new List<bool>();
        UnlockManager.OnPatchingFinished += heard.Add;
        Assert.Equal(0, m_game.Web.Count("cave.ab"));

        Assert.True(UnlockManager.Instance.CheckForPatchingUpdate(ensureOpen: false, "Cave"));

        // A second request on the way must still lead back to the game.
        Assert.True(UnlockManager.Instance.CheckForPatchingUpdate(ensureOpen: false, "Cave"));
        m_game.RunUntil(() => heard is [true]);
        AwaitTitle();

        var onScreen = GameObjectPool.GetFromPool(TestContent.Id("screens/UI/Meter"));
        Texture? atlas = null;
        AssetFactory.Instance.AtlasRequested("bats", loaded => atlas = loaded);
        m_game.RunUntil(() => atlas is not null);
        object? text = null;
        Runnable.Run(AssetFactory.Instance.AsyncLoadAsset<string>("cave", loaded => text = loaded));
        m_game.RunUntil(() => text is "dark");
        Assert.True(onScreen.Alive());
        Assert.False(UnlockManager.Instance.CheckForPatchingUpdate(ensureOpen: true, "Cave"));
        Assert.Equal([true], heard);
    }

    [Fact]
    public void Sizes_are_shown_in_the_largest_unit_that_fits()
    {
        m_game.Service.Stop();
        BootUntil("START_NO_CONNECTION");

        Assert.Equal(
            ["1023 bytes", "1 KB", "2 MB", "2 MB", "1 GB"],
            new ulong[] { 1023, 1024, 1_572_864, 2_621_440, 1 << 30 }.Select(Scene.All<MORVUIPatching>().Single().SizeText));
    }

    private static double FactorIn(AssetLoader loader) =>
        (double)SerializerBridge.ToToken(
            loader.Require<CombatantTemplate>(TestContent.Id(Updates.HERO)).m_stats!)["m_statAdjustments"]![0]!;

    private static void Damage(string file) => File.WriteAllBytes(file, File.ReadAllBytes(file)[..^100]);

    private void Start()
    {
        m_game.Restart(logIn: false);
        m_game.Launch();
    }

    private void BootUntil(LocalizationText message)
    {
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        m_game.App.Run(1);

        Assert.Equal(
            message.GetStringWithFormat(new MadlibBlock()), $"{TextOf("MessageBox/m_titleText")}\n{TextOf("MessageBox/m_messageText")}");
        foreach (var logged in m_game.App.Errors.Where(error => error.Text.Contains("Patch failed")).ToList())
            m_game.App.Errors.Remove(logged);
    }

    private void AwaitTitle() =>
        m_game.RunUntil(() => GameManager.HasInstance && GameManager.Instance is { CurrentGamePhase: LobbyPhase, PhaseIsUpdating: true });
}
