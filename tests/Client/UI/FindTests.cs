using static MORV.Client.FindLocationTypes;

namespace MORV.Tests;

public sealed class FindTests : IDisposable
{
    private readonly GameRig m_game = new();

    public static TheoryData<string, string> Lists => new()
    {
        // Each place has a type, a template and data, followed by its special features.
        { "Store 1 a; Tower 2 b; Guild 3 Ziggurat; Guild 3 GuildChest; Goal 4 c", "c GuildChest b Ziggurat a" },
        { "Store 1 a; Store 1 b; Store 1 c", "a b c" },
        { "Store 1 a; Store 1 b; Store 1 c; Store 1 d", "GenericStore" },
        { "SpecialMarket 1 a; SpecialMarket 2 b; SpecialMarket 3 c; SpecialMarket 4 d", "a b c d" },
        { "Market 1 a; Market 1 b; Market 2 c", "a c" },
        { "Store 1 a front; Store 1 b; Store 1 c front better", "c b" },
        { "Store 1 a front; Store 1 c front better soldOut", "a" },
        { "Store 1 a front; Store 2 b front; Store 1 c anywhere; Store 1 d anywhere", "a c" },
        { "Goal 1 a; Goal 2 a; Goal 3 b", "a b" },
        { "Journey 1 a hidden; Journey 1 b; Journey 1 c", "b" },
        { "TieredSpender 1 a; TieredSpender 2 b soon; TieredSpender 3 c soon", "b" },
        { "TieredSpender 1 a soon; TieredSpender 2 b running", "b" },
        { "VIP 1 a", "" },
    };

    public void Dispose() => m_game.Dispose();

    [Theory]
    [MemberData(nameof(Lists))]
    public void The_places_where_a_product_is_found_are_ordered_and_deduplicated(string places, string listed)
    {
        var info = new FindInfo { m_findLocations = [.. places.Split("; ").Select((words, index) => new Place(words.Split(' '), index))] };
        List<FindLocationInfo> list = [];

        info.GetDisplayableLocationsForFindAnyItemUI(list);

        Assert.Equal(listed, string.Join(' ', list.Select(place => place.LocationType == GenericStore ? "GenericStore" : place.LocationData)));
        Assert.True(info.HasDisplayableLocations());
    }

    [Fact]
    public void Every_product_in_the_settings_exists_and_each_of_its_places_has_a_name()
    {
        m_game.MakeFinished();
        Assert.All(FindSettings.Instance.FindInfos, info =>
        {
            Assert.NotNull(m_game.Session.ItemFactory.GetCreator(info.ItemID));
            Assert.All(info.AllFindLocations, place => Assert.NotEmpty(new FindEntry.InitData(place, place.LoadLocation()!).Name!.Text));
        });
    }

    [Fact]
    public void Shards_link_to_a_portal_and_a_player_short_of_gold_is_told_why_the_tower_is_closed()
    {
        m_game.Enter(new HomePhase());
        m_game.Session.GetCurrencyTemplate(Roster.GOLD)!.ShowNotEnough();
        m_game.Click("m_openFindUIBtnAnchor", "Tower/m_lockedGoButton");
        Assert.Equal(m_game.Session.LocSettings.TowerLockedText.Text, UiDriver.Find<Label>("TooltipBubble/m_instructionText").Text);
        m_game.Click("FindAnyItemUI/m_back");

        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate("ZL-MORV2-SHARD-PIP"));
        m_game.Click("Summoning/m_goButton");

