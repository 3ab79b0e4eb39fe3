using System.Text.RegularExpressions;
using Platform.Login;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>
/// A player who clicks, drags, types and waits at random, while the clock jumps and responses are lost. From time to time a sensible player
/// takes over, who must be able to continue, and game and service must then agree. No law may be broken meanwhile. The same seed repeats
/// the same steps.
/// </summary>
public sealed partial class Monkey : IDisposable
{
    private const int SPELL = 150, REMEMBERED = 12, MOST_GLANCES = 3000, PATIENCE = 50, MOST_MOVES = 40;

    /// <summary>No loading sign may be visible for longer, whatever is lost on the way.</summary>
    private const float LONGEST_WAIT = 90;

    /// <summary>If responses take longer than this, every call is abandoned in the end, one after the other.</summary>
    private const float LONGEST_ANSWER = 10;

    /// <summary>A poll starts within this time.</summary>
    private const float POLLING_SECONDS = 2;

    /// <summary>Everything that the hub leads to, except for a screen that only follows a fight.</summary>
    private static readonly HomePhase.Destination[] sm_destinations =
        [.. Enum.GetValues<HomePhase.Destination>().Except([HomePhase.Destination.None, HomePhase.Destination.PvPDefeatSummary])];

    private readonly MonkeyPlayer m_player;
    private readonly int m_seed;
    private readonly Random m_random;
    private readonly GameRig m_game;
    private readonly Func<string>[] m_habits;
    private readonly Queue<string> m_last = new();
    private readonly Dictionary<UIScreen, double> m_signs = [];
    private readonly Dictionary<string, int> m_clicks = [];
    private readonly Dictionary<int, int> m_screens = [];
    private readonly Dictionary<string, string> m_breaches = [];
    private int m_step;

    public Monkey(MonkeyPlayer player, int seed)
    {
        m_player = player;
        m_seed = seed;
        m_random = new(seed);
        m_game = new(seed: seed, isTaught: player == MonkeyPlayer.New);
        (int Weight, Func<string> Act)[] habits =
        [
            (600, ClickSomething), (60, ClickAnywhere), (80, Drag), (20, UseTwoFingers), (15, TurnWheel), (80, PressKey), (40, Type),
            (90, () => Press(Key.Back)), (120, PressToContinue), (40, Wait), (5, Minimise), (3, ResizeWindow), (2, ChangeLanguage), (10, JumpInTime),
            (15, LoseAnswers), (5, SlowAnswersDown), (1, Quit), (100, TryLaw),
        ];
        m_habits = [.. habits.SelectMany(habit => Enumerable.Repeat(habit.Act, habit.Weight))];
    }

    /// <summary>The layouts of all screens that were open, and for how many steps.</summary>
    public IReadOnlyDictionary<int, int> Screens => m_screens;

    /// <summary>
    /// Fails at the first fault, or at the end if a law was broken. The message contains the seed, the step and what happened before.
    /// </summary>
    public void Run(int steps)
    {
        try
        {
            Begin();
            for (m_step = 1; m_step <= steps; m_step++)
            {
                Remember(m_habits[m_random.Next(m_habits.Length)]());
                if (m_game.App.IsQuitting)
                    StartAgain();
                Watch();
                if (m_step % SPELL == 0)
                {
                    TakeOver();
                    if (m_player == MonkeyPlayer.Finished)
                        GoSomewhere();
                    PlayOn(m_random.Next(MOST_MOVES));
                }
            }
            StartAgain();
            AssertInStep();
            m_last.Clear();
            Assert.True(m_breaches.Count == 0, string.Join('\n', m_breaches.Values));
        }
        catch (Exception fault)
        {
            m_game.App.Errors.Clear();
            Assert.Fail($"{m_player}, seed {m_seed}, step {m_step}: {fault}\nThe last steps:\n{string.Join('\n', m_last)}");
        }
    }

    public void Dispose() => m_game.Dispose();

    private void Begin()
    {
        if (m_player == MonkeyPlayer.Middling)
            m_game.MakeMiddling();
        else if (m_player == MonkeyPlayer.Finished)
            m_game.MakeFinished();
        m_game.Enter(new LobbyPhase());
    }

    private void StartAgain()
    {
        var contactID = LoginIDs.CID;
        HealWire();
        m_game.Restart();
        m_signs.Clear();
        if (LoginIDs.CID == contactID)
            m_game.Enter(new LobbyPhase());
        else
            Begin();
    }

    private void TakeOver()
    {
        HealWire();
        if (m_player == MonkeyPlayer.New)
            LearnOn();
        else
            m_game.GoHome();
        Remember("back home");

        // A slow response may still be on its way. If one with refills was lost, the next poll reports them again.
        PlayerDataManager.Instance.RestartCurrencyItemPoll();
        m_game.App.Run(POLLING_SECONDS, step: 0.05f);
        m_game.RunUntil(() => ServiceManager.Instance.IsIdle, LONGEST_WAIT);
        AssertInStep();
        Watch();
    }

