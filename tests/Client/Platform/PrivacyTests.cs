using Platform.Privacy;

namespace MORV.Tests;

public sealed class PrivacyTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("US", "GB=1;US=1", true, true, "GB=1;US=2")]
    [InlineData("US", "", false, true, "US=2")]
    [InlineData("US", "US=abc", true, true, "US=2")]
    [InlineData("US", "US=3", true, false, "US=3")]
    [InlineData("FR", "", false, false, "")]
    [InlineData("", "US=1", false, false, "US=1")] // no country, so the first entry must not be used
    public void Consent_applies_to_one_country_and_one_version(string country, string stored, bool hasOptedIn, bool isDue, string afterwards)
    {
        Ask(country);
        Preferences.SetText(PrivacyPolicy.OPT_IN_KEY, stored);

        Assert.Equal((hasOptedIn, isDue), (PrivacyPolicy.HasOptedIn(out var isUpdateRequired), isUpdateRequired));
        Assert.Equal(isDue, PrivacyPolicy.OptIn());
        Assert.Equal(afterwards, Preferences.GetText(PrivacyPolicy.OPT_IN_KEY));
    }

    [Fact]
    public void Where_consent_is_required_nothing_is_sent_before_the_player_has_agreed()
    {
        Ask("US");
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<PrivacyPolicyUI>());
        m_game.App.Run(61);
        Assert.Equal(0, m_game.Web.Count("logFlexEventBatch"));

        UiDriver.Click("PrivacyPolicyUI/accept");
        m_game.RunUntil(() => GameManager.HasInstance && GameManager.Instance.PhaseIsUpdating);
        m_game.App.Run(61);

        Assert.Equal("US=2", Preferences.GetText(PrivacyPolicy.OPT_IN_KEY));
        Assert.NotEqual(0, m_game.Web.Count("logFlexEventBatch"));
        Assert.Subset(
            m_game.Service.Query(database => database.Table<FlexEventRow>().ToList()).Select(row => row.EventType).ToHashSet(),
            new HashSet<string> { "FIRSTLAUNCHAFTERINSTALL", "GAMELOADBEGIN", "GAMELOADEND", "PATCHINGSTAGECOMPLETE" });
    }

    [Fact]
    public void The_link_and_the_button_open_the_policy_in_the_language_of_the_game()
    {
        new PrivacyPolicyShot().Show(m_game);
        List<string> opened = [];
        HyperlinkController.RegisterURLSchemeHandler("https", opened.Add);

        var text = UiDriver.Find<LocalizedHyperlinkText>("PrivacyPolicyUI/m_policy");
        var words = text.Adapter.AreaForClass.Values.Single()[0][0];
        var middle = Canvas.Above(text.Owner, root: true)!.Camera.ToScreen(
            text.Owner.ToWorld(new(words.X + words.Width / 2, words.Y + words.Height / 2, 0)));
        Ui.ClickAt(new(middle.X, middle.Y));
        UiDriver.Click("PrivacyPolicyUI/view");

        Assert.Equal(["https://policy.test/en_US", "https://policy.test/en_US"], opened);
    }

    [Fact]
    public void The_shipped_settings_require_no_consent() => Assert.Empty(PrivacyPolicy.Instance.GetRequiredRegionsInfo);

    /// <summary>As if the shipped settings listed a country.</summary>
    internal static void Ask(string country)
    {
        ApplicationSettings.Instance.GetSettingInstance<BaseSettings>(BaseSettings.Prefix)!.Load($"{BaseSettings.COUNTRY_CODE}={country}");
        PrivacyPolicy.Instance.Read("https://policy.test/{LOCALE}\n\nUS:2\n");
    }
}

internal sealed class PrivacyPolicyShot : IShot
{
    public void Show(GameRig game)
    {
        PrivacyTests.Ask("US");
        UIPatching.Boot(game.Service.Address);
        game.RunUntil(() => UIManager.Instance.IsOpen<PrivacyPolicyUI>());
        game.App.Run(1);
    }
}
