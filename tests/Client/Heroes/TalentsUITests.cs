namespace MORV.Tests;

public sealed class TalentsUITests : IDisposable
{
    internal const string MAUD = "maud-lanternhand", COTTON = "ZL-MORV2-THREAD-1";
    private const string SEW = "TalentsUI/m_purchaseButton";

    private readonly GameRig m_game = new();

    private CombatantSaveData Maud => m_game.Session.Hero(MAUD);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Thread_is_bought_sewn_in_and_comes_back_when_all_is_unpicked()
    {
        OpenTalents(call => call.Changes.Give(Roster.GEMS, 350 - call.Session.GetBalance(Roster.GEMS)));

        // Without thread, the button leads to where it is sold.
        m_game.Click("hedge/node-0", SEW, "cotton/m_buyButton", "RewardsUI/m_back", "PurchaseTalentPointsUI/m_back");
        int thread = m_game.Session.GetBalance(COTTON);
        var promised = TextOf("TalentsUI/m_statText");
        int health = Health();
        m_game.Click(SEW, "hedge/node-1", SEW);

        Assert.Equal($"From {health} to {Health()}", promised);
        Assert.Equal([0, 1], Maud.Talents.Select(talent => talent.m_nodeIndex));
        Assert.Equal("2 of 13 sewn", TextOf("hedge/m_countText"));

        m_game.Click("TalentsUI/m_resetButton", "ResetTalentsUI/m_resetButton");

        Assert.Equal("0 of 13 sewn", TextOf("hedge/m_countText"));
        Assert.Equal((thread, 0), (m_game.Session.GetBalance(COTTON), m_game.Session.GetBalance(Roster.GEMS)));
        m_game.AssertInStep();

        int Health() => (int)CombatantInstance.CreateUICombatant(m_game.Session, Maud)!
            .StatsContainer!.GetStatValue(TestContent.Id("stats/health"));
    }

    [Theory]
    [InlineData("river/node-2", "")]
    [InlineData("river/node-4", "Needs 4 stars; this hero has 3.")]
    [InlineData("river/node-6", "No seam leads here yet.")]
    [InlineData("hedge/node-3", "Not enough thread.")]
    [InlineData("hearth/node-0", "A hero wears 2 linings at most.")]
    public void A_talent_that_cannot_be_sewn_in_says_why(string node, string why)
    {
        OpenTalents(call =>
        {
            Sew(call.Session.Hero(MAUD), "river", 0, 1, 3);
            Sew(call.Session.Hero(MAUD), "hedge", 0, 1);
            call.Changes.Give(COTTON, 5);
        });

        m_game.Click(node);

        Assert.Equal((why, why == ""), (TextOf("TalentsUI/m_noteText"), Hand.The<ButtonObjects>(SEW).Interactable));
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
