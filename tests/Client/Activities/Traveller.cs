namespace MORV.Tests;

/// <summary>A strong and wealthy player in the hub, some way into the campaign.</summary>
internal sealed class Traveller
{
    private readonly GameRig m_game;

    /// <param name="boardsDone">How many boards of the campaign the player has finished.</param>
    /// <param name="arrange">Sets up what else the player has done.</param>
    public Traveller(GameRig game, int boardsDone, Action<GameSession>? arrange = null)
    {
        m_game = game;
        game.Arrange(call =>
        {
            var campaign = call.Session.BoardSettings.CampaignBoardTIDs;
            call.Session.FinishBoards(boardsDone);
            call.Session.BoardSaveData.m_currentBoard = campaign[Math.Min(boardsDone, campaign.Count - 1)];
            call.Changes.CompleteTeam();
            call.Changes.Give(Roster.GOLD, 20_000);
            call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, 500);
            BoardBot.Train(call.Session, 45);
            EndFirstSpenderEvent(call.Session);
            arrange?.Invoke(call.Session);
        });
        game.Enter(new HomePhase());
    }

    /// <summary>Advances the days until the tower opens.</summary>
    public Traveller OnFriday()
    {
        m_game.Advance(TimeSpan.FromDays(3));
        m_game.RunUntil(() => m_game.Session.BoardSaveData.TowerState.TowerOpen);
        m_game.App.Run(1.1f);
        return this;
    }

    public Traveller AtTheLagoon() => AtThePlaceOf<LootLagoonStartUI>("activities/pincher-lagoon", HomePhase.Destination.LootLagoon);

    public Traveller AtTheHalls() => AtThePlaceOf<TwilightHallsUI>("activities/twilight-halls", HomePhase.Destination.TwilightHalls);

    /// <summary>Fills the free places with a hero for each demand, and then with others.</summary>
    public static void FillLagoonParty(GameRig game) => FillParty<LootLagoonStartUI>(game, hero =>
        hero.GetTemplate(game.Session.Loader)!.DescriptorTIDs.Intersect(game.Session.ActivitySaveData.LootLagoonRequirements).Count());

    /// <summary>Fills the free places with the heroes whom the halls ask for, and then with others.</summary>
    public static void FillHallsParty(GameRig game) => FillParty<TwilightHallsCharacterSelectionUI>(game, hero =>
        game.Session.ActivitySaveData.TwilightHallsHeroes.Count(asked => asked == hero.CombatantTID));

    /// <summary>Gives the player a VIP level that allows sweeping the tower, and which the hub has already announced.</summary>
    public Traveller AsPatron()
    {
        m_game.Arrange(call => MakePatron(call.Session));
        return this;
    }

    /// <summary>Ends the event for new players, so that it neither greets the player nor covers the board.</summary>
    public static void EndFirstSpenderEvent(GameSession session)
    {
        var activities = session.ActivitySaveData;
        var first = TestContent.Id("activities/first-crumbs");
        activities.AddActivityData(first);
        activities.StartActivity(first, (long)session.UtcNow.Date.AddDays(-30).ToUnixSeconds());
        activities.EndActivity(first);
    }

    public static void MakePatron(GameSession session)
    {
        var level = VipProgressionCostTemplate.GetLevelTowerAutoWinEnabled(session);
        session.UserSaveData.VipProgression.SetLevel(level);
        session.UserSaveData.DisplayedVipProgression.SetLevel(level);
    }

    /// <summary>Goes to the hub and closes the rewards, offers and news that greet the player there.</summary>
    public static void ReachTheHub(GameRig game)
    {
        for (var greetings = 0; greetings < 10 && UiDriver.Look().Control("HomeUI/play") is null; greetings++)
            game.Press(Key.Back);
    }

    /// <summary>Puts the player's heroes on the free places of a party, until there are no more heroes or places.</summary>
    public static void FillParty(GameRig game)
    {
        foreach (var (place, hero) in game.Session.Combatants.Where(hero => hero.m_unlocked).Take(game.Session.GameSettings.MaxTeamSize).Index())
            game.Click($"TowerCharacterSelectionUI/{hero.GetTemplate(game.Session.Loader)!.name}", $"TowerCharacterSelectionUI/place-{place}");
    }

    public void PlayUntil<T>() where T : class => new ScreenBot(m_game).PlayUntil<T>();

    /// <summary>Accepts the quest of a board that was just entered, and waits until the player can throw and go home.</summary>
    public void GetReadyToRoll()
    {
        new BoardPlayer(m_game, m_game.Session.BoardGame!.BoardTID).Continue();
        m_game.RunUntil(() => !PlayerPanel.Animating);
    }

    private static void FillParty<TScreen>(GameRig game, Func<CombatantSaveData, int> suits)
    {
        var heroes = game.Session.Combatants.Where(hero => hero.m_unlocked).OrderByDescending(suits);
        foreach (var (place, hero) in heroes.Take(game.Session.GameSettings.MaxTeamSize).Index())
            game.Click($"{typeof(TScreen).Name}/{hero.GetTemplate(game.Session.Loader)!.name}", $"{typeof(TScreen).Name}/place{place}");
    }

    /// <summary>Advances the days until an event begins, and opens its first screen.</summary>
    private Traveller AtThePlaceOf<TScreen>(string activity, HomePhase.Destination destination) where TScreen : class
    {
        var place = TestContent.Library.Get<MORVActivityTemplate>(activity);
        var now = m_game.Session.UtcNow;
        m_game.Advance(place.GetNextStartTime(now) - now + TimeSpan.FromHours(1));
        m_game.RunUntil(() => MORVActivityManager.Instance.GetActiveMORVActivity(place.TID) is not null);
        HomePhase.GoToDestination(destination);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<TScreen>());
        m_game.Rest();
        return this;
    }
}
