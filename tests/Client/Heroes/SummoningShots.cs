namespace MORV.Tests;

/// <summary>A player with letters of both kinds, and a meter that is nearly full.</summary>
internal class SummoningShot : IShot
{
    protected virtual string[] Clicks => ["SummoningUI/sealed-letters"];

    public void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            call.Changes.Give(SummoningUITests.LETTER, 12);
            call.Changes.Give(SummoningUITests.SEALED_LETTER, 3);
            call.Changes.Give(Roster.GEMS, 1840);
            call.Session.SummoningSaveData.RaisePity(SummoningUITests.Letters, 38);
        });
        game.Enter(new HomePhase());
        foreach (var path in Clicks.Prepend("HomeUI/letters"))
        {
            UiDriver.Click(path);
            game.App.Run(2);
        }
    }
}

internal sealed class SummoningFactionShot : SummoningShot
{
    protected override string[] Clicks => ["SummoningUI/to-hedgecourt"];
}

internal sealed class SummoningInfoShot : SummoningShot
{
    protected override string[] Clicks => ["SummoningUI/to-hedgecourt", "SummoningUI/info"];
}

internal sealed class TeaserShot : SummoningShot
{
    protected override string[] Clicks => [SummoningUITests.WRITE_TEN];
}

internal sealed class LetterOpeningShot : IShot
{
    public void Show(GameRig game)
    {
        new TeaserShot().Show(game);
        UiDriver.Click("SummoningTeaserUI/open");
        game.App.Run(0.42f);
    }
}

internal sealed class RevealShot : SummoningShot
{
    protected override string[] Clicks => [SummoningUITests.WRITE_TEN, "SummoningTeaserUI/open", "SummoningRevealUI/next"];
}

internal sealed class ClippingsShot : SummoningShot
{
    protected override string[] Clicks =>
    [
        SummoningUITests.WRITE_TEN, "SummoningTeaserUI/m_back", "SummoningSummaryUI/m_summonAgainBtn", "UnlockConfirmationUI/confirm",
        "SummoningTeaserUI/m_back", "SummoningSummaryUI/m_back",
    ];
}

/// <summary>Clippings of a hero whom the player doesn't have yet, and then of one whom the player has.</summary>
internal sealed class HalfAHeroShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Give("ZL-MORV2-SHARD-AURELLE", 40));
        game.Enter(new HomePhase());
        SummoningRevealUI.OpenUI(
            AccountingHelpers.GetDisplayInfos(game.Session, new SKUAmount("ZL-MORV2-SHARD-AURELLE", 40), new SKUAmount("ZL-MORV2-SHARD-MAUD", 20)),
            combatantMods: null);
        game.App.Run(2);
    }
}

internal sealed class SummonedShot : SummoningShot
{
    protected override string[] Clicks => [SummoningUITests.WRITE_TEN, "SummoningTeaserUI/m_back"];
}

internal sealed class SummoningHistoryShot : SummoningShot
{
    protected override string[] Clicks =>
    [
        SummoningUITests.WRITE_ONE, "SummoningTeaserUI/m_back", "SummoningSummaryUI/m_back",
        "SummoningUI/sealed-letters", SummoningUITests.WRITE_ONE, "SummoningTeaserUI/m_back", "SummoningSummaryUI/m_back",
        "SummoningUI/to-hedgecourt", SummoningUITests.WRITE_ONE, "SummoningTeaserUI/m_back", "SummoningSummaryUI/m_back",
        "SummoningUI/history",
    ];
}
