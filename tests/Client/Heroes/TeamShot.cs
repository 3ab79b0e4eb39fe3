namespace MORV.Tests;

/// <summary>Choosing the team, with one of its heroes picked.</summary>
public sealed class TeamShot : IShot
{
    public static CombatPhaseInitInfo SetUp(GameSession session, params string[] enemies) => CombatPhaseInitInfo.CreateTestInitInfo(
        session, Roster.Encounter(3, 2, enemies.Select(enemy => TestContent.Id($"enemies/{enemy}"))),
        new LocalPlayerTeam(session, session.BoardTeam));

    public void Show(GameRig game)
    {
        string[] joined = ["YSK", "BRISTLECOMB", "HAREWAY", "HRODA", "SKERRY", "BODO", "URG", "BUTTON", "OMBELINE", "RUSSET"];
        game.Arrange(call => call.Changes.Grant(joined.Select(hero => new SKUAmount($"ZL-MORV2-HERO-{hero}", 1)), Roster.SOURCE));
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("visuals/sets/village-edge"));

        var setUp = SetUp(game.Session, "corner-cutter", "creaseman", "blotter", "envelope", "the-paperweight");
        setUp.PlayerTeam!.SetCombatantAtIndex(game.Session, game.Session.Hero("sir-bristlecomb"), 4);
        setUp.AddInitialAugment(TestContent.Id("augments/swift"), 2, CombatTeamID.Enemy, consumeOnApplication: true);
        CharacterSelectionUI.OpenUI(setUp);
        game.App.Run(1);
        Hand.Click("CharacterSelectionUI/sel-threewater");
    }
}
