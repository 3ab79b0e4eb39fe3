namespace MORV.Tests;

public sealed class SummoningUITests : IDisposable
{
    internal const string LETTER = "ZL-MORV2-BASIC-36", SEALED_LETTER = "ZL-MORV2-BASIC-35";
    private const string HRODA = "ZL-MORV2-SHARD-HRODA";
    internal const string WRITE_ONE = "SummoningUI/offer-0", WRITE_TEN = "SummoningUI/offer-1";

    private readonly GameRig m_game = new();

    internal static SummoningTemplate Letters => TestContent.Library.Get<SummoningTemplate>("summoning/letters");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_first_sealed_letter_summons_Hroda_and_leads_back_to_its_portal()
    {
        EnterHub(call => call.Changes.Give(SEALED_LETTER));
        Assert.True(UiDriver.Find<Image>("HomeUI/letters/seal").IsLive);

        m_game.Click("HomeUI/letters", "SummoningUI/sealed-letters", WRITE_ONE);
        LetItPlay();
        m_game.Click("SummoningTeaserUI/open");
        LetItPlay();
        Assert.Equal(("New", "Hroda"), (TextOf("SummoningRevealUI/m_newText"), TextOf("SummoningRevealUI/m_nameText")));
        m_game.Click("SummoningRevealUI/next", "SummoningSummaryUI/m_back");

        Assert.Equal("sealed-letters", UIManager.Instance.GetUI<SummoningUI>()!.Selected!.name);
        Assert.True(m_game.Session.Hero("hroda-stormbell").m_unlocked);
        m_game.AssertInStep();
        m_game.Click("SummoningUI/history");
        Assert.Equal("Just now", TextOf("SummoningHistoryUI/m_nowLabel"));
        m_game.Click("SummoningHistoryUI/m_back", "SummoningUI/m_back");
        Assert.Equal(4, Scene.All<PaperFigure>().Count);
        Assert.DoesNotContain(Scene.Find("letters")!.All<Label>(), label => label.Text == "1");
    }

    [Theory]
    [InlineData(12, 1400, 2, 1400, true)]
    [InlineData(3, 1400, 3, 50, false)] // too few letters: amber pays
    [InlineData(3, 100, 3, 100, false)] // too little of both: nothing is sent
    public void Ten_letters_are_paid_with_the_first_currency_that_the_player_can_afford(
        int letters, int amber, int lettersLeft, int amberLeft, bool isMarked)
    {
        EnterHub(call =>
        {
            call.Changes.Give(LETTER, letters);
            call.Changes.Give(Roster.GEMS, amber - call.Session.GetBalance(Roster.GEMS));
        });

        m_game.Click("HomeUI/letters");
        Assert.Equal(isMarked, UiDriver.Find<Image>($"{WRITE_TEN}/m_canBuyNotification").IsLive);
        m_game.Click(WRITE_TEN);

        Assert.Equal((lettersLeft, amberLeft), (m_game.Session.GetBalance(LETTER), m_game.Session.GetBalance(Roster.GEMS)));
        Assert.Equal(amber > 100, UIManager.Instance.IsOpen<SummoningTeaserUI>());
    }

    [Fact]
    public void The_picture_of_the_portal_fills_a_window_that_was_widened()
    {
        EnterHub(_ => { });
        m_game.Click("HomeUI/letters");
        m_game.Rest();
        m_game.App.Resize(new(1720, 720));
        m_game.Rest();
        var gate = Scene.All<StillRenderPanel>().Single();
        var box = gate.Owner.Box!.Area;
        var picture = gate.RenderRawImage.Texture!;
        Assert.Equal(1720, box.Width);
        Assert.Equal(box.Width / box.Height, (float)picture.Width / picture.Height, 0.01f);
    }

    [Fact]
    public void Gems_pay_after_the_last_letter_only_when_the_player_has_agreed()
    {
        EnterHub(call =>
        {
            call.Changes.Give(LETTER, 1 - call.Session.GetBalance(LETTER));
            call.Changes.Give(Roster.GEMS, 2000 - call.Session.GetBalance(Roster.GEMS));
        });
        m_game.Click("HomeUI/letters", WRITE_ONE, "SummoningTeaserUI/m_back");
        LetItPlay();

        m_game.Click("SummoningSummaryUI/m_summonAgainBtn", "UnlockConfirmationUI/cancel", "SummoningSummaryUI/m_back", WRITE_ONE);
        Assert.Equal(2000, m_game.Session.GetBalance(Roster.GEMS));
        m_game.Click("UnlockConfirmationUI/confirm", "SummoningTeaserUI/m_back");
        Assert.Equal(1850, m_game.Session.GetBalance(Roster.GEMS));

        LetItPlay();
        m_game.Click("SummoningSummaryUI/m_summonAgainBtn", "SummoningTeaserUI/m_back");

        // Impatient further clicks must not buy anything.
        for (var i = 0; i < 6; i++)
        {
            m_game.App.Run(0.5f);
            UiDriver.ClickAgain();
        }
        Assert.Equal(1700, m_game.Session.GetBalance(Roster.GEMS));

        // The player has to agree again, because ten letters cost far more.
        LetItPlay();
        m_game.Click("SummoningSummaryUI/m_back", WRITE_TEN, "UnlockConfirmationUI/cancel");
        Assert.Equal(1700, m_game.Session.GetBalance(Roster.GEMS));
    }

