namespace MORV.Tests;

/// <summary>Choosing the team, with one of its heroes picked.</summary>
public sealed class TeamShot : IShot
{
    public static CombatPhaseInitInfo SetUp(GameSession session, params string[] enemies) => CombatPhaseInitInfo.CreateTestInitInfo(
        session, Roster.Encounter(3, 2, enemies.Select(enemy => TestContent.Id($"enemies/{enemy}"))),
        new LocalPlayerTeam(session, session.BoardTeam));

    public static void Unlock(GameRig game, params string[] heroes) =>
        game.Arrange(call => Array.ForEach(heroes, hero => call.Changes.Unlock(call.Session.Hero(hero), Roster.SOURCE)));

    public void Show(GameRig game)
    {
        Unlock(
            game, "ysk-of-the-long-grass", "sir-bristlecomb", "lady-hareway", "hroda-stormbell", "captain-skerry", "bodo-kettle",
            "urg-nine-songs", "button", "sister-ombeline", "countess-russet");
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("visuals/sets/village-edge"));

        var setUp = SetUp(game.Session, "corner-cutter", "creaseman", "blotter", "envelope", "the-paperweight");
        setUp.PlayerTeam!.SetCombatantAtIndex(game.Session, game.Session.Hero("sir-bristlecomb"), 4);
        CharacterSelectionUI.OpenUI(setUp);
        game.App.Run(1);
        UiDriver.Click("CharacterSelectionUI/sel-threewater");
    }
}