        Assert.Equal("letters", UIManager.Instance.GetUI<SummoningUI>()?.Selected?.name);
        Assert.False(UIManager.Instance.IsOpen<FindAnyItemUI>());
    }

    [Theory]
    [InlineData(0, "secondary")]
    [InlineData(8, "primary")]
    public void The_way_to_the_places_is_highlighted_only_if_one_of_them_is_open(int boardsDone, string style)
    {
        _ = new Traveller(m_game, boardsDone);
        m_game.Session.GetCurrencyTemplate("ZL-MORV2-BASIC-98")!.ShowNotEnough();
        Assert.Equal(style, UiDriver.Find<CoreButton>("NotEnoughCurrencyUI/m_openFindUIBtnAnchor").Style);
    }

    [Fact]
    public void During_a_lesson_a_player_short_of_gold_can_look_for_it_but_an_inspector_does_not_lead_away()
    {
        new LessonFirstLightShot().Show(m_game);
        var gold = m_game.Session.GetCurrencyTemplate(Roster.GOLD)!;
        gold.ShowNotEnough();
        Assert.True(UiDriver.Find<SceneObject>("NotEnoughCurrencyUI/m_openFindUIBtnAnchor").IsActive);
        CurrencyInspectorUI.OpenUI(gold, MORVUISettings.Instance.CurrencyInspectorUITID);
        Assert.False(UiDriver.Find<SceneObject>("CurrencyInspectorUI/m_findButtonAnchor").IsActive);
    }

    [Fact]
    public void The_list_of_places_starts_at_the_top_however_far_it_was_scrolled_for_the_last_product()
    {
        m_game.Enter(new HomePhase());
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(Roster.GOLD));
        m_game.Rest();
        var list = UiDriver.Find<ScrollView>("FindAnyItemUI/ScrollView");
        list.Position = Vector2.Zero;
        m_game.Click("FindAnyItemUI/m_back");
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(TestSKUs.TALES));
        m_game.Rest();
        Assert.Equal(1, list.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void Journeys_are_listed_before_they_begin_and_lead_to_the_map_afterwards(int boardsDone, bool isOpen)
    {
        _ = new Traveller(m_game, boardsDone);
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(Roster.GOLD));
        m_game.Click(isOpen ? "Journey/m_goButton" : "Journey/m_lockedGoButton");
        m_game.Rest();
        Assert.Equal(isOpen, UIManager.Instance.IsOpen<AdventureMapUI>());
    }

    [Theory]
    [InlineData(FindLocationTypes.BountyBoards)]
    [InlineData(FindLocationTypes.Tower)]
    [InlineData(FindLocationTypes.LootLagoon)]
    [InlineData(FindLocationTypes.TwilightHalls)]
    public void A_player_on_a_board_is_not_sent_away_from_it_to_the_same_place(FindLocationTypes place)
    {
        if (place == FindLocationTypes.Tower)
            new TowerFootShot().Show(m_game);
        else if (place == FindLocationTypes.LootLagoon)
            new LagoonBoardShot().Show(m_game);
        else if (place == FindLocationTypes.TwilightHalls)
            new TwilightBoardShot().Show(m_game);
        else
        {
            _ = new Traveller(m_game, boardsDone: 4);
            m_game.Click("HomeUI/m_bounties/m_button", "notice1/m_buttonGroup");
        }

        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(Roster.GOLD));
        m_game.Rest();

        Assert.Contains("You are here.", UiDriver.Look().Texts($"{place}"));
        Assert.Null(UiDriver.Look().Control($"{place}/m_goButton"));
    }

    [Theory]
    [InlineData(true, "LootLagoonCompleteUI")]
    [InlineData(false, "TwilightHallsDefeatUI")]
    public void Links_out_of_an_event_lead_through_its_last_screen(bool isLagoon, string last)
    {
        IShot board = isLagoon ? new LagoonBoardShot() : new TwilightBoardShot();
        board.Show(m_game);
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(Roster.GOLD));
        m_game.Click("BountyBoards/m_goButton", "MessageBox/cancel");
        m_game.App.Run(4);

        // A notification must not replace the event's last screen, which is the only way home.
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().First());
        m_game.Click("GoalToastUI/toast", $"{last}/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<BountyBoardHomeUI>());
    }

    [Fact]
    public void The_credits_roll_wait_after_a_drag_and_stop_at_their_end()
    {
        new CreditsShot().Show(m_game);
        var list = UiDriver.Find<ScrollView>("CreditsUI/m_scrollRect");
        Assert.InRange(list.Position.Y, 0.8f, 0.99f);

        UiDriver.Drag("CreditsUI/m_scrollRect", new(0, 20));
        list.StopMovement();
        var left = list.Position.Y;
        m_game.App.Run(1.5f);
        Assert.Equal(left, list.Position.Y);

        m_game.App.Run(20);
        Assert.Equal(0, list.Position.Y, 0.001f);
    }

    private sealed class Place(string[] words, int index)
        : FindLocationInfo(int.Parse(words[1]), words[2], Enum.Parse<FindLocationTypes>(words[0])), IFindUIStore, IFindUIActivity
    {
        public bool IsActiveNow => words.Contains("running");

        public override IFindUILocation LoadLocation() => this;

        public DateTime GetNextStartTime(DateTime utcNow) => utcNow.AddDays(words.Contains("soon") ? 1 : 2);

        public bool ReachedPurchaseLimit(CatalogEntry entry) => words.Contains("soldOut");

        public CatalogEntry GetCatalogEntry(string? data, FindLocationTypes type) => new()
        {
            m_positionOverride = words.Contains("front") ? -1 : words.Contains("anywhere") ? 0 : index,
            m_priority = words.Contains("better") ? 1 : 0,
        };

        public bool GetShowInFindUI(string? data, FindLocationTypes type) => !words.Contains("hidden");

        public LocalizationText? GetFindUIName(string? data, FindLocationTypes type, bool altName) => null;

        public void PerformGoButtonAction(string? data, FindLocationTypes type, Action? completeHandler) => throw new NotSupportedException();

        public bool CanGoToLocation(string? data, FindLocationTypes type) => false;

        public LocalizationText? GetFindUICantGoToLocationMessage(string? data, FindLocationTypes type) => null;
    }
}
