namespace MORV.Tests;

/// <summary>Three against three after some turns. It is a hero's turn, and the pointer is on a foe.</summary>
public sealed class BattleShot : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 12, SampleBattle.THREE_HEROES, 12, "creaseman lampmoth lint", "blot").Enter();
        battle.Combat.SetAutoPlay(true);
        game.RunUntil(() => battle.Combat.CurrentTurn >= 5, 60);
        battle.Combat.SetAutoPlay(false);
        Input.Feed(new InputEvent(Key.None, false, SampleBattle.PointOf(battle.AwaitChoice().TargetableCombatants[0])));
        game.App.Run(1);
    }
}

/// <summary>A full battlefield with a boss, just after an attack has landed.</summary>
public sealed class BossBattleShot : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 18, SampleBattle.FIVE_HEROES, 16, "envelope blotter corner-cutter the-paperweight pinlet");
        battle.SetUp.WaveBackdropTID = TestContent.Id("visuals/battles/marsh");
        var combat = battle.Enter().Combat;
        combat.SetAutoPlay(true);
        game.RunUntil(() => combat.CurrentTurn >= 8 && combat.ActiveCombatant?.CurrentTeam == CombatTeamID.Player
            && combat.AllCombatants.Exists(fighter => fighter.DamagedThisTurn), 90);
        game.App.Run(0.15f);
    }
}

public sealed class BattleIntroShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var setUp = new SampleBattle(game, 9, SampleBattle.FIVE_HEROES, 8, "envelope blotter corner-cutter the-paperweight pinlet").SetUp;
        setUp.Owner = new BoardEncounterOwner(TestContent.Id("boards/the-kiln-hills"), turnID: null);
        GameManager.Instance.SetNextPhase(new CombatPhase(setUp));
        game.App.Run(0.5f);
    }
}

public sealed class BattlePauseShot : IShot
{
    public void Show(GameRig game)
    {
        new BattleShot().Show(game);
        UiDriver.Press(Key.Back);
        game.App.Run(1);
    }
}

public sealed class FighterInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        new BattleShot().Show(game);
        UiDriver.Click("CombatHUDUI/pip-cinderbrush");
        game.App.Run(1);
    }
}

/// <summary>A hero whose talent has added a die to her skill, with the pointer on that skill.</summary>
public sealed class AddedDieShot : IShot
{
    public void Show(GameRig game)
    {
        new SampleBattle(game, 12, "knuckle-moll", 12, "creaseman").Enter().AwaitChoice();
        UiDriver.Hover("CombatHUDUI/m_skillAnchor/m_button");
        game.App.Run(1);
    }
}

public sealed class VictoryShot : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 12, SampleBattle.FIVE_HEROES, 10, "creaseman lampmoth lint").Enter();
        battle.PlayByItself();
        battle.AwaitSummary();

        // The console's battles pay nothing, so the summary is opened again with some rewards.
        string[] won = ["ZL-MORV2-BASIC-2", "ZL-MORV2-BASIC-4", "ZL-MORV2-BASIC-3"];
        var rewards = won.SelectMany((sku, index) =>
            game.Session.ItemFactory.GetCreator<ItemCreator>(sku)!.CreateDisplayInfo(game.Session, 420 >> (3 * index)));
        battle.Phase.CloseAllTrackedUIs();
        game.App.Run(0.5f);
        CombatSummaryUI.OpenUI(
            [.. rewards], null, battle.Combat, null, null, isWin: true, validationPassed: true, () => GameManager.Instance.SetNextPhase(new HomePhase()));
        game.App.Run(2.2f);
    }
}

public sealed class DefeatShot : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 6, SampleBattle.FIVE_HEROES, 45, "hills/the-long-candle").Enter();
        battle.PlayByItself();
        battle.AwaitSummary();
        game.App.Run(2);
    }
}