    /// <summary>
    /// Removes two expected differences. The service learns of a team for a tournament or the ziggurat only when it attacks, so it is told
    /// now. And if the start of a lesson got no response, the game requests it again only when it is next due. Until then, only the service
    /// has it in its list.
    /// </summary>
    private void AssertInStep()
    {
        foreach (var note in m_game.Service.Look(LoginIDs.CID, session => session.TutorialSaveData.ToCompleteTutorialTIDs.ToList()))
            m_game.Session.TutorialSaveData.AddToCompleteTutorial(note);
        var teams = UnitTestHelpers.GetVariable<Dictionary<int, List<string>>>(m_game.Session.TeamsSaveData, "m_tournamentAttackTeams");
        var ziggurat = m_game.Session.ZigguratSettings.TID;
        var climbers = m_game.Session.TeamsSaveData.TeamsByType.GetValueOrDefault(ziggurat);
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            call.Session.TeamsSaveData.UpdateTournamentAttackTeams(teams);
            call.Session.SetTeamByType(ziggurat, climbers);
        });
        m_game.AssertInStep();
    }

    private void HealWire()
    {
        m_game.Web.Heal();
        m_game.App.ResponseDelay = 0;
    }

    /// <summary>Follows the lessons, because on the first evenings not every way home is open yet.</summary>
    private void LearnOn()
    {
        for (int glances = 0, idle = 0; BoardHUDUI.Current is not { CanRoll: true } && UiDriver.Look().Control("HomeUI/play") is null; glances++)
        {
            Assert.True(glances < MOST_GLANCES, $"{Pupil.Lesson?.name} doesn't end; there is\n{string.Join('\n', UiDriver.Look())}");
            if (Pupil.Act())
                idle = 0;
            else if (++idle > PATIENCE && UiDriver.Look().Control("MessageBox/confirm") is { } answer)
                UiDriver.Click(answer); // Escape doesn't answer a question that could cost something
            else if (idle > PATIENCE)
                UiDriver.Press(Key.Back);
            m_game.App.Run(0.3f, step: 0.05f);
            Watch();
        }
    }

    /// <summary>Opens a random place, because random clicks rarely find the way to those behind the hub's buttons.</summary>
    private void GoSomewhere()
    {
        var destination = Any(sm_destinations);
        HomePhase.GoToDestination(destination);
        m_game.ComesToRest(5);
        Remember($"goes to {destination}");
        Watch();
    }

    /// <summary>Plays on sensibly, so that the random steps may continue in the middle of a board, a card or a fight.</summary>
    private void PlayOn(int moves)
    {
        for (var move = 0; move < moves; move++)
        {
            Pupil.Act();
            m_game.App.Run(0.5f, step: 0.05f);
            Watch();
        }
        Remember($"{moves} moves with sense");
    }

    private void Watch()
    {
        if (m_game.App.Errors.Count > 0)
            Assert.Fail(string.Join('\n', m_game.App.Errors.Select(error => $"{error.Text}\n{error.Exception?.StackTrace}")));

        foreach (var layout in UIManager.Instance.OpenUIs.Select(screen => screen.TID).Distinct())
            m_screens[layout] = m_screens.GetValueOrDefault(layout) + 1;
        var signs = UIManager.Instance.OpenUIs.Where(screen => screen.TID == LoadingOverlay.ModalTID || screen.TID == LoadingOverlay.NonModalTID).ToList();
        foreach (var gone in m_signs.Keys.Except(signs).ToList())
            m_signs.Remove(gone);
        if (m_game.App.ResponseDelay > LONGEST_ANSWER)
            m_signs.Clear();

        // Check the time last, because the slow period may have ended while the window was minimised.
        if (Clock.RealNow > m_slowUntil)
            m_game.App.ResponseDelay = 0;
        foreach (var sign in signs)
        {
            m_signs.TryAdd(sign, Clock.RealNow);
            Assert.True(Clock.RealNow - m_signs[sign] < LONGEST_WAIT, $"the loading sign in {sign.Owner.Parent?.Name} doesn't end");
        }
        foreach (var law in Law.All)
            Keep(law.Watch(m_game));
    }

    /// <summary>Records breaches without stopping. Those that differ only in a number count as one.</summary>
    private void Keep(IEnumerable<string> breaches)
    {
        foreach (var breach in breaches)
            m_breaches.TryAdd(Numbers().Replace(breach, ""), $"step {m_step}: {breach}\n  after {string.Join("\n  ", m_last)}");
    }

    private void Remember(string step)
    {
        m_last.Enqueue($"{m_step}: {step}");
        if (m_last.Count > REMEMBERED)
            m_last.Dequeue();
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Numbers();
}

public enum MonkeyPlayer { New, Middling, Finished }
