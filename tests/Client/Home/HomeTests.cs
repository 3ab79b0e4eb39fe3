namespace MORV.Tests;

public sealed class HomeTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_hub_leads_onto_the_board_and_back_and_each_removes_its_scene()
    {
        m_game.Enter(new LobbyPhase());
        Assert.IsType<HomePhase>(GameManager.Instance.CurrentGamePhase);
        var heroes = m_game.Session.Combatants.Count(hero => hero.m_unlocked);
        Assert.Equal(heroes, Scene.All<PaperFigure>().Count);
        Assert.Equal("Candle Row", TextOf("HomeUI/m_boardName"));

        m_game.Click("HomeUI/play");
        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
        Assert.Empty(Scene.All<TeamStand>());

        m_game.Enter(new HomePhase());
        Assert.Single(Scene.All<LitTable>());
        Assert.Equal(heroes, Scene.All<PaperFigure>().Count);
    }

    [Fact]
    public void The_title_accepts_a_click_before_its_scene_is_complete()
    {
        m_game.CloseHub();
        GameManager.Instance.SetNextPhase(new LobbyPhase());
        m_game.RunUntil(() => UiDriver.Look().Exists(sight => sight.IsControl && sight.Is("TitleUI/m_start")));
        Assert.Empty(Scene.All<LitTable>());

        m_game.Click("TitleUI/m_start");
        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Fact]
    public void The_hub_appears_only_when_the_largest_screens_are_loaded()
    {
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<HomeUI>());
        Assert.True(AssetCacher.Instance.IsAssetCached(TestContent.Id("screens/Heroes/CharacterLibraryUI")));
    }

    [Fact]
    public void Items_that_arrive_while_the_hub_is_loading_do_not_hold_it_up()
    {
        GameManager.Instance.SetNextPhase(new HomePhase());
        while (!UIManager.Instance.IsOpen<HomeUI>())
        {
            m_game.Arrange(call => call.Changes.Give("ZL-MORV2-DIE-ATTACK", 1));
            m_game.App.Run(0.02f);
        }
    }

    [Fact]
    public void The_key_of_a_button_does_nothing_while_a_box_covers_it()
    {
        m_game.Enter(new HomePhase());
        m_game.Press(Key.Back);
        Assert.Equal("Leave the table?", TextOf("MessageBox/m_titleText"));

        UiDriver.Press(Key.Space);
        Assert.Null(GameManager.Instance.NextGamePhase);

        m_game.Press(Key.Back); // chooses to stay
        UiDriver.Press(Key.Space);
        Assert.IsType<BoardGamePhase>(GameManager.Instance.NextGamePhase);
        Assert.False(m_game.App.IsQuitting);
    }

    [Fact]
    public void Music_that_was_switched_off_stays_off()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("ResourcesUI/player");
        m_game.Click("OptionsUI/m_musicToggle");
        m_game.Click("OptionsUI/m_back");
        m_game.Click("ResourcesUI/player");

        Assert.True(Mixer.MusicMuted && !Mixer.SoundMuted);
        Assert.False(UiDriver.Find<Toggle>("OptionsUI/m_musicToggle").IsOn);
    }
}
