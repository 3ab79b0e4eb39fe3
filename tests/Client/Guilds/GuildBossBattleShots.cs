namespace MORV.Tests;

/// <summary>The guild boss has revived a few times, and has grown each time.</summary>
public sealed class GuildBossBattleShot : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 40, SampleBattle.FIVE_HEROES, 10, "the-sow-of-savings");
        var card = GameManager.Session.Loader.Require<GuildBossFightEncounterTemplate>(TestContent.Id("encounters/guild/the-sow-of-savings"));
        battle.SetUp.Init(GameManager.Session, card, battle.SetUp.PlayerTeam, new());
        battle.SetUp.WaveBackdropTID = card.m_backdropTIDs[0];
        var combat = battle.Enter().Combat;
        combat.SetAutoPlay(true);
        game.RunUntil(() => combat.GetCombatantAtPosition(CombatTeamID.Enemy, 1)?.ProgressState?.m_level >= 10 && !combat.Suspended
            && combat.ActiveCombatant?.CurrentTeam == CombatTeamID.Player, 240);
        game.App.Run(1.5f);
    }
}

/// <summary>A real fight, from the guild boss's screen to the rewards.</summary>
public sealed class GuildBossSummaryShot : IShot
{
    public void Show(GameRig game)
    {
        new GuildBossShot().Show(game);
        game.Click("GuildBossUI/fight", "CharacterSelectionUI/m_fight");
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.CurrentTurn: >= 0 }, 60);
        var combat = ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!;
        combat.SetAutoPlay(true);
        combat.SetCombatSpeed(CombatPlaySpeed.FourX);
        game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 600);
        game.App.Run(3);
    }
}
