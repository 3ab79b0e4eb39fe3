namespace MORV.Tests;

/// <summary>Players who use only the keyboard must never lose anything by accident, nor press something that they don't see.</summary>
public sealed class KeyTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(typeof(OfferOfThingsShot))]
    [InlineData(typeof(OfferOfHeroShot))]
    [InlineData(typeof(ShopOffersShot))]
    [InlineData(typeof(ShopDetailsShot))]
    [InlineData(typeof(BuildAnOfferShot))]
    [InlineData(typeof(UnlockPassivesShot))]
    [InlineData(typeof(TalentNodeShot))]
    [InlineData(typeof(BoardWagerShot))]
    [InlineData(typeof(LagoonPartyShot), Key.Enter)]
    public void Keys_never_buy_anything(Type sample, Key key = Key.Space)
    {
        Show(sample);
        var owned = Belongings.Of(m_game.Session);

        m_game.Press(key);
        m_game.Press(key);

        Assert.Null(Belongings.Loss(owned, Belongings.Of(m_game.Session)));
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    public void A_key_closes_an_explanation_and_presses_nothing_behind_it(Key key)
    {
        new NoteFrontAndBackShot().Show(m_game);
        UiDriver.Press(key);
        UiDriver.Press(key);
        m_game.Rest();

        Assert.Empty(Scene.All<DialogPopup>());
        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Theory]
    [InlineData(typeof(GuildHowItWorksShot))]
    [InlineData(typeof(GuildBossHowItWorksShot))]
    [InlineData(typeof(ZigguratHowShot))]
    [InlineData(typeof(ElementRingShot))]
    [InlineData(typeof(HeroIntroducedShot))]
    [InlineData(typeof(GearInspectorShot))]
    public void Enter_closes_a_page_that_explains(Type sample)
    {
        Show(sample);
        var page = UIManager.Instance.GetTopTID();

        m_game.Press(Key.Enter);

        Assert.False(UIManager.Instance.IsOpen(page));
    }

    [Fact]
    public void An_explanation_makes_room_for_what_is_opened_over_its_screen()
    {
        new NoteThreadShot().Show(m_game);
        m_game.Click("TalentsUI/thread");
        Assert.Empty(Scene.All<DialogPopup>());

        m_game.Click("PurchaseTalentPointsUI/m_back");
        Assert.Single(Scene.All<DialogPopup>());
    }

    [Fact]
    public void A_tutorial_is_hidden_while_a_screen_covers_its_highlighted_control()
    {
        new LessonTheHubShot().Show(m_game);
        PlayerLevelUpUI.OpenUI(m_game.Session.UserSaveData.DeepCopy(), null);
        m_game.App.Run(2);
        Assert.Empty(Scene.All<DialogPopup>());

        m_game.Click("PlayerLevelUpUI/m_back");
        m_game.App.Run(2);
        Assert.Single(Scene.All<DialogPopup>());
    }

    private void Show(Type sample) => ((IShot)Activator.CreateInstance(sample)!).Show(m_game);
}
