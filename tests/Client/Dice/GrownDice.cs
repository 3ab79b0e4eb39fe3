namespace MORV.Tests;

internal static class GrownDice
{
    /// <summary>Creates one die for each level, counted from 0.</summary>
    public static DieCollection Of(GameSession session, params int[] levels) => new(levels.Select((level, index) =>
    {
        var template = BagPlayer.Template("dice/rare/ember");
        var die = ItemSaveData.CreateItemSaveData(template, session);
        die.Progress.m_level = level;
        template.ProgressionAdvanced(die, ProgressionType.Level, session, session.RNG);
        return ItemInstance.Create(template, MORVConsts.INVALID_INDEX, index, die, null, session)!;
    }));
}

/// <summary>Dice with six, eight and twelve sides, thrown in a fight.</summary>
internal sealed class GrownDiceShot : IShot
{
    public void Show(GameRig game)
    {
        var combat = new SampleBattle(game, 18, SampleBattle.THREE_HEROES, 9, "pinlet").Enter().Combat;
        game.RunUntil(() => combat.InitCompleted, 60);
        combat.Stage!.ShowRoll(GrownDice.Of(game.Session, 0, 9, 24).MakeOutcomeSetFromRolls([0, 7, 11]), CombatTeamID.Player, () => { });
        game.RunUntil(() => DiceVisualizationManager.Instance.PrimaryVisualization is { DiceAreMoving: false });
        game.App.Run(0.1f);
    }
}

internal sealed class GlassDieShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Give("ZL-MORV2-LOOK-DIE-GLASS"));
        PlayerDataManager.Instance.ApplyCustomizationOption(
            new() { [game.Session.PlayerCustomizationSettings.m_boardDieSlotTID] = TestContent.Id("looks/dice/glass") }, 0,
            PlayerCustomizationSettings.CombatantPoseType.NotSet, null, new AlwaysReloadNetworkErrorHandler(() => { }));
        game.Settle();
        BoardShot.Late(game, 0).Throw(6);
        game.RunUntil(() => DiceVisualizationManager.Instance.PrimaryVisualization is { DiceAreMoving: true });
        game.RunUntil(() => DiceVisualizationManager.Instance.PrimaryVisualization is { DiceAreMoving: false });
    }
}
