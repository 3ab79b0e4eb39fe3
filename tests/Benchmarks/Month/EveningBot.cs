namespace MORV.Tests;

/// <summary>
/// Plays for an hour each evening. It first collects what is waiting, then makes a round of the places that have tries, plays boards until
/// the throws run out, and finally does whatever is left. Everything takes as long as it would take a player.
/// </summary>
public sealed partial class EveningBot : ThriftyBot
{
    // In seconds. Together they add up to the hour of play that the economy is designed for.
    private const double A_THROW = 25, A_FIGHT = 100, A_SCENE = 40, A_SCREEN = 10;

    private const string HOME = "home";

    /// <summary>The hour of the day at which the bot starts to play.</summary>
    private const int AFTER_WORK = 19;

    /// <summary>How likely it is to choose a way at random instead of the quest's.</summary>
    private const double STRAYS = 0.15;

    private readonly Random m_whim;
    private readonly double m_evening;
    private readonly Openings m_openings;
    private double m_played, m_onBoards, m_screens;
    private (int Throws, int Fights, int Scenes, double Screens) m_counted;

    /// <param name="evening">The length of an evening in seconds.</param>
    public EveningBot(GameRig game, int seed, double evening = TimeHelpers.SECONDS_PER_HOUR) : base(game, seed)
    {
        m_evening = evening;
        m_whim = new(seed);
        m_openings = new(game.Session);
        LeaveCampaign();
        m_openings.FindNew();
    }

    /// <summary>Plays evening after evening until the board's story has been completed once.</summary>
    public void PlayUntilOver(int board)
    {
        while (!Session.WasStoryEverCompletedForBoard(board))
        {
            PlayEvening();
            Sleep();
        }
    }

    /// <summary>The heroes who are fighting now: the party for an event, or the strongest.</summary>
    public override List<CombatantSaveData> Team => m_party?.ConvertAll(Hero)
        ?? [.. base.Team.Where(hero => !(Session.IsTowerMode && hero.m_remainingHealthPerc == 0))];

    /// <summary>Where the bot is playing now.</summary>
    public string Place { get; private set; } = HOME;

    /// <summary>The seconds spent in each place.</summary>
    public Dictionary<string, double> TimeSpent { get; } = [];

    private bool IsLate => m_played >= m_evening;

