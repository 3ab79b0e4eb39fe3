namespace MORV.Tests;

public sealed class TalentsUITests : IDisposable
{
    internal const string MAUD = "maud-lanternhand", COTTON = "ZL-MORV2-THREAD-1";
    private const string SEW = "StatNodeInspectorUI/m_purchaseButton";

    private readonly GameRig m_game = new();

    private CombatantSaveData Maud => m_game.Session.Hero(MAUD);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Talent_points_are_bought_and_spent_and_returned_when_all_talents_are_reset()
    {
        OpenTalents(call => call.Changes.Give(Roster.GEMS, 350 - call.Session.GetBalance(Roster.GEMS)));
        m_game.Click("TalentsUI/thread", "cotton/m_buyButtonObjects");
        m_game.Click("RewardsUI/m_back", "PurchaseTalentPointsUI/m_back");
        var thread = m_game.Session.GetBalance(COTTON);
        Assert.Equal($"{thread}", TextOf("m_talentPointVisuals/m_text"));

        m_game.Click("openHedge", "hedge/node-0");
        var promised = TextOf("StatNodeInspectorUI/m_totalStatAmtText");
        m_game.Click(SEW);
        Assert.Equal($"{Health()}", promised);
        m_game.Click("hedge/node-1", SEW, "TalentsUI/m_backButton");
        Assert.Equal([0, 1], Maud.Talents.Select(talent => talent.m_nodeIndex));
        Assert.Equal("2 of 9 small talents", TextOf("hedgeSummary/m_numStatNodesText"));

        m_game.Click("TalentsUI/m_resetButtonObjects", "ResetTalentsUI/m_resetButtonAnchor");

        Assert.Empty(Maud.Talents);
        Assert.DoesNotContain(Scene.All<Image>(), seam => seam.Owner is { Name: "sewn", IsActiveInScene: true });
        Assert.Equal((thread, 0), (m_game.Session.GetBalance(COTTON), m_game.Session.GetBalance(Roster.GEMS)));
        m_game.AssertInStep();

        int Health() => (int)CombatantInstance.CreateUICombatant(m_game.Session, Maud)!
            .StatsContainer!.GetStatValue(TestContent.Id("stats/health"));
    }

    [Fact]
    public void Talent_points_bought_beside_an_unfolded_talent_tree_can_be_spent_on_its_next_talent()
    {
        OpenTalents(call =>
        {
            call.Session.Hero(MAUD).Progress.m_stars = 5;
            Sew(call.Session.Hero(MAUD), "river", 0, 1, 3, 4, 6, 7);
            call.Changes.Give(Roster.GEMS, 600);
        });
        m_game.Click("openRiver", "TalentsUI/thread", "silk/m_buyButtonObjects", "TowerInstantWinRewardsUI/m_back",
            "PurchaseTalentPointsUI/m_back", "river/node-9", "TalentNodeInspectorUI/m_purchaseButton");

        Assert.Contains(Maud.Talents, talent => talent.m_nodeIndex == 9);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData("TalentsUI/thread", "cotton/m_buyButtonObjects")]
    [InlineData("openHedge", "hedge/node-0", SEW)]
    public void The_talents_of_a_hired_hero_can_only_be_looked_at(params string[] clicks)
    {
        m_game.Arrange(call =>
        {
            call.Session.Hero(MAUD).m_allowedTeamTypeTID = call.Session.TowerSettings.TowerModeDescriptor;
            call.Changes.Grant([new SKUAmount(Roster.GEMS, 5000), new SKUAmount(COTTON, 5)], Roster.SOURCE);
        });
        m_game.Enter(new HomePhase());
        TalentsUI.OpenUI(Maud);
        m_game.Click(clicks);
        Assert.Equal("Only hired", TextOf("MessageBox/m_titleText"));
        Assert.Null(UiDriver.Look().Control("MessageBox/cancel")); // another try would fail, too
    }