    [Fact]
    public void A_portal_that_has_closed_meanwhile_is_refused_by_the_service_and_takes_nothing()
    {
        EnterHub(call => call.Changes.Give(LETTER, 1 - call.Session.GetBalance(LETTER)));
        m_game.Session.TournamentSaveData.UpdateTournamentStatus(new()
        {
            ActiveHosts = [new(TestContent.Id("tournaments/hosts/mother-tusk"), TournamentHostPhase.Available, m_game.Session.UtcNow.AddDays(1))],
        });
        var portal = TestContent.Id("summoning/to-drovers");
        var screen = SummoningUI.OpenUI(portal)!;
        m_game.Rest();

        m_game.Click(WRITE_ONE);

        Assert.Equal("These letters are no longer taken", TextOf("MessageBox/m_titleText"));
        Assert.Equal((portal, 1), (screen.Selected!.TID, m_game.Session.GetBalance(LETTER)));
    }

    [Fact]
    public void A_full_pity_meter_starts_over_and_its_reward_is_revealed_before_the_next_summoning()
    {
        EnterHub(call =>
        {
            call.Changes.Give(LETTER, 10);
            call.Session.SummoningSaveData.RaisePity(Letters, 45);
        });

        m_game.Click("HomeUI/letters", WRITE_TEN, "SummoningTeaserUI/m_back");
        LetItPlay();
        Assert.Equal(0.1f, UiDriver.Find<Image>("SummoningSummaryUI/m_pityFillImage").Fill);
        Assert.Empty(Scene.All<SummoningCostVisual>());

        m_game.Click("SummoningSummaryUI/m_back");
        LetItPlay();
        Assert.Empty(TextOf("SummoningRevealUI/m_shardsText")); // the hero is complete, so no clippings are missing
        m_game.Click("SummoningRevealUI/next");
        Assert.Single(Scene.All<SummoningCostVisual>());
        Assert.Equal(1, UiDriver.Find<DisplayInfoListVisual>("SummoningSummaryUI/m_displayInfoListVisual").EntryCount);
    }

    [Fact]
    public void Each_new_hero_is_introduced_once_and_a_double_click_skips_nobody()
    {
        m_game.Enter(new HomePhase());
        var changes = TestPlayer.New().Changes;
        changes.Grant([new(HRODA, 20)], AccountingHelpers.SUMMONING_REWARD);
        changes.Grant([new(HRODA, 20)], AccountingHelpers.SUMMONING_REWARD);
        changes.BuyUnlock(changes.Session.Hero("hroda-stormbell"));
        changes.Unlock(changes.Session.Hero("aurelle"), Roster.SOURCE); // she had enough clippings before
        var rewards = new SummoningDisplayInfos();
        rewards.FillFromReponse(changes.Answer);
        SummoningRevealUI.OpenUI(
            rewards, changes.Answer.CombatantMods!.CombatantMods,
            new(Letters.TID, Letters.TID, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0));
        m_game.App.Run(1);

        List<string> shown = [];
        while (UIManager.Instance.IsOpen<SummoningRevealUI>() && shown.Count < 5)
        {
            var isNew = UiDriver.Find<Label>("SummoningRevealUI/m_newText").IsLive;
            shown.Add((isNew ? "New " : "") + TextOf("SummoningRevealUI/m_nameText"));
            UiDriver.Press(Key.Space);
            UiDriver.Press(Key.Space);
            LetItPlay();
        }

        Assert.Equal(["New Hroda", "Hroda", "New Aurelle"], shown);
    }

