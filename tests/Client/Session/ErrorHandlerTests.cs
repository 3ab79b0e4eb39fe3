using static MORV.Shared.PlayerDataResponseStatus;
using ServiceResponse = Platform.Networking.ServiceClient.ServiceResponse;

namespace MORV.Tests;

public sealed class ErrorHandlerTests : IDisposable
{
    private const string HELP = "UI_HELP UI_CLOSE", OK = "UI_OK", RETRY = "UI_RETRY UI_CANCEL";

    private readonly GameRig m_game = new();
    private int m_reloads;

    public ErrorHandlerTests() => PlayerDataManager.Instance.OnCachedDataCleared += () => m_reloads++;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Each_error_handler_offers_what_makes_sense_for_the_status_and_reloads_when_it_should()
    {
        var retry = () => Assert.Fail("Nobody asked for that.");
        (NetworkErrorHandler Handler, PlayerDataResponseStatus Status, string Answers, bool Reloads)[] cases =
        [
            (new AlwaysReloadNetworkErrorHandler(retry, SystemDisabled), SystemDisabled, HELP, true),
            (new AlwaysReloadNetworkErrorHandler(retry, DataLoadError), DataLoadError, OK, true),
            (new AlwaysReloadNetworkErrorHandler(retry), SendError, OK, true),
            (new AlwaysReloadNetworkErrorHandler(null), Capped, OK, true),
            (new AlwaysReloadNetworkErrorHandler(retry), TowerNotInSession, RETRY, true),
            (new BoardNetworkErrorHandler(1, retry), InvalidTurnState, OK, true),
            (new OnCancelOnlyReloadNetworkErrorHandler(retry), InvalidRequest, OK, true),
            (new OnCancelOnlyReloadNetworkErrorHandler(retry), Capped, RETRY, false),
            (new CSRNetworkErrorHandler(retry), InvalidRequest, OK, false),
            (new FTUENetworkErrorHandler(retry), TutorialServerConfigurationError, OK, true),
            (new FTUENetworkErrorHandler(retry), TutorialCancelOnlyError, OK, true),
            (new FTUENetworkErrorHandler(retry), SaveError, RETRY, true),
            (new SilentTutorialNetworkErrorHandler(), TutorialServerConfigurationError, "", false),
            (new SilentNetworkErrorHandler(), SystemDisabled, "", false),
        ];

        foreach (var (handler, status, answers, reloads) in cases)
        {
            handler.NetworkError(status);
            Assert.Equal((handler, status, Captions(answers), reloads), (handler, status, Answers(), GiveUp()));
        }
    }

    [Theory]
    [InlineData(ActivityErrorCode.InvalidActivity, OK, 3)]
    [InlineData(ActivityErrorCode.ActivityNotActive, OK, 5)]
    [InlineData(ActivityErrorCode.ServerResponseNull, OK, 8)] // the call may have succeeded nevertheless
    [InlineData((ActivityErrorCode)20, RETRY, 20)]
    [InlineData(ActivityErrorCode.GameError, HELP, (int)InvalidBoard)]
    public void An_activity_error_shows_its_own_code_unless_it_wraps_a_general_one(ActivityErrorCode code, string answers, int shown)
    {
        var handler = new ActivityAlwaysReloadNetworkErrorHandler(() => { });

        handler.NetworkError(new ActivityError(code, (int)InvalidBoard));

        Assert.Equal(Captions(answers), Answers());
        Assert.Contains($"Code {shown})", Labels.TextOf("MessageBox/m_messageText"));
        Assert.Equal(code == ActivityErrorCode.ServerResponseNull, Labels.TextOf("MessageBox/m_titleText") == "The answer got lost");
        Assert.Equal((code == ActivityErrorCode.GameError ? default : code, true), (handler.ActivityErrorCode, GiveUp()));
    }

    [Fact]
    public void An_error_without_a_text_is_still_shown_and_asking_for_help_ends_like_closing()
    {
        m_game.Session.UseSettings(new LocSettings());
        new AlwaysReloadNetworkErrorHandler(() => { }).NetworkError(Capped);
        Assert.Equal((Captions(RETRY), 0), (Answers(), m_reloads));
        GiveUp();

        new AlwaysReloadNetworkErrorHandler(null).NetworkError(NoBoard);
        Answers();
        UiDriver.Click("MessageBox/confirm");
        m_game.App.Run(1);
        var before = m_reloads;
        UiDriver.Click("SupportFormUI/m_back");
        m_game.App.Run(2);

        Assert.Equal(before + 1, m_reloads);
    }

    [Fact]
    public void An_answer_is_accepted_only_if_it_is_complete_and_of_the_expected_class()
    {
        static ServiceResponse Saying(object answer) => new(Data: SerializerBridge.ToJson(answer));
        (ServiceResponse? Response, PlayerDataResponseStatus Error)[] cases =
        [
            (null, ServerResponseNull),
            (new(WebResponseCodes.INVALID_SERVICE), SystemDisabled),
            (new(WebResponseCodes.OUT_OF_DATE), ServerResponseCorrupt),
            (new(), ServerResponseCorrupt),
            (Saying(new PlayerDataResponseMessage()), ServerResponseCorrupt),
            (Saying(new PlayerDataResponseMessage { Status = CantAfford }), CantAfford),
            (Saying(new ResolveCasinoCardResponseMessage { GamblerRolls = [[1]], PlayerRolls = [[]] }), ServerResponseCorrupt),
            (Saying(new ResolveCasinoCardResponseMessage { GamblerRolls = [[1]], PlayerRolls = [[], [2]] }), None),
        ];

        foreach (var (response, expected) in cases)
        {
            var answer = PlayerDataManager.GetResponseOrError<ResolveCasinoCardResponseMessage>(response, out var error);
            Assert.Equal((expected, expected == None), (error, answer is not null));
        }
    }

    private static string Captions(string keys) =>
        string.Join(' ', keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(key => new LocalizationText(key).Text));

    private string Answers()
    {
        m_game.App.Run(1);
        return string.Join(' ', Scene.All<MessageBox>().SelectMany(box => box.Buttons).Where(button => button.Owner.IsActive)
            .Select(button => button.Owner.All<Label>()[0].Text));
    }

    /// <returns>Whether the player's data was loaded again.</returns>
    private bool GiveUp()
    {
        var before = m_reloads;
        if (Scene.All<MessageBox>() is [var box])
            UiDriver.Click(box.Buttons[1].Owner.IsActive ? "MessageBox/cancel" : "MessageBox/confirm");
        m_game.App.Run(2);
        return m_reloads > before;
    }
}
