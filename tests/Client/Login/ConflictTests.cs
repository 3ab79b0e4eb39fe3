using Platform.Login;
using Platform.Networking;
using Platform.Persistence;

namespace MORV.Tests;

/// <summary>Two installations on one service. Each has played, and the second joins the first one's account by a link code.</summary>
public sealed class ConflictTests : IDisposable
{
    private const string SCREEN = nameof(AuthenticationConflictUI);

    private readonly ServiceRig m_service = new();
    private readonly GameRig m_second;
    private readonly Player m_linked, m_own;
    private readonly string m_ownCID;

    public ConflictTests()
    {
        string? code = null;
        using (var first = new GameRig(service: m_service))
        {
            m_linked = Play(first, gems: 700, "theirs");
            PersistManager.Instance.FlushImmediate(() => LoginClient.Instance.RequestAccountLinkCode((made, _) => code = made));
            first.RunUntil(() => code is not null);
        }

        m_second = new(service: m_service, logIn: false, folder: Directory.CreateDirectory(Path.Combine(m_service.Folder, "second")).FullName);
        m_second.Launch();
        m_own = Play(m_second, gems: 30, "not sent yet");
        m_ownCID = LoginIDs.CID;
        LoginClient.Instance.ApplyAccountLinkCode(code!, status => Assert.Fail($"The link was refused: {status}"));
        m_second.RunUntil(() => IsAsking);
    }

    public enum Kill { Never, AtTheQuestion, AfterTheClick, AFewFramesLater }

    private static bool IsAsking => Scene.All<AuthenticationConflictUI>().Exists(screen => screen.OnChooseOldData is not null);

    private static bool IsIn => PersistManager.Instance.IsReady && GameManager.HasInstance
        && GameManager.Instance is { CurrentGamePhase: LobbyPhase or HomePhase, IsReloading: false } && LoadingScreen.IsHidden && !LoadingOverlay.IsShown;

    private static Player Playing => new(
        LoginIDs.PID, GameManager.Session.GetBalance(AccountingHelpers.GEMS_CURRENCY), string.Join(',', SaveDataManager.Instance.ReadMessages));

    public static IEnumerable<object[]> Choices() => Enum.GetValues<Kill>().SelectMany(kill => new object[][] { [true, kill], [false, kill] });

    public void Dispose()
    {
        m_second.Dispose();
        m_service.Dispose();
    }

    [Theory]
    [MemberData(nameof(Choices))]
    public void The_player_continues_with_the_chosen_profile_whenever_the_game_is_killed(bool keepsOld, Kill kill)
    {
        if (kill == Kill.AtTheQuestion)
            StartAgain();
        Choose(keepsOld);
        if (kill == Kill.AFewFramesLater)
            m_second.App.Run(0.1f);
        if (kill is Kill.AfterTheClick or Kill.AFewFramesLater)
        {
            StartAgain();

            // The choice of the old game counts only once the service knows of it, so the question may come again.
            if (keepsOld && IsAsking)
                Choose(keepsOld);
        }

        m_second.RunUntil(() => IsIn);
        Assert.Equal(keepsOld ? m_own : m_linked, Playing);
        var tick = PollingManager.Instance.Interval;
        m_second.RunUntil(() => PollingManager.Instance.Interval > tick + 1);
        m_second.AssertInStep();

        StartAgain();
        Assert.Equal((false, keepsOld ? m_own : m_linked), (IsAsking, Playing));
    }

    [Fact]
    public void A_profile_whose_account_is_gone_cannot_be_kept_and_the_player_is_told_once()
    {
        m_service.Arrange(m_ownCID, call => call.Transaction.DeletePlayer(call.Account));

        Choose(keepsOld: true);
        m_second.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        Assert.Contains("deleted", Labels.TextOf("MessageBox/m_messageText"));
        m_second.Click("MessageBox/confirm");

        m_second.RunUntil(() => IsIn);
        Assert.Equal(m_linked, Playing);
        StartAgain();
        Assert.Equal((false, m_linked), (IsAsking, Playing));
    }

    [Fact]
    public void A_poll_while_the_old_profile_is_restored_is_not_mistaken_for_a_login_elsewhere()
    {
        Choose(keepsOld: true);
        using var poll = WWWManager.VerifyLogin();

        m_second.RunUntil(() => IsIn);
        Assert.Equal(m_own, Playing);
    }

    [Fact]
    public void A_request_of_the_old_player_is_never_charged_to_the_new_one()
    {
        PlayerDataManager.Instance.RequestAndApply(Purchase.API, Purchase.CALL, Purchase.Request(), new FailingErrorHandler());

        Choose(keepsOld: false);

        m_second.RunUntil(() => IsIn);
        Assert.Equal((0, m_linked), (m_second.Web.Count(Purchase.CALL), Playing));
    }

    private static Player Play(GameRig game, int gems, string letter)
    {
        game.Arrange(call => call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, gems));
        SaveDataManager.Instance.FlagMessageAsRead(letter);
        return Playing;
    }

    private void StartAgain()
    {
        m_second.Restart(logIn: false);
        UIPatching.Boot(m_service.Address);
        m_second.RunUntil(() => IsAsking || IsIn);
    }

    private void Choose(bool keepsOld)
    {
        m_second.App.Run(2);
        Assert.Equal($"{m_own.Gems} Amber", Labels.TextOf($"{SCREEN}/m_oldDataDisplay/m_gemCountText"));
        Assert.Equal($"{m_linked.Gems} Amber", Labels.TextOf($"{SCREEN}/m_newDataDisplay/m_gemCountText"));
        UiDriver.Click($"{SCREEN}/{(keepsOld ? "keepOld" : "useNew")}");
    }

    private sealed record Player(string PID, int Gems, string ReadLetters);
}