    [Fact]
    public void A_talent_tree_can_be_unfolded_while_another_folds_up()
    {
        OpenTalents(_ => { });
        m_game.Click("openRiver");
        UiDriver.Click("TalentsUI/m_backButton");
        m_game.App.Run(0.1f);
        m_game.Click("openHedge");

        Assert.Contains(UiDriver.Look(), sight => sight.Is("hedge/node-0"));
        Assert.True(UIManager.Instance.GetUI<TalentsUI>()!.IsTreeLoaded);
    }

    [Fact]
    public void Unfolding_a_talent_tree_and_pressing_back_in_the_same_moment_leaves_a_way_out()
    {
        OpenTalents(_ => { });
        Vector2[] fingers = [MiddleOf("TalentsUI/openRiver"), MiddleOf("TalentsUI/m_back")];
        foreach (var isDown in new[] { true, false })
        {
            foreach (var (index, at) in fingers.Index())
                Input.Feed(new(Key.Mouse0, isDown, at, PointerId: index + 1));
            m_game.App.Frame(1 / 60f);
        }
        m_game.Rest();

        m_game.Press(Key.Back);

        Assert.False(UIManager.Instance.IsOpen<TalentsUI>());

        static Vector2 MiddleOf(string control) => UiDriver.Look().Find(sight => sight.IsControl && sight.Is(control)).Middle;
    }

    [Fact]
    public void The_summary_of_a_talent_tree_shows_its_great_talents_in_the_order_in_which_they_were_bought()
    {
        OpenTalents(call =>
        {
            Sew(call.Session.Hero(MAUD), "river", 0, 1, 3, 4, 6);
            Sew(call.Session.Hero(MAUD), "hedge", 0);
        });

        var nodes = UiDriver.Find<EntryListElement>("riverSummary/m_nodeAnchor").GetEntryList<TalentTreeNodeEntry>();
        Assert.Equal([3, 6], nodes.Select(node => node.NodeIndex));
        Assert.False(UiDriver.Find<SceneObject>("riverSummary/m_noTalentsOwnedObject").IsActive);
        Assert.True(UiDriver.Find<SceneObject>("hedgeSummary/m_noTalentsOwnedObject").IsActive);
        m_game.Click("riverSummary/node-6");
        Assert.True(UIManager.Instance.IsOpen<TalentNodeInspectorUI>());
    }

    [Theory]
    [InlineData("river", 4, "Needs 4 stars; this hero has 3.")]
    [InlineData("river", 6, "Sew the talent before this one first.")]
    [InlineData("hedge", 3, "You don’t have enough for this yet.")]
    [InlineData("hearth", 0, "Unpick the others to begin this lining")]
    public void A_talent_that_cannot_be_bought_says_why(string tree, int node, string why)
    {
        OpenTalents(call =>
        {
            Sew(call.Session.Hero(MAUD), "river", 0, 1, 3);
            Sew(call.Session.Hero(MAUD), "hedge", 0, 1);
            call.Changes.Give(COTTON, 5);
        });
        m_game.Click($"open{char.ToUpperInvariant(tree[0])}{tree[1..]}", $"{tree}/node-{node}");
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("m_purchaseButton"));

        if (UiDriver.Look().Any(sight => sight.Is("m_cantPurchaseButton")))
            UiDriver.Click("m_cantPurchaseButton");
        m_game.App.Run(0.3f);

        Assert.Contains(UiDriver.Look(), sight => sight.Text.Contains(why));
    }

    internal static void Sew(CombatantSaveData hero, string tree, params int[] nodes) =>
        hero.m_talents.AddRange(nodes.Select(node => new TalentSaveData(TestContent.Id($"talents/trees/{tree}"), node)));

    internal static void OpenSheet(GameRig game)
    {
        game.Enter(new HomePhase());
        CharacterLibraryUI.OpenUI(game.Session.Hero(MAUD).InventoryID);
        game.App.Run(0.6f);
        game.Click("CharacterLibraryUI/openSheet");
    }

    private void OpenTalents(Action<Call> arrange)
    {
        m_game.Arrange(arrange);
        OpenSheet(m_game);
        m_game.Click("m_talentsButton");
    }
}
