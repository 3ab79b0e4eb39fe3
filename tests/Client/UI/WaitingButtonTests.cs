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
    public void A_click_while_the_game_waits_for_an_answer_has_no_effect_even_later()
    {
        new BoardPlayer(m_game).Continue();
        var gear = UiDriver.Look().First(sight => sight.Is("BoardHUDUI/m_optionsButton"));
        m_game.Web.LoseAnswers("RollMovementDice", 2);

        UiDriver.Click("BoardHUDUI/m_rollButton");
        UiDriver.Click(gear);
        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        m_game.RunUntil(static () => !ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        m_game.App.Run(0.5f);

        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
    }

    private static CoreButton ButtonAt(VisibleElement sight)
    {
        var hits = new List<UiHit>();
        Ui.HitsAt(sight.Middle, hits);
        return hits[0].Object.GetAbove<CoreButton>()!;
    }
}