    [Fact]
    public void Each_hero_who_is_summoned_again_shows_their_shards_once_they_have_arrived()
    {
        m_game.Arrange(call => call.Session.Hero("pip-cinderbrush").Progress.CopyFrom(new(xp: 0, level: 9, itemRank: 8, heroRank: 8)));
        m_game.Arrange(call => call.Session.Hero("pip-cinderbrush").Progress.m_passivesUnlocked = true);
        m_game.Enter(new HomePhase());
        SummoningRevealUI.OpenUI(
            AccountingHelpers.GetDisplayInfos(
                m_game.Session, new SKUAmount("ZL-MORV2-SHARD-MAUD", 20), new SKUAmount("ZL-MORV2-SHARD-PIP", 20), new SKUAmount(Roster.GOLD, 1000)),
            combatantMods: null);
        m_game.App.Run(0.1f);
        Assert.Null(UiDriver.Look().Control("SummoningRevealUI/next"));

        LetItPlay();
        Assert.Equal(1, UiDriver.Find<DisplayInfoListVisual>("SummoningRevealUI/m_displayInfoListVisual").EntryCount);
        Assert.Contains("buy stars", TextOf("SummoningRevealUI/m_shardsText"));
        m_game.Click("SummoningRevealUI/next");
        LetItPlay();
        Assert.Equal(2, UiDriver.Find<DisplayInfoListVisual>("SummoningRevealUI/m_displayInfoListVisual").EntryCount);
        Assert.Contains("has every star", TextOf("SummoningRevealUI/m_shardsText"));
        Assert.StartsWith("Three stars", TextOf("SummoningRevealUI/m_rankDescText")); // those of a new hero
    }

    [Fact]
    public void The_history_begins_with_the_latest_letters_lists_everything_that_they_brought_and_names_any_faction()
    {
        const int REMOVED_PORTAL = 12345;
        m_game.Arrange(call =>
        {
            foreach (var hero in call.Session.Combatants.Take(8))
                hero.Progress.CopyFrom(new(xp: 0, level: 9, itemRank: 8, heroRank: 8));
            call.Changes.Grant(
                call.Session.Combatants.Take(8).Select(hero => new SKUAmount(hero.GetTemplate(call.Session.Loader)!.m_associatedCurrency, 200)),
                AccountingHelpers.SUMMONING_REWARD);
            var history = call.Session.SummoningSaveData.SummoningHistory;
            history.AddRecord(new() { m_summoningTID = TestContent.Id("summoning/to-kilnfolk"), m_summoningTime = call.Session.UtcNow.AddHours(-1) });
            history.AddRecord(new() { m_summoningTID = REMOVED_PORTAL, m_summoningTime = call.Session.UtcNow.AddHours(-2) });
            history.AddRecord(new()
            {
                m_summoningTID = TestContent.Id("summoning/to-drovers"), m_summoningTime = call.Session.UtcNow,
                m_currencyMods = [.. call.Changes.Answer.CurrencyMods!.Mods!],
            });
        });
        m_game.Enter(new HomePhase());

        SummoningHistoryUI.OpenUI();
        m_game.App.Run(1);

        Assert.Equal("To the Drovers", TextOf("SummoningHistoryUI/m_factionLabel"));
        Assert.Equal("An Answer", TextOf("SummoningHistoryUI/m_standardLabel"));
        Assert.Equal(16, UiDriver.Find<DisplayInfoListVisual>("SummoningHistoryUI/m_displayList").EntryCount);
    }

    [Fact]
    public void Class_shards_are_added_up_and_come_last_and_the_price_is_not_listed_as_a_reward()
    {
        m_game.Enter(new HomePhase());
        var changes = TestPlayer.New().Changes;
        var blank = m_game.Session.Loader.Require<CombatClassDescriptor>(m_game.Session.GameSettings.CombatClassTIDs[0]).m_combatClassCurrency;
        changes.Give(LETTER, 10);
        changes.Charge([new(LETTER, 10)], AccountingHelpers.SUMMONING_REWARD);
        changes.Grant([new(blank, 5), new(HRODA, 20), new(blank, 5)], AccountingHelpers.SUMMONING_REWARD);
        changes.Grant([new(HRODA, 80)], AccountingHelpers.SUMMONING_PITY_REWARD);

        var rewards = new SummoningDisplayInfos();
        rewards.FillFromReponse(changes.Answer);

        Assert.Equal([(blank, 5), (HRODA, 20), (blank, 5)], rewards.NormalRewardsUngrouped.Select(Told));
        Assert.Equal([(HRODA, 20), (blank, 10)], rewards.NormalRewardsGrouped.Select(Told));
        Assert.Equal([(HRODA, 80)], rewards.PityRewardsGrouped.Select(Told));

        static (string, int) Told(MORVDisplayInfo info) => (((CurrencyTemplate)info.OriginalObject!).ProductID, info.MaxAmount);
    }

