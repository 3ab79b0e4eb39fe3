namespace MORV.Tests;

/// <summary>Choosing the team against the boss of the first board. Heroes who do well there are listed first.</summary>
internal class TeamAgainstBossShot : IShot
{
    protected virtual string[] Clicks => [];

    public void Show(GameRig game)
    {
        TeamShot.Unlock(game, "ysk-of-the-long-grass", "hroda-stormbell", "sir-bristlecomb", "lady-hareway", "button");
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("visuals/sets/village-edge"));
        var card = game.Session.Loader.Require<EncounterCardTemplate>(TestContent.Id("encounters/candle-row/the-paperweight"));
        CharacterSelectionUI.OpenUI(
            CombatPhaseInitInfo.CreateTestInitInfo(game.Session, card, new LocalPlayerTeam(game.Session, game.Session.BoardTeam)));
        game.App.Run(1);
        game.Click(Clicks);
    }
}

/// <summary>Choosing the team on the first board, after a skill check that has helped the enemies.</summary>
internal sealed class TeamOnBoardShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board => board.m_encounterModifier =
            new() { AugmentTID = TestContent.Id("augments/swift"), TurnCount = 2, TeamID = CombatTeamID.Enemy });
        player.Throw(6);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        game.App.Run(1);
    }
}

internal sealed class TeamSortingShot : TeamAgainstBossShot
{
    protected override string[] Clicks => ["CharacterSelectionUI/sort"];
}

internal sealed class HeroFilterShot : TeamAgainstBossShot
{
    protected override string[] Clicks => ["CharacterSelectionUI/filter", "HeroFilterUI/warrior", "HeroFilterUI/dark"];
}

/// <summary>The player has clicked on a hero who is still locked.</summary>
internal sealed class TeamRefusalShot : TeamAgainstBossShot
{
    protected override string[] Clicks => ["CharacterSelectionUI/urg-nine-songs"];
}

internal sealed class RecommendedHeroesShot : TeamAgainstBossShot
{
    protected override string[] Clicks => ["CharacterSelectionUI/m_recommendedHeroesButton"];
}

internal sealed class ElementRingShot : TeamAgainstBossShot
{
    protected override string[] Clicks => ["CharacterSelectionUI/elements"];
}

/// <summary>The pointer is held on a hero, and the ring beside it is half full.</summary>
internal sealed class HeroHeldShot : IShot
{
    public void Show(GameRig game)
    {
        new TeamShot().Show(game);
        game.App.Run(0.2f);
        UiDriver.Hover("CharacterSelectionUI/pip-cinderbrush");
        Input.Feed(new(Key.Mouse0, true, Input.MousePosition));
        game.App.Run(1);
    }
}

/// <summary>Choosing three teams in the tower, which fight one after the other. Some heroes are wounded, and there is a flask to heal them.</summary>
internal sealed class WoundedTeamsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0.4f);
        game.Session.SetCurrentGameMode(game.Session.TowerMode);
        AssetFactory.Instance.InstantiateAsset(TestContent.Id("visuals/sets/village-edge"));
        var setUp = TeamShot.SetUp(game.Session, "corner-cutter", "creaseman", "blotter");
        setUp.TeamCount = 3;
        setUp.HealthPersistsAcrossCombats = true;
        setUp.Owner = new BoardEncounterOwner(game.Session.TowerSettings.BoardTIDs[0], null);
        CharacterSelectionUI.OpenUI(setUp);
        game.App.Run(1);
    }
}

internal sealed class TowerHeroesShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0);
        game.Enter(new HomePhase());
        game.Session.SetCurrentGameMode(game.Session.TowerMode);
        CharacterLibraryUI.OpenUI();
        game.App.Run(1);
    }
}

/// <summary>A hero whom a merchant offers.</summary>
internal sealed class HeroIntroducedShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        RenderedCharacterInspectorUI.OpenUI(TestContent.Id("heroes/thirteen"), game.Session.Hero("thirteen").Progress);
        game.App.Run(1.5f);
    }
}
