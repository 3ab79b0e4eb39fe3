namespace MORV.Tests;

public sealed class OptionsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_new_frame_rate_is_stored_for_the_next_start_and_the_player_is_told_so_once()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/m_uncappedToggle");
        Assert.Empty(Scene.All<MessageBox>());

        m_game.Click("OptionsUI/m_thirtyToggle");

        Assert.Single(Scene.All<MessageBox>());
        Assert.Equal(TargetRefreshRate.Thirty, GameManager.GetTargetRefreshRate());
        m_game.Press(Key.Back);
        m_game.Click("OptionsUI/m_back", "ResourcesUI/player");
        Assert.True(UiDriver.Find<Toggle>("OptionsUI/m_thirtyToggle").IsOn);
        Assert.Empty(Scene.All<MessageBox>());
    }

    [Fact]
    public void The_back_key_closes_the_list_of_languages_before_the_options()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player", "OptionsUI/open");

        m_game.Press(Key.Back);
        Assert.Null(UiDriver.Look().Control("OptionsUI/german"));
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
    }

    [Fact]
    public void Links_are_shown_only_if_there_are_any_and_a_visit_is_rewarded_even_without_an_address()
    {
        var link = new CommunityLinkReward().With("m_link", CommunityLinkType.Forums)
            .With("m_reward", new CurrencyAmount(Roster.GEMS, 10));
        m_game.Enter(new HomePhase());
        OptionsUI.OpenUI();
        Assert.False(UiDriver.Find<Toggle>("OptionsUI/socialTab").Owner.IsActive);

        m_game.Session.GameSettings.With("m_communityLinkRewards", [link]);
        OptionsUI.OpenUI(minimalOptions: true);
        Assert.False(UiDriver.Find<Toggle>("OptionsUI/socialTab").Owner.IsActive);
        OptionsUI.OpenUI(tabName: "Social");
        m_game.Rest();

        Assert.Single(Scene.All<CommunityLinkEntry>(), entry => entry.IsLive);
        m_game.Click("OptionsUI/visit");
        Assert.Equal(1, m_game.Web.Count("CollectCommunityLinkReward"));
    }
}