    [Theory]
    [InlineData("summoning/letters", 1)] // the letter is opened by a click
    [InlineData("heroes/aurelle", 0)] // there is no letter to open, but the player has paid
    public void Rewards_without_a_hero_lead_straight_to_the_summary_and_only_once(string portal, int clicks)
    {
        m_game.Enter(new HomePhase());
        var rewards = new SummoningDisplayInfos();
        rewards.NormalRewardsUngrouped.AddRange(AccountingHelpers.GetDisplayInfos(m_game.Session, new SKUAmount(Roster.GOLD, 5)).OfType<MORVDisplayInfo>());
        var opened = 0;
        UIScreen.OnStateChange += (state, screen) => opened += state == UIState.Open && screen.Owner.Get<SummoningSummaryUI>() is not null ? 1 : 0;

        SummoningTeaserUI.OpenUI(
            rewards, null, new(TestContent.Id(portal), Letters.TID, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0), reShow: false);
        LetItPlay();
        for (var click = 0; click < clicks; click++)
            m_game.Click("SummoningTeaserUI/open");
        LetItPlay();

        Assert.Equal((1, false, false),
            (opened, UIManager.Instance.IsOpen<SummoningTeaserUI>(), UIManager.Instance.IsOpen<SummoningScrollRenderUI>()));
    }

    [Fact]
    public void A_letter_that_is_clicked_while_it_flies_in_stays_sealed()
    {
        m_game.Enter(new HomePhase());
        SummoningTeaserUI.OpenUI(new(), null, new(Letters.TID, Letters.TID, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0), reShow: true);
        m_game.App.Run(0.3f);
        UiDriver.Click("SummoningTeaserUI/open");
        m_game.App.Run(5);
        Assert.True(UIManager.Instance.IsOpen<SummoningTeaserUI>());

        UiDriver.Click("SummoningTeaserUI/open");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<SummoningSummaryUI>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Summoning_again_does_not_have_to_wait_for_the_fade(bool again)
    {
        m_game.Enter(new HomePhase());

        SummoningTeaserUI.OpenUI(new(), null, new(Letters.TID, Letters.TID, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0), reShow: again);
        m_game.App.Run(0.1f);

        Assert.Equal(again, UIManager.Instance.IsOpen<SummoningScrollRenderUI>());
    }

    [Fact]
    public void A_player_who_lacks_shards_is_shown_the_way_to_the_portal()
    {
        m_game.Enter(new HomePhase());
        m_game.Session.GetCurrencyTemplate("ZL-MORV2-SHARD-HRODA")!.ShowNotEnough();
        m_game.App.Run(0.5f);

        m_game.Click("NotEnoughCurrencyUI/m_openSummoningUIBtnAnchor");

        Assert.Equal(Letters.TID, UIManager.Instance.GetUI<SummoningUI>()!.Selected!.TID);
    }

    [Fact]
    public void A_player_who_lacks_shards_while_choosing_a_team_finds_the_portal_in_front_of_everything()
    {
        new TeamAgainstBossShot().Show(m_game);
        BagPlayer.ShowSheet(CharacterLibraryUI.OpenUI(m_game.Session.Hero("maud-lanternhand").InventoryID)!, CharacterSheetPanel.SKILLS_TAB_NAME);
        m_game.Click("lamp-swing/m_upgradeButton");
        m_game.Session.GetCurrencyTemplate("ZL-MORV2-SHARD-MAUD")!.ShowNotEnough();

        m_game.Click("NotEnoughCurrencyUI/m_openSummoningUIBtnAnchor");

        Assert.False(UIManager.IsCovered(UIManager.Instance.GetUI<SummoningUI>()!));
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI>()); // the player returns there
    }

    [Fact]
    public void A_player_who_lacks_shards_on_the_first_evening_is_not_sent_to_summoning()
    {
        m_game.Enter(new HomePhase());
        m_game.CloseHub();
        m_game.Session.GetCurrencyTemplate("ZL-MORV2-SHARD-HRODA")!.ShowNotEnough();
        m_game.App.Run(0.5f);

        Assert.NotNull(UiDriver.Look().Control("NotEnoughCurrencyUI/m_back"));
        Assert.Null(UiDriver.Look().Control("NotEnoughCurrencyUI/m_openSummoningUIBtnAnchor"));
    }

    /// <summary>Waits while a letter opens, a hero unfolds or the meter fills. The screen accepts no clicks meanwhile.</summary>
    private void LetItPlay() => m_game.App.Run(1.6f);

    private void EnterHub(Action<Call> arrange)
    {
        m_game.Arrange(arrange);
        m_game.Enter(new HomePhase());
    }
}
