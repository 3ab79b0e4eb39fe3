namespace MORV.Tests;

public sealed class SummoningUITests : IDisposable
{
    internal const string LETTER = "ZL-MORV2-BASIC-36", SEALED_LETTER = "ZL-MORV2-BASIC-35";
    internal const string WRITE_ONE = "SummoningUI/offer-0", WRITE_TEN = "SummoningUI/offer-1";

    private readonly GameRig m_game = new();

    internal static SummoningTemplate Letters => TestContent.Library.Get<SummoningTemplate>("summoning/letters");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_first_sealed_letter_brings_Hroda_and_leads_back_to_its_portal()
    {
        EnterHub(call => call.Changes.Give(SEALED_LETTER));
        Assert.True(Hand.The<Image>("HomeUI/letters/seal").IsLive);

        m_game.Click("HomeUI/letters", WRITE_ONE);
        LetItPlay();
        m_game.Click("SummoningTeaserUI/open");
        LetItPlay();
        Assert.Equal(("New", "Hroda"), (TextOf("SummoningRevealUI/m_newText"), TextOf("SummoningRevealUI/m_nameText")));
        m_game.Click("SummoningRevealUI/next", "SummoningSummaryUI/m_back");

        Assert.Equal("sealed-letters", UIManager.Instance.GetUI<SummoningUI>()!.Selected!.name);
        Assert.True(m_game.Session.Hero("hroda-stormbell").m_unlocked);
        m_game.AssertInStep();
        m_game.Click("SummoningUI/history");
        Assert.Equal("Just now", TextOf("SummoningHistoryUI/m_summonTimeLabel"));
        m_game.Click("SummoningHistoryUI/m_back", "SummoningUI/m_back");
        Assert.Equal(4, Scene.All<PaperFigure>().Count);
        Assert.DoesNotContain(Scene.Find("letters")!.All<Label>(), label => label.Text == "1");
    }

    [Theory]
    [InlineData(12, 1400, 2, 1400)]
    [InlineData(3, 1400, 3, 50)] // too few letters: amber pays
    [InlineData(3, 100, 3, 100)] // too little of both: nothing is sent
    public void Ten_letters_are_paid_in_the_first_way_that_the_player_can_afford(int letters, int amber, int lettersLeft, int amberLeft)
    {
        EnterHub(call =>
        {
            call.Changes.Give(LETTER, letters);
            call.Changes.Give(Roster.GEMS, amber - call.Session.GetBalance(Roster.GEMS));
        });

        m_game.Click("HomeUI/letters", WRITE_TEN);

        Assert.Equal((lettersLeft, amberLeft), (m_game.Session.GetBalance(LETTER), m_game.Session.GetBalance(Roster.GEMS)));
        Assert.Equal(amber > 100, UIManager.Instance.IsOpen<SummoningTeaserUI>());
    }

    [Fact]
    public void A_full_meter_wraps_and_its_reward_is_revealed_before_the_player_may_write_again()
    {
        EnterHub(call =>
        {
            call.Changes.Give(LETTER, 10);
            call.Session.SummoningSaveData.RaisePity(Letters, 45);
        });

        m_game.Click("HomeUI/letters", WRITE_TEN, "SummoningTeaserUI/m_back");
        LetItPlay();
        Assert.Equal(0.1f, Hand.The<Image>("SummoningSummaryUI/m_pityFillImage").Fill);
        Assert.Empty(Scene.All<SummoningCostVisual>());

        m_game.Click("SummoningSummaryUI/m_back");
        LetItPlay();
        Assert.Empty(TextOf("SummoningRevealUI/m_shardsText")); // the hero is whole: no clippings are wanting
        m_game.Click("SummoningRevealUI/next");
        Assert.Single(Scene.All<SummoningCostVisual>());
        Assert.Equal(1, Hand.The<DisplayInfoListVisual>("SummoningSummaryUI/m_displayInfoListVisual").EntryCount);
    }

    [Fact]
    public void Each_hero_who_joins_is_new_once_and_a_double_click_skips_nobody()
    {
        const string HRODA = "ZL-MORV2-SHARD-HRODA";
        m_game.Enter(new HomePhase());
        var changes = TestPlayer.New().Changes;
        changes.Grant([new(HRODA, 20)], AccountingHelpers.SUMMONING_REWARD);
        changes.Grant([new(HRODA, 20)], AccountingHelpers.SUMMONING_REWARD);
        changes.BuyUnlock(changes.Session.Hero("hroda-stormbell"));
        changes.Unlock(changes.Session.Hero("aurelle"), Roster.SOURCE); // she had enough clippings before
        var rewards = SummoningDisplayInfos.FromResponse(m_game.Session, changes.Answer);
        SummoningRevealUI.OpenUI(rewards, new(Letters.TID, Letters.TID, 0, 0, 0));
        m_game.App.Run(1);

        List<string> shown = [];
        while (UIManager.Instance.IsOpen<SummoningRevealUI>() && shown.Count < 5)
        {
            shown.Add($"{TextOf("SummoningRevealUI/m_newText")} {TextOf("SummoningRevealUI/m_nameText")}");
            Hand.Press(Key.Space);
            if (UIManager.Instance.IsOpen<SummoningRevealUI>())
                m_game.Click("SummoningRevealUI/next");
            LetItPlay();
        }

        Assert.Equal(["New Hroda", "Clippings from Hroda", "New Aurelle"], shown);
    }

    [Fact]
    public void Who_lacks_clippings_is_shown_the_way_to_the_gate()
    {
        m_game.Enter(new HomePhase());
        m_game.Session.GetCurrencyTemplate("ZL-MORV2-SHARD-HRODA")!.ShowNotEnough();
        m_game.App.Run(0.5f);

        m_game.Click("NotEnoughCurrencyUI/m_openSummoningUIBtnAnchor");

        Assert.Equal(Letters.TID, UIManager.Instance.GetUI<SummoningUI>()!.Selected!.TID);
    }

    /// <summary>A letter opens, a hero unfolds, the meter fills: the screen takes no click meanwhile.</summary>
    private void LetItPlay() => m_game.App.Run(1.6f);

    private void EnterHub(Action<Call> arrange)
    {
        m_game.Arrange(arrange);
        m_game.Enter(new HomePhase());
    }
}