    public Evening PlayEvening()
    {
        m_played = 0;
        m_onBoards = 0;
        var evening = new Evening(BoardName(), []);
        CollectAndSpend();
        VisitPlaces(FIGHTS_IN_A_ROUND);
        GoToEvents();
        PlayBoards();
        CollectAndSpend();
        VisitPlaces(int.MaxValue);
        HuntBounties();
        if (!IsLate && BuyThrows())
            PlayBoards();
        CollectAndSpend();

        evening.Opened.AddRange(m_openings.FindNew());
        evening.BoardMinutes = m_onBoards / 60;
        evening.OtherMinutes = (m_played - m_onBoards) / 60;
        evening.IdleMinutes = Math.Max(0, m_evening - m_played) / 60;
        evening.MinutesLeft = (TriesLeft() * A_FIGHT + Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY) * A_THROW) / 60;
        var team = Team;
        evening.Heroes = Session.Combatants.Count(hero => hero.m_unlocked);
        evening.HeroLevel = team.Average(hero => hero.Progress.LevelDisplay);
        evening.Power = team.Sum(PowerOf);
        evening.KeeperLevel = Session.UserSaveData.PlayerProgression.LevelDisplay;
        return evening;
    }

    /// <summary>Advances the clock to the next evening.</summary>
    public void Sleep()
    {
        // A long evening ends after midnight.
        var today = Session.UtcNow.AddHours(-AFTER_WORK / 2).Date;
        Rig.Advance(today.AddDays(1).AddHours(AFTER_WORK) - Session.UtcNow);
        LetPollsCome();
    }

    public override TileCardinalDirection ChooseExit(TileInstance turnstile) => m_whim.NextDouble() < STRAYS
        ? turnstile.GetTurnstileChoices().ElementAt(m_whim.Next(turnstile.GetTurnstileChoices().Count()))
        : base.ChooseExit(turnstile);

    /// <summary>Advances the clock by the time that everything since the last call has taken.</summary>
    private void Pass()
    {
        var seconds = (Throws - m_counted.Throws) * A_THROW + (Fights - m_counted.Fights) * A_FIGHT
            + (Quests - m_counted.Scenes) * A_SCENE + (m_screens - m_counted.Screens) * A_SCREEN;
        m_counted = (Throws, Fights, Quests, m_screens);
        m_played += seconds;
        TimeSpent[Place] = TimeSpent.GetValueOrDefault(Place) + seconds;
        if (seconds > 0)
            Rig.Advance(TimeSpan.FromSeconds(seconds));
    }

    private void PlayBoards()
    {
        while (!IsLate && CanThrow(NextBoard()))
        {
            var before = m_played;
            var board = NextBoard();
            Place = Session.AdventureMapSettings.IsJourneyBoard(board) ? "journeys" : "campaign";
            if (Session.AdventureMapSettings.IsJourneyBoard(board))
                BeginJourney(board);
            else
                BeginStep(board);
            var step = StepOf(board);
            Record(() => PlayWhile(board, () => StepOf(board) == step && !Session.HasCompletedBoard(board)));
            m_onBoards += m_played - before;
        }
        LeaveCampaign();
        Place = HOME;
    }

    private int StepOf(int board) => Session.GetBoardState(board)?.StoryStepIndex ?? 0;

    /// <summary>Each step has a single record, even if it takes several evenings.</summary>
    private void BeginStep(int board)
    {
        var place = Session.BoardSettings.CampaignBoardTIDs.IndexOf(board);
        var record = Steps.Find(step => (step.Board, step.Index) == (place, StepOf(board)))
            ?? new(place, Session.Loader.Require<BoardTemplate>(board).name, StepOf(board));
        Steps.Remove(record);
        Steps.Add(record);
    }

    private void LeaveCampaign() => Steps.Add(new(OUTSIDE_THE_CAMPAIGN, "", 0));

    /// <summary>Plays until the hour is over, no throw is left, or <paramref name="goesOn"/> returns false.</summary>
    private void PlayWhile(int board, Func<bool> goesOn)
    {
        Play(board, until: () =>
        {
            Pass();
            StayInMode();
            // In the tower the whole team may have fallen, even in the middle of a turn.
            return Team.Count == 0 || (Session.GetBoardState(board)?.CurrentTurn is null && (!goesOn() || IsLate || !CanThrow(board)));
        });
        Session.SetCurrentGameMode(null);
    }

    private bool CanThrow(int board) => Session.CanSpendAmount(Session.Loader.Require<BoardTemplate>(board).RollCost);

    /// <summary>
    /// Returns the first unfinished board of the campaign, then of the journeys, mode by mode. After that, the last journey is played again
    /// and again.
    /// </summary>
    private int NextBoard()
    {
        var map = Session.AdventureMapSettings;
        var campaign = Session.BoardSettings.CampaignBoardTIDs.FirstOrDefault(board => !Session.HasCompletedBoard(board));
        if (campaign != tid.NULL)
            return campaign;
        var journeys = map.GenerateOrderedListOfRelicBoards();
        return journeys.Find(board => map.IsBoardUnlocked(Session, board) && !Session.WasStoryEverCompletedForBoard(board)) is not tid.NULL and var fresh
            ? fresh
            : journeys.FindLast(board => map.IsBoardUnlocked(Session, board));
    }

    private void BeginJourney(int board)
    {
        LeaveCampaign();
        if (Session.HasCompletedBoard(board))
            Ask(done => Data.ResetBoardJourney([board], done, Errors));
        Ask(done => Data.EnterBoardJourney(board, _ => done(), Errors));
    }

    private string BoardName()
    {
        var board = NextBoard();
        var mode = Session.AdventureMapSettings.GetMapModeForBoardTID(board);
        var place = Session.AdventureMapSettings.MapNodes.FindIndex(node => node.ContainsBoard(board)) + 1;
        var step = StepOf(board) + 1;
        return mode == MapMode.Campaign ? $"{place}.{step}" : $"{$"{mode}"[0]}{place}";
    }

    /// <summary>Runs frames until the service has reported refills, events and the day's tries.</summary>
    private void LetPollsCome() => Rig.App.Run(12, step: 0.25f);
}
