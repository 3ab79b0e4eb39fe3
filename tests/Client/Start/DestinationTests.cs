namespace MORV.Tests;

public sealed class DestinationTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Every_destination_can_be_opened_and_left_for_the_empty_hub()
    {
        _ = new Traveller(m_game, boardsDone: 6).OnFriday();
        m_game.Arrange(_ => { }); // claims the new day's reward, too
        m_game.Enter(new HomePhase());
        foreach (var destination in Enum.GetValues<HomePhase.Destination>())
        {
            HomePhase.GoToDestination(destination);
            m_game.Rest();
            if (UIManager.Instance.IsOpen<MessageBox>())
                m_game.Press(Key.Back);

            HomePhase.GoToDestination(HomePhase.Destination.None);
            m_game.Rest();

            // A player who returns to the hub may be shown an offer there.
            if (UIManager.Instance.IsOpen<OfferPopupUI>())
                Traveller.ReachTheHub(m_game);
            Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
            Assert.Single(Scene.All<LitTable>());
        }
    }

    [Fact]
    public void A_destination_replaces_the_open_screens()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/heroes");

        HomePhase.GoToDestination(HomePhase.Destination.Summoning);
        m_game.Rest();

        Assert.Equal((false, true), (UIManager.Instance.IsOpen<CharacterLibraryUI>(), UIManager.Instance.IsOpen<SummoningUI>()));
    }

    [Theory]
    [InlineData(0)] // no journey is open yet
    [InlineData(10)]
    public void The_way_to_the_journeys_remembers_the_kind_that_was_last_chosen(int boardsDone)
    {
        _ = new Traveller(m_game, boardsDone);
        HomePhase.GoToAdventureMapLastViewedJourneyDifficulty();
        Assert.Equal(MapMode.Normal, UIManager.Instance.GetUI<AdventureMapUI>()!.MapMode);

        m_game.Click("AdventureMapUI/m_difficultyRoot", "AdventureMapUI/hard", "AdventureMapUI/m_back");
        HomePhase.GoToAdventureMapLastViewedJourneyDifficulty();

        Assert.Equal(MapMode.Hard, UIManager.Instance.GetUI<AdventureMapUI>()!.MapMode);
    }
}
