using Platform.Networking;

namespace MORV.Tests;

/// <summary>On a slow machine the service takes seconds to answer. Nobody may wonder whether a press counts, or pay twice.</summary>
public sealed class WaitingButtonTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(typeof(BoardStallShot), "m_costButton", "PurchaseMerchantWare")]
    [InlineData(typeof(ShopTodayShot), "m_gridLayoutInfo/m_buttonAnchor", "PurchaseProduct")]
    [InlineData(typeof(GuildBossTeamShot), "CharacterSelectionUI/m_fight", "EnterGuildBossFight")]
    public void A_button_goes_dark_until_the_service_has_answered_and_asks_only_once(Type sample, string path, string call)
    {
        ((IShot)Activator.CreateInstance(sample)!).Show(m_game);
        var button = ButtonAt(Hand.Look().First(sight => sight.IsControl && sight.Is(path)));
        m_game.Web.LoseAnswers(call, 2);

        Hand.Click(path);
        m_game.App.Run(0.15f);
        Assert.True(button.IsBusy);
        button.Press();
        m_game.RunUntil(() => !button.IsBusy);

        m_game.Settle();
        Assert.Equal(3, m_game.Web.Count(call));
    }

    [Fact]
    public void The_options_open_although_the_service_hasnt_answered_yet()
    {
        new BoardPlayer(m_game).Continue();
        var gear = Hand.Look().First(sight => sight.Is("ResourcesUI/options"));
        m_game.Web.LoseAnswers("RollMovementDice", 2);

        Hand.Click("BoardHUDUI/m_rollButton");
        m_game.App.Run(0.15f);
        Hand.Click(gear);

        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());
    }

    /// <param name="first">A call that nobody waits for may stand before the one that is waited for.</param>
    [Theory]
    [InlineData("RollMovementDice")]
    [InlineData("CheckForGoalsUpdate")]
    public void What_needs_no_service_works_in_the_options_while_the_game_waits(string first)
    {
        new BoardPlayer(m_game).Continue();
        Reachability.Instance.StatusWhenReached = ReachabilityStatus.WiFi_Limited;
        m_game.Web.LoseAnswers(first, 1);
        if (first == "CheckForGoalsUpdate")
            MORVGoalManager.Instance.CheckForGoalsUpdate();
        Hand.Click("BoardHUDUI/m_rollButton");
        m_game.App.Run(0.5f);

        Hand.Press(Key.Back);
        m_game.App.Run(0.5f);
        Hand.Click("OptionsUI/m_soundToggle");
        Assert.True(SaveDataManager.Instance.GetSound().MuteSound);
        Assert.True(Hand.The<CoreButton>("OptionsUI/editTitle").IsBusy);

        Hand.Press(Key.Back);
        m_game.App.Run(0.5f);
        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
    }

    [Theory]
    [InlineData("goals", "GoalsUI")]
    [InlineData("heroes", "CharacterLibraryUI")]
    [InlineData("m_map", "AdventureMapUI")]
    public void A_click_on_the_hub_counts_though_the_game_waits_for_something_that_nobody_asked_for(string button, string page)
    {
        _ = new Traveller(m_game, boardsDone: 9);
        var at = Hand.Look().Find(sight => sight.IsControl && sight.Is($"HomeUI/{button}")).Middle;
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

    private static CoreButton ButtonAt(Sight sight)
    {
        var hits = new List<UiHit>();
        Ui.HitsAt(sight.Middle, hits);
        return hits[0].Object.GetAbove<CoreButton>()!;
    }
}
