using Platform.Networking;

namespace MORV.Tests;

/// <summary>On a slow machine, the service takes seconds to respond. Players must see that a click counts, and must not pay twice.</summary>
public sealed class WaitingButtonTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(typeof(BoardStallShot), "m_costButton", "PurchaseMerchantWare")]
    [InlineData(typeof(ShopTodayShot), "m_gridLayoutInfo/m_buttonAnchor", "PurchaseProduct")]
    [InlineData(typeof(GuildBossTeamShot), "CharacterSelectionUI/m_fight", "EnterGuildBossFight")]
    public void A_button_is_disabled_until_the_service_has_answered_and_sends_only_one_request(Type sample, string path, string call)
    {
        ((IShot)Activator.CreateInstance(sample)!).Show(m_game);
        var button = ButtonAt(UiDriver.Look().First(sight => sight.IsControl && sight.Is(path)));
        m_game.Web.LoseAnswers(call, 2);

        UiDriver.Click(path);
        m_game.App.Run(0.15f);
        Assert.True(button.IsBusy);
        button.Press();
        m_game.RunUntil(() => !button.IsBusy);

        m_game.Settle();
        Assert.Equal(3, m_game.Web.Count(call));
    }

    [Fact]
    public void The_options_can_be_opened_before_the_service_has_answered()
    {
        new BoardPlayer(m_game).Continue();
        var gear = UiDriver.Look().First(sight => sight.Is("BoardHUDUI/m_optionsButton"));
        m_game.Web.LoseAnswers("RollMovementDice", 2);

        UiDriver.Click("BoardHUDUI/m_rollButton");
        m_game.App.Run(0.15f);
        UiDriver.Click(gear);

        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());
    }

    /// <param name="first">The call whose response is lost. It may be one in the background, with the throw waiting behind it.</param>
    [Theory]
    [InlineData("RollMovementDice")]
    [InlineData("CheckForGoalsUpdate")]
    public void Options_that_need_no_service_work_while_the_game_waits_for_an_answer(string first)
    {
        new BoardPlayer(m_game).Continue();
        var gear = UiDriver.Look().First(sight => sight.Is("BoardHUDUI/m_optionsButton"));
        Reachability.Instance.StatusWhenReached = ReachabilityStatus.WiFi_Limited;
        m_game.Web.LoseAnswers(first, 1);
        if (first == "CheckForGoalsUpdate")
            MORVGoalManager.Instance.CheckForGoalsUpdate();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        m_game.App.Run(0.5f);

        UiDriver.Click(gear);
        m_game.App.Run(0.5f);
        UiDriver.Click("OptionsUI/m_soundToggle");
        Assert.True(SaveDataManager.Instance.GetSound().MuteSound);
        Assert.True(UiDriver.Find<CoreButton>("OptionsUI/editTitle").IsBusy);

        UiDriver.Click("OptionsUI/m_back");
        m_game.App.Run(0.5f);
        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
    }

    [Theory]
    [InlineData("goals", "GoalsUI")]
    [InlineData("heroes", "CharacterLibraryUI")]
    [InlineData("m_map", "AdventureMapUI")]
    public void A_click_on_the_hub_counts_while_the_game_waits_for_a_background_request(string button, string page)
    {
        _ = new Traveller(m_game, boardsDone: 9);
        var at = UiDriver.Look().Find(sight => sight.IsControl && sight.Is($"HomeUI/{button}")).Middle;
        m_game.Web.LoseAnswers("ResyncGoalsByType", 2);
        MORVGoalManager.Instance.ResyncGoalsByType(GoalSettings.GoalType.Guild);
        m_game.App.Run(0.05f);

        Input.Feed(new(Key.None, false, at));
        m_game.App.Run(0.1f);
        Input.Feed(new(Key.Mouse0, true, at));
        Input.Feed(new(Key.Mouse0, false, at));
        m_game.App.Run(0.05f);
        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        m_game.Rest();

        Assert.Contains(UIManager.Instance.OpenUIs, screen => screen.Owner.Name.StartsWith(page));
    }

    private static CoreButton ButtonAt(VisibleElement sight)
    {
        var hits = new List<UiHit>();
        Ui.HitsAt(sight.Middle, hits);
        return hits[0].Object.GetAbove<CoreButton>()!;
    }
}
